#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Puts the boosters chosen before the level onto the still board.
class FieldPreBoosters : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool Active() const { return false; }
    void TryActivate() {}
    void OnFieldBecameStable() {}
    void Clear() {}
};

}  // namespace Games
