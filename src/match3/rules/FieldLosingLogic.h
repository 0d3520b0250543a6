#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// What happens after a loss.
class FieldLosingLogic : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool Active() const { return active; }
    void Start() { active = true; }
    void Clear() { active = false; }

private:
    bool active = false;
};

}  // namespace Games
