#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/Item.h"

namespace Games {

class MailBox;

/// A bird on its way from a box to the goal.
class Mail final : public Item {
public:
    void Fly(const MailBox* box, Task* task, int taskId);

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void FlyToTask(OwnTween& tween, Task* task, Engine::Call<void()> onComplete) override;

private:
    void StartFlight();

    Engine::Life<Task> task;
    int taskId = 0;
    Engine::Vec3 from;  // on the board
    OwnTween tween{YarTweenGroup::Match3};
    FieldActivity activity;
};

}  // namespace Games
