#pragma once
#include "match3/board/Item.h"

namespace Games {

/// Covers the ground of a cell.
class Sand : public Item {
public:
    bool Ricochet = false;  // hit through the ground: it holds no lock of the cell
    void Redraw(bool animated) {}
};

}  // namespace Games
