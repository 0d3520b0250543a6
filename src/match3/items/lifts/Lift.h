#pragma once
#include "match3/board/Item.h"

namespace Games {

/// A cell's platform that moves with all that lies on it.
class Lift : public Item {
public:
    int GroupId = 0;
    bool Snake = false;
};

}  // namespace Games
