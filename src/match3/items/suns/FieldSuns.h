#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The suns.
class FieldSuns : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void Clear() {}
};

}  // namespace Games
