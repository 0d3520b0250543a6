#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"
#include "match3/board/FieldActivity.h"
#include "match3/items/candies/ItemFlyEffect.h"

namespace Games {

/// Falls to a receiver, where it is collected. Hits do nothing to it.
class Candy final : public Chip {
public:
    /// Takes the candies that have come to rest on receivers.
    static void Collect(Games::Field* field);
    void TryCollect();
    /// Comes flying from a place on the board and replaces the chip there.
    void CreateByGenerator(Engine::Vec3 from, Games::Cell* cell);

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void FlyToTask(OwnTween& tween, Task* task, Engine::Call<void()> onComplete) override;
    void CompleteMoving() override;

private:
    void Take();
    void OnLanded();
    void OnFlyComplete();

    OwnTween tween{YarTweenGroup::Match3};
    Engine::Life<Task> task;
    int taskId = 0;
    FieldActivity activity;
    ItemFlyEffect flight;
    Engine::Life<Item> replaced;
};

}  // namespace Games
