#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Plans and drives the falling of chips.
class FieldFaller : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool RuntimeFalling = false;
    int NumDestroyableEmitters = 0;
    bool Moving() const { return false; }
    void TryDrop() {}
    void Drop() {}
    void Move() {}
    void FillPaths() {}
    void MoveChipsToLastCell() {}
    void LockCell(int col, int row) {}
    void UnlockCell(int col, int row) {}
    void Clear() {}
};

}  // namespace Games
