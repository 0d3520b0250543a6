#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The snails.
class FieldSnails : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Clear() {}
};

}  // namespace Games
