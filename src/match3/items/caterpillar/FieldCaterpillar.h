#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The caterpillars.
class FieldCaterpillar : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Clear() {}
};

}  // namespace Games
