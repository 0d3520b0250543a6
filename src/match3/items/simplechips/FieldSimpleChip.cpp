/*
 * Keeps a board's simple chips blinking: a repeating tween picks one unlocked chip at random at
 * intervals of .5, until Clear kills it.
 */
#include "match3/items/simplechips/FieldSimpleChip.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/items/simplechips/SimpleChip.h"

namespace Games {

void FieldSimpleChip::StartCycle() {
    cycleTween.Reset();
    cycleTween->DoEvery(.5f, {this, &FieldSimpleChip::RandomBlink});
}

void FieldSimpleChip::RandomBlink() {
    if (SimpleChip* chip = FindChip()) chip->Blink();
}

SimpleChip* FieldSimpleChip::FindChip() const {
    // Shuffling the shared list makes the first fitting chip a random one; the list stays in its
    // new order.
    ListUtils::Shuffle(Field->Cells->Shuffled);
    for (const Cell* cell : Field->Cells->Shuffled)
        if (cell->Chip && !cell->Locked() && cell->Chip->Type == ItemType::SimpleChip)
            return static_cast<SimpleChip*>(cell->Chip);
    return nullptr;
}

void FieldSimpleChip::Clear() { cycleTween.Kill(); }

}  // namespace Games
