#pragma once
#include "match3/board/FieldPart.h"
#include "match3/board/ItemType.h"

namespace Games {

class Cell;
class Item;

/// Counts what the collecting event asks for.
class FieldCollectInfo : public FieldPart {
public:
    using FieldPart::FieldPart;

    void TryTrackCollect(Cell* cell, Item* item) {}
    void TryTrackCollect(Cell* cell, ItemType type, int amount, int color) {}
    void Clear() {}
};

}  // namespace Games
