#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Hits that wait for the next pass.
class FieldHittings : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Clear() {}
};

}  // namespace Games
