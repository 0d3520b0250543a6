#pragma once
#include "match3/board/Item.h"

namespace Games {

/// Grows over the board.
class Loach : public Item {
public:
    void Redraw() {}
    Loach* GrowTo(Games::Cell* cell) { return nullptr; }
};

}  // namespace Games
