#pragma once
#include "foundation/clips/AnimSwf.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/TaskFlight.h"
#include <optional>

namespace Games {

/// One flower of a bed: stands, is torn off and bursts, and flies to the goal.
class FlowersViewOneFlower {
public:
    void Init(Engine::SceneObject* object, int index);
    void RedrawColor(int color);
    void Collect(Field* field, Task* task);
    bool Flying() const { return tween || flight.Flying(); }
    void PlayTapEffect(float delay);
    Engine::ClipRenderer* Clip() const { return anim ? anim->GetClip() : nullptr; }
    void Clear();

private:
    void Burst(Field* field);
    void FlyToTask(Field* field);
    void PlayTapAnimation();
    void HideAnim();
    void SetClip(const char* format);

    int index = 0, color = 0;
    Engine::Ref<Engine::SceneObject> object;
    Engine::Ref<Engine::SceneObject> center;  // where its particles start
    std::optional<AnimSwf> anim;
    TaskFlight flight;
    OwnTween tween{YarTweenGroup::Match3};  // until the flight starts
    OwnTween tapDelay{YarTweenGroup::Match3};
    bool torn = false;
};

}  // namespace Games
