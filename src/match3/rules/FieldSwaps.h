#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Which cells may swap, and the swaps under way.
class FieldSwaps : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Clear() {}
};

}  // namespace Games
