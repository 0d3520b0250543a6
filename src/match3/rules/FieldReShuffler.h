#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Rearranges a board that offers no move.
class FieldReShuffler : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool TryFindScheme() { return false; }
    void PlayEffect() {}
    void Clear() {}
};

}  // namespace Games
