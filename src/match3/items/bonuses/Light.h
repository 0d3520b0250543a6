#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

class LightView;

/// Sends beams along its row, its column, or both, and hits each cell as the beam comes by.
class Light : public BonusChip {
public:
    int AdditionalHalfWidth = 0;  // more rows and columns on each side

    void SetBlowParams(Games::Cell* cell, bool hitLoachOnlyAtCenter);
    void SetAdditionalHalfWidth(int value) { AdditionalHalfWidth = value; }
    void BlowAndKill();

    void Clear() override;
    M3View* CreateView() override;
    void Hit() override;
    void PlayAppearEffect() override;

private:
    void HitCells();
    void OnHitCellsComplete();

    LightView* lightView = nullptr;
    Games::Cell* blowCenter = nullptr;
    bool hitLoachOnlyAtCenter = false;
    FieldActivity activity;
    FallingLockerCellsArea fallingLockerH, fallingLockerV;
};

/// Both lines at once. Only a union makes it.
class LightX final : public Light {
public:
    /// Grows out of two chips, which it takes with it. The cell is hit afterwards.
    void AppearByUnite(Games::Cell* cell, Chip* from, Chip* to, Engine::Call<void()> onComplete);
    void Clear() override;
    M3View* CreateView() override;

private:
    void AppearingComplete();
    Engine::Life<Item> chipFrom, chipTo;
    Engine::Call<void()> onAppearComplete;
};

}  // namespace Games
