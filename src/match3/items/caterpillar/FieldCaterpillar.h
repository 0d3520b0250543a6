#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class Item;

/// The caterpillars.
class FieldCaterpillar : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool TryCollect(Item* chip) { return false; }
    void Clear() {}
};

}  // namespace Games
