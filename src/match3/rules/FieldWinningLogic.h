#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The last blast and the end of a won level.
class FieldWinningLogic : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool Active() const { return active; }
    bool LastBlastActive() const { return active; }
    void Start() { active = true; }
    void OnFieldBecameStable() {}
    void Clear() { active = false; }

private:
    bool active = false;
};

}  // namespace Games
