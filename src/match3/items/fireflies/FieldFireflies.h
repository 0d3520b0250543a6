#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The fireflies.
class FieldFireflies : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void TryDirty() {}
    void SwitchColors() {}
    void Clear() {}
};

}  // namespace Games
