#pragma once
#include "match3/board/FieldPart.h"
#include "match3/board/ItemFlyActions.h"

namespace Games {

class FireflyView;

/// Fireflies in flight, and the new colour of all baskets after each move.
class FieldFireflies : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() override;
    /// The player has moved.
    void OnStep() override { TryDirty(); }
    void TryDirty();
    void SwitchColors();
    void FlyToTaskAndDie(FireflyView* firefly);
    void Clear() override { flyActions.Clear(); }

private:
    ItemFlyActions flyActions;
};

}  // namespace Games
