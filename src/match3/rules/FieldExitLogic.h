#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Leaving a level by the player's wish.
class FieldExitLogic : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Stop() {}
    void Clear() {}
};

}  // namespace Games
