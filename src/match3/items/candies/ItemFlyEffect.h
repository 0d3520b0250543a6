#pragma once
#include "engine/Call.h"
#include "engine/Life.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"

namespace Engine {
class Transform;
}

namespace Games {

struct CandyMoveEffectData;
class Item;
class TweenBezier;

/// The flight of a candy or a beet out of its generator: in a bend, growing and turning, faster at the end. The chip
/// that it replaces shrinks away meanwhile.
class ItemFlyEffect {
public:
    ItemFlyEffect() = default;
    ItemFlyEffect(const ItemFlyEffect&) = delete;
    ~ItemFlyEffect() { Stop(); }

    /// Between local places.
    void Start(Engine::Transform* transform, const CandyMoveEffectData& data, Engine::Vec2 from, Engine::Vec2 to,
        Item* replaced, Engine::Call<void()> onComplete);
    void Stop();

private:
    void OnProgress(float progress);
    void Shrink(float progress);
    void OnEnd();

    OwnTween tween{YarTweenGroup::Match3};
    TweenBezier* path = nullptr;
    Engine::Life<Item> replaced;
    Engine::Call<void()> onComplete;
    float accelerationStart = 1, acceleration = 0;
};

}  // namespace Games
