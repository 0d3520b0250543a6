#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Hands destroyed chips to those who collect them.
class FieldCollectFlying : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void Clear() {}
};

}  // namespace Games
