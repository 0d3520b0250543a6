#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The beet beds.
class FieldBeetGenerator : public FieldPart {
public:
    using FieldPart::FieldPart;

    int CountToCreate = 0;
    bool IsComplete() const { return CountToCreate <= 0; }
    void Prepare() {}
    void Clear() {}
};

}  // namespace Games
