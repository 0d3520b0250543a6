#pragma once
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"

namespace Games {

class Caterpillar;
class Item;

/// Feeds destroyed chips to the caterpillars of their colour, the lowest order first.
class FieldCaterpillar : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool TryCollect(Item* chip);
    void Clear() override;

private:
    void FlyCopy(Item* chip, Caterpillar* to);

    FieldActivity activity;
    int flying = 0;
};

}  // namespace Games
