#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The soap bubbles.
class FieldSoapBubbles : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void OnStep() {}
    bool IsWaitingToMove() const { return false; }
    void Move() {}
    void StopWaitingToMove() {}
    void Clear() {}
};

}  // namespace Games
