#pragma once
#include "engine/SceneObject.h"
#include "foundation/clips/AnimSwf.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/TaskFlight.h"
#include <optional>

namespace Games {

/// One shell of a shell box. The tenth only drops; the others fly to the goal.
class M3ShellBoxSingleView {
public:
    void Init(Engine::SceneObject* object, int number);
    void Draw();
    void Hit(Field* field, Task* task);
    void PlayTapEffect();
    void HideAnim();
    bool Flying() const { return activity.Active(); }
    Engine::Vec3 Center() const { return center->GetTransform().GetPosition(); }
    Engine::ClipRenderer* Clip() const { return anim ? anim->GetClip() : nullptr; }
    void Clear(Field* field);

private:
    void Drop();
    void FlyToTask();

    int number = 0;
    Engine::Ref<Engine::SceneObject> center;
    std::optional<AnimSwf> anim;
    Field* field = nullptr;  // of the last hit
    Engine::Life<Task> task;
    TaskFlight flight;
    FieldActivity activity;
};

}  // namespace Games
