#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/ItemX4.h"

namespace Games {

class M3ShellBoxView;

/// A big box with ten shells on it; each blast takes one.
class ShellBox final : public ItemX4 {
public:
    Task* GetTask() const { return task.Get(); }

    void Clear() override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;

private:
    void Empty();
    void Destroy();
    void TryKillAfterHit();

    M3ShellBoxView* shellView = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    Engine::Life<Task> task;  // shells fly there
    FieldActivity activity;
};

}  // namespace Games
