#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The butterflies and their grounds.
class FieldButterflies : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() {}
    void DirtyUpdate() {}
    void Clear() {}
};

}  // namespace Games
