#pragma once
#include "engine/Event.h"
#include <vector>

namespace Games {

class Cell;
class Item;

/// An item into which destroyed chips fly.
class ICollector {
public:
    /// It has been destroyed; with the cells that it covered.
    Engine::Event<ICollector*, const std::vector<Cell*>&> OnCollectorKillComplete;

    /// True when it took the chip.
    virtual bool TryCollect(Item* item) = 0;

protected:
    ~ICollector() = default;
};

}  // namespace Games
