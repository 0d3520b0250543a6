#pragma once
#include "match3/board/Item.h"

namespace Games {

/// Throws stones when the board is still.
class Lump : public Item {
public:
    bool IsWaitingToCreateStones() const { return false; }
    void CreateStones2() {}
};

}  // namespace Games
