#pragma once
#include "match3/board/FieldPart.h"
#include <vector>

namespace Games {

class Cell;
class ICollector;
class Item;

/// Offers each destroyed chip to those who collect chips, and knows which of them can be reached from above.
class FieldCollectFlying : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() override;
    void Collect(Item* item);
    /// False for a collector that lies under something.
    bool IsCanFly(Item* item) const;
    void RemoveAndRecalculate(ICollector* collector, const std::vector<Cell*>& cells);
    void RecalculateCell(const Cell* cell);
    void Clear() override;

private:
    bool IsListed(const ICollector* collector) const;
    std::vector<ICollector*> collectorsUpper;
};

}  // namespace Games
