#pragma once
#include "match3/board/Chip.h"

namespace Games {

/// The ordinary coloured piece.
class SimpleChip : public Chip {
public:
    int IndexInMatch = 0;                   // staggers the flights of a match's chips
    Games::Cell* CreatingBonus = nullptr;   // where the match makes its bonus

    void SetIndexInMatch(int index) { IndexInMatch = index; }
    void SetCreatingBonus(Games::Cell* cell) { CreatingBonus = cell; }
    void Clear() override;
    /// A bonus or a candy takes its place.
    void DestroyByBonusChipCreate() { Kill(); }
};

}  // namespace Games
