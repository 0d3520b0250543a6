#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/Item.h"
#include "match3/rules/FallingLockerCells.h"

namespace Games {

class ButterflyGroundView;

/// The bed of a butterfly. Those of a group lie in a numbered chain, are drawn as one, and vanish together when the
/// last butterfly has left.
class ButterflyGround final : public Item {
public:
    int Group = 0, GroupOrder = 0;

    void Redraw();
    void DisappearAndDie();
    bool PlayingDisappear() const { return destroyTimer; }
    bool HasButterfly() const;

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void CreateParts(Games::Cell* headCell) override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override { UnlockHittingCell(); }
    void PlayTapEffect() override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;

private:
    bool Joins(const Item* other, int apart) const;

    ButterflyGroundView* groundView = nullptr;
    DirectionNeighbors neighbors{};
    bool isDrawn = false;
    OwnTween destroyTimer{YarTweenGroup::Match3};
    FallingLockerCells fallingLocker;
    FieldActivity destroyActivity;
};

}  // namespace Games
