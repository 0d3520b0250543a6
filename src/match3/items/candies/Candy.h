#pragma once
#include "match3/board/Chip.h"

namespace Games {

/// Falls to a receiver.
class Candy : public Chip {
public:
    /// Takes the candies that have come to rest on receivers.
    static void Collect(Games::Field* field) {}
};

}  // namespace Games
