#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// Tweens of flights that nobody else owns.
class FieldTweens : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Clear() {}
};

}  // namespace Games
