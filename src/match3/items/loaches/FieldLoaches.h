#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class Cell;
class Loach;

/// The loaches.
class FieldLoaches : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool Enabled() const { return false; }
    void Hit(int col, int row) {}
    Loach* FindLoachToVipGrowingToCell(Cell* cell) { return nullptr; }
    void AddFixedTime() {}
    void RemoveFixedTime() {}
    void Clear() {}
};

}  // namespace Games
