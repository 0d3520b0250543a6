#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include <vector>

namespace Games {

class Reward;

/// Shows what was just bought: its items pop out of a place beside one another, rise and fade. Ends with its owner at
/// the latest.
class RewardTileCollectEffect {
public:
    static constexpr float AppearDuration = .5f, MoveDuration = .75f, MoveScaleDelay = .35f, AppearSpreadX = 1.8f,
                           AppearSpreadY = .4f, ToSpread = 1.6f, Rise = 2.4f;

    RewardTileCollectEffect(const Reward& reward, Engine::Vec2 place);
    RewardTileCollectEffect(const RewardTileCollectEffect&) = delete;
    ~RewardTileCollectEffect();

private:
    struct Tile {
        Engine::Ref<Engine::SceneObject> view;
        Engine::Vec2 appear, to;
    };
    void Appear(const Tile& tile, Engine::Vec2 from);
    void Leave();
    void Clear();

    std::vector<Tile> tiles;
    OwnTween tween;
};

}  // namespace Games
