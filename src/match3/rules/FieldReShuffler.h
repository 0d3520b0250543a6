#pragma once
#include "engine/Call.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldCells.h"

namespace Games {

/// Rearranges the chips of a board that offers no move.
class FieldReShuffler : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// Looks for an arrangement without a match but with a possible one.
    bool TryFindScheme();
    /// Lets the chips fly to their new cells.
    void PlayEffect(Engine::Call<void()> onComplete = {});
    void Clear() override;

private:
    void FillColors();
    void ShuffleAll();
    void Fly(Chip* chip);
    void Complete();

    Grid<int> colors;
    Grid<bool> enabled;  // cells whose chip may go elsewhere
    Grid<Chip*> chips;   // who will hold them
    OwnTween tween{YarTweenGroup::Match3};
    Engine::Call<void()> callback;
};

}  // namespace Games
