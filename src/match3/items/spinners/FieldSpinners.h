#pragma once
#include "engine/Math.h"
#include "match3/board/FieldPart.h"
#include "match3/board/ItemType.h"

namespace Games {

class SpinnerView;

/// The spinners in flight and what they aim at.
class FieldSpinners : public FieldPart {
public:
    using FieldPart::FieldPart;

    int CountFlying() const { return 0; }
    void Prepare() {}
    void Clear() {}
    /// Launches a spinner, with a new view when it brings none.
    void Fly(SpinnerView* view, Engine::Vec3 from, ItemType bonusType, Engine::Vec2 startDirection) {}
};

}  // namespace Games
