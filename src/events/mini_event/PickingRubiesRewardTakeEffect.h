#pragma once
#include "engine/Async.h"
#include "engine/Math.h"
#include "events/mini_event/PickingRubiesRewardView.h"
#include "foundation/tweens/EaseFunctions.h"

namespace Games {

/// A won reward flies from the bar to the middle of the screen, where light shines behind it; a box opens there and its
/// items spring out; then all of them fly to the panels that count them.
class PickingRubiesRewardTakeEffect {
public:
    static constexpr float MoveToCenterDuration = .7f, JumpDuration = .15f, BoxDropDelay = .15f,
                           RewardItemAppearDuration = .6f, RewardItemDisappearDelay = .35f,
                           RewardItemDisappearDuration = .8f, RibbonDuration = .4f, CenterScale = 1.8f,
                           MiddleDown = .5f, JumpHeight = .05f, RewardItemDisappearScale = .8f;

    explicit PickingRubiesRewardTakeEffect(std::unique_ptr<PickingRubiesRewardView> view)
        : rewardView(std::move(view)) {}
    PickingRubiesRewardTakeEffect(const PickingRubiesRewardTakeEffect&) = delete;
    ~PickingRubiesRewardTakeEffect();

    /// Ends when the last piece has landed and its panel has given.
    Engine::Async<> Play();
    /// All that is still to come takes half the time.
    void Skip() { speed = 2; }

    /// Where the items lie, around the middle, in units; and their scale.
    struct Places {
        std::vector<Engine::Vec2> at;
        float scale;
    };
    static Places PlaceItems(int count, float width);

private:
    /// Two begin that way and bend to the target. Jump goes up on its way and has its size by the middle of it.
    enum class Way { Straight, Sideways, Upwards, Jump };
    struct Flight {
        Engine::Ref<Engine::SceneObject> object;
        Engine::Vec2 from, by, to;
        float fromScale, toScale;
        Way way;
        float delay = 0;  // the last one's is the longest
    };
    Engine::Async<> BringTo(Engine::Vec2 place, bool isBox);
    /// The items of the box lie about the middle then.
    Engine::Async<> Open(Engine::Vec2 middle);
    Engine::Async<> FlyHome(Engine::Vec2 middle);
    static Flight MakeFlight(Engine::SceneObject* object, Engine::Vec2 to, float toScale, Way way);
    Engine::Async<> Fly(std::vector<Flight> flights, float duration, EaseType ease = EaseType::SineInOut);
    Engine::Async<> Wait(float duration);

    std::unique_ptr<PickingRubiesRewardView> rewardView;
    std::vector<std::unique_ptr<PickingRubiesRewardView>> selfRewardViews;  // what was in the box
    Engine::Ref<Engine::SceneObject> light;
    float speed = 1;
};

}  // namespace Games
