#pragma once
#include "match3/board/FieldPart.h"
#include "match3/board/ItemFlyActions.h"

namespace Games {

class ButterflyView;

/// The butterflies in flight, and the groups of grounds that still have one.
class FieldButterflies : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() override;
    void Clear() override { flyActions.Clear(); }
    /// Butterflies have left, or grounds have moved.
    void DirtyUpdate();
    void FlyToTaskAndDie(ButterflyView* view);

private:
    ItemFlyActions flyActions;
};

}  // namespace Games
