#pragma once
#include "match3/board/Item.h"

namespace Games {

/// An entrance or exit by which chips jump over the board.
class Teleport : public Item {
public:
    Teleport* Link = nullptr;  // its counterpart
};

}  // namespace Games
