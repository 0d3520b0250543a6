#pragma once
#include "engine/Math.h"
#include "match3/board/Cans.h"
#include "match3/board/CellLocks.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/Hitting.h"
#include "match3/board/ItemsContainer.h"
#include <array>
#include <vector>

namespace Games {

class Chip;
class ChipPath;
class FieldCells;
class Lift;

/// One square of the board: its items, what it allows now, who keeps it locked, and the way a hit takes through its
/// layers.
class Cell {
public:
    static constexpr float Size = 1.28f, SizeHalf = .64f;

    Field* const Field;
    FieldCells* const Cells;
    const int Col, Row, Index;
    const Engine::Vec3 Pos;            // on the board
    std::array<Cell*, 4> Neighbors{};  // by Direction; none outside
    std::array<Cell*, 4> Corners{};    // by DirectionDiagonal
    ItemsContainer Items;
    CellLocks Locks = CellLocks::None;
    CellHardLocks HardLocks = CellHardLocks::None;
    ItemType HittingItemType = ItemType::None;  // takes the next hit
    Games::Hitting Hitting;                     // being applied now
    FieldActivity Activity;
    Games::Chip* Chip = nullptr;
    Games::Lift* Lift = nullptr;
    Games::Chip* ChipPrev = nullptr;   // falls out of the cell and hasn't left it yet
    std::vector<ChipPath*> PathsNext;  // have reserved it, the first first
    bool HitCancelled = false;
    std::vector<std::int64_t> HitIdLock;  // hits whose ground part is over here

    Cell(FieldCells* cells, int col, int row);
    Cell(const Cell&) = delete;
    void Init();
    void Clear();

    /// While any lock is held.
    bool Locked() const;
    const Games::Cans& Cans() const;
    /// -1 without a lift.
    int LiftGroup() const;
    bool LiftSnake() const;
    Engine::Vec3 PosGlobal() const;

    void Lock(CellLocks locks);
    /// For multi-cell items, which keep the board busy by other means.
    void LockWithoutActivity(CellLocks locks);
    /// Giving back all that is held refreshes the cell; giving back a part only drops that part.
    void Unlock(CellLocks locks);
    /// Does nothing unless all are held.
    void UnlockSoft(CellLocks locks);
    void ClearLocks();
    void AddHardLock(CellHardLocks locks);
    void RemoveHardLock(CellHardLocks locks, bool soft = false);
    /// Brings the moving lock in step with the chips that fall through the cell.
    void TryStartMoving();

    void Refresh();
    /// The same without asking the board for another hit and drop.
    void RefreshAfterMoving();
    void RefreshCans();
    void RefreshMatchColor();
    void RefreshCamouflagedCell();

    void SetHitting(const Games::Hitting& hitting) { Hitting = hitting; }
    /// Ground and item, by what SetHitting has stored.
    void Hit();
    void HitGround();
    void HitItem();
    void HitByBonus(const Games::Hitting& hitting);
    void HitBySun(const Games::Hitting& hitting);
    void HitByAltar(const Games::Hitting& hitting);
    void HitByCaterpillar(Item* item, const Games::Hitting& hitting);
    void HitNeighbors(const Games::Hitting& hitting);
    void HitLoach();
    /// For an item that swallows the hit.
    void CancelHit();
    void LockHitById(std::int64_t id) { HitIdLock.push_back(id); }
    void TryGlow();
    void PlayTapEffect();

    /// The four entries of Neighbors from a random one on, none included.
    std::array<Cell*, 4> GetNeighborsShuffled() const;

private:
    void TakeLock(CellLocks locks);
    void Report(const char* text, CellLocks locks) const;
    bool IsHitIdLocked(std::int64_t id) const;
};

}  // namespace Games
