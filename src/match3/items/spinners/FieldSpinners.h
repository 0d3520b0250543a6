#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The spinners in flight and what they aim at.
class FieldSpinners : public FieldPart {
public:
    using FieldPart::FieldPart;

    int CountFlying() const { return 0; }
    void Prepare() {}
    void Clear() {}
};

}  // namespace Games
