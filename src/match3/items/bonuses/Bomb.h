#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class BombView;

/// Blows up a square around its centre, the near cells first. Spinners and petards blow fresh ones, which have no view.
class Bomb final : public BonusChip {
public:
    static constexpr int RadiusDefault = 2, RadiusSuper = 4;

    int Radius = RadiusDefault;

    void SetBlowParams(Games::Cell* cell, bool hitLoachOnlyAtCenter, int radius);
    void BlowAndKill();
    /// Swallows the other one and gets a larger radius. The cell is hit afterwards.
    void UniteWithBomb(Chip* other, Engine::Call<void()> onComplete);

    void Clear() override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayAppearEffect() override;

private:
    void Blow();

    BombView* bombView = nullptr;
    Games::Cell* blowCenter = nullptr;
    bool hitLoachOnlyAtCenter = false;
    FieldActivity activity;
    FallingLockerCellsArea fallingLocker;
};

}  // namespace Games
