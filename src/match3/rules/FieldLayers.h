#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// How many layers of obstacles are left.
class FieldLayers : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void Clear() {}
};

}  // namespace Games
