#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Puts the spinners of a rewarded video onto the still board.
class FieldBonusesSpreader : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool Active() const { return false; }
    void OnFieldBecameStable() {}
    void Clear() {}
};

}  // namespace Games
