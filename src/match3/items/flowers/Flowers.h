#pragma once
#include "match3/board/Item.h"

namespace Games {

/// A bed that wants chips of four colours.
class Flowers : public Item {
public:
    /// How many of its colours still want chips.
    int GetColorsCountLeft() const { return 4; }
};

}  // namespace Games
