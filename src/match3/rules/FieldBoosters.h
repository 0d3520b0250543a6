#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The in-level boosters.
class FieldBoosters : public FieldPart {
public:
    using FieldPart::FieldPart;

    void TryCompleteFaster() {}
    void Clear() {}
};

}  // namespace Games
