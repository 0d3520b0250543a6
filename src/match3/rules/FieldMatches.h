#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Finds matches and carries them out.
class FieldMatches : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Hit() {}
    void Clear() {}
};

}  // namespace Games
