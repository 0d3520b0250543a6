#pragma once
#include "match3/board/FieldCells.h"
#include <array>

namespace Games {

/// Plans and drives the falling of chips. A plan lets chips step cell by cell on a snapshot of the board: straight down
/// first, sideways only where nothing will come from above. Each chip then follows its route frame by frame.
class FieldFaller : public FieldPart {
public:
    explicit FieldFaller(Games::Field* field);

    bool RuntimeFalling = false;  // false while the board is built
    int NumDestroyableEmitters = 0;
    std::array<Chip*, FieldCells::Count> Chips{};  // who will hold each cell in the end; none for most cells at rest

    bool Moving() const { return moving; }
    bool Locked() const { return locksAll > 0; }
    /// Plans and starts a fall unless the whole board is locked.
    void TryDrop();
    void Drop();
    /// One frame of falling.
    void Move();
    void FillPaths();
    /// Places all chips of the plan at once.
    void MoveChipsToLastCell();
    void Clear() override;

    // Counts of closed cells; kept by FallingLockerCell and its like.
    void LockCell(int col, int row) { locksMap(col, row)++; }
    void UnlockCell(int col, int row);
    void Lock() { locksAll++; }
    bool IsClosed(int col, int row) const { return locksAll > 0 || locksMap(col, row) > 0; }
    void Unlock();

private:
    using Flags = std::array<bool, FieldCells::Count>;
    using Indexes = std::array<int, FieldCells::Count>;

    void ClearChips();
    void FillMapsAndDestroyEmitters();
    void DestroyEmitters();
    void FillCanBeFilled();
    bool CanBeFilled(int index, bool byDestroyable) const;
    void FillMapsUnder();
    bool Sweep();
    bool TryEmit();
    void Emit(int index);
    bool TryStepSomeChipDown();
    bool TryStepSomeChipDiagonal();
    bool Catches(int index);
    bool IsChipFallingFromAbove(int index) const;
    void Step(int from, int to, bool teleport);
    void Reserve(Chip* chip, int index, bool teleport);
    void StartMoving();

    Flags hasChip{}, marked{}, markedForever{};
    Flags canMove{};              // chips may fall through now
    Flags canMoveWithoutLocks{};  // the same but for falling locks
    Flags underEmitter{}, hasEmitter{}, hasReceiver{}, hasDestroyableEmitter{}, canBeFilled{};
    Indexes teleportIn{}, teleportOut{};  // the cell at the other end; -1 without a teleport
    Indexes topIndexes{};                 // feeds this cell from above; -1 for none
    Indexes diagonalOffsets{};            // the side that fed it last
    std::vector<Chip*> waiting;           // keep their turn at their emitters from plan to plan
    bool hasTeleports = false, moving = false;
    float dtMax = 0;
    Grid<int> locksMap;
    int locksAll = 0;
};

}  // namespace Games
