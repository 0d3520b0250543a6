#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/Item.h"
#include "match3/rules/Task.h"

namespace Games {

class SwfView;

/// A bird house that is never destroyed: each hit sends a bird with a letter.
class MailBox final : public Item, public IHittableByCaterpillar {
public:
    /// Birds wait to leave.
    bool IsActive() const { return !taskIds.empty(); }
    Task* GetTask() const { return task.Get(); }
    void Close();
    void HitByCaterpillar(const Hitting& hitting) override;

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayTapEffect() override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override {}

private:
    void SendBird();
    void BirdOut();

    SwfView* houseView = nullptr;
    Engine::Life<Task> task;
    std::vector<int> taskIds;                // of the birds that wait, the first first
    OwnTween delays{YarTweenGroup::Match3};  // one entry for each of them
    FieldActivity activity;
    bool closed = false;
};

}  // namespace Games
