#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Item.h"

namespace Games {

/// Marks a cell where candies are taken off the board.
class Receiver final : public Item {
public:
    bool Stationary = false;  // lifts leave it where it is

    /// A stationary one shows only where there is a floor. Lifts call it.
    void UpdateVisibility();
    /// It gives way under a candy.
    void PlayCatch();

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    bool EnabledMoveOnLift() const override { return !Stationary; }

private:
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
