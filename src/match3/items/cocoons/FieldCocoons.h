#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The spreading of cocoons.
class FieldCocoons : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void OnStep() {}
    bool IsWaitingToCreateCocoon() const { return false; }
    void TryCreateCocoon() {}
    void StopWaitingToCreateCocoon() {}
    void Clear() {}
};

}  // namespace Games
