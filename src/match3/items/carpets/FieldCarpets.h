#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The pools.
class FieldCarpets : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void Clear() {}
};

}  // namespace Games
