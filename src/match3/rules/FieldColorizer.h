#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Chooses the colours of new chips.
class FieldColorizer : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Colorize() {}
    void ColorizeAtStartLevel() {}
    void Clear() {}
};

}  // namespace Games
