#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class Item;

/// The pools.
class FieldCarpets : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    bool TryCollect(Item* chip) { return false; }
    void Clear() {}
};

}  // namespace Games
