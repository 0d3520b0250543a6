#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class SpinnerView;

/// Strikes the four cells around it; its view then flies on by itself to the place where a hit is worth most.
class Spinner final : public BonusChip {
public:
    /// Carries the other one along. With `moveToChip` it takes the other's cell.
    void UniteWithBonus(BonusChip* chip, bool moveToChip, Engine::Call<void()> onComplete);

    void Clear() override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayAppearEffect() override;

private:
    void HitAround();
    void Launch();
    void OnLockFallingComplete();
    void CarryAndUnite();

    SpinnerView* spinnerView = nullptr;
    ItemType unitingType = ItemType::None;
    FieldActivity activity;
    FallingLockerCellsArea fallingLockerH, fallingLockerV;
};

}  // namespace Games
