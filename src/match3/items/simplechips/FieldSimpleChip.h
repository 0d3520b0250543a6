#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Lets a chip blink now and then.
class FieldSimpleChip : public FieldPart {
public:
    using FieldPart::FieldPart;
    void StartCycle() {}
    void Clear() {}
};

}  // namespace Games
