#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

/// The moves of the level.
class FieldSteps : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Init(int steps) { total = left = steps; }
    void Add(int steps) {
        total += steps;
        left += steps;
    }
    void SetLeft(int steps) { left = steps; }
    int Left() const { return left; }
    int Total() const { return total; }
    void Clear() { total = left = 0; }

private:
    int total = 0, left = 0;
};

}  // namespace Games
