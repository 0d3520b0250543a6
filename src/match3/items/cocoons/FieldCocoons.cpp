/*
 * Grows one cocoon beside another after a delay, unless a hit on a cocoon calls it off. OnStep
 * sets the timer and holds the field busy; when it fires, TryCreateCocoon creates one or sets the
 * timer again.
 */
#include "match3/items/cocoons/FieldCocoons.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/items/cocoons/Cocoon.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/suns/Sun.h"

namespace Games {

void FieldCocoons::Prepare() { enabled = Field->Items->Any(ItemType::Cocoon); }

void FieldCocoons::OnStep() {
    // A running timer means a growth is already pending, so further steps don't restart its delay.
    if (!enabled || timer || !Field->UserPlaying()) return;
    activity.TryStart(Field, true);
    TryAfter(Field->Settings.CocoonCreateDelay);
}

void FieldCocoons::TryAfter(float delay) {
    timer.Reset();
    timer->DoAfter(delay, {this, &FieldCocoons::TryCreateCocoon});
}

void FieldCocoons::TryCreateCocoon() {
    const bool bonusesWork = Field->Spinners->CountFlying() > 0 || Sun::NumActivated() > 0;
    // While spinners fly or suns are active nothing is created; with a delay of 0.4 the next try
    // comes after 0.2.
    if (!bonusesWork && CreateCocoon()) StopWaitingToCreateCocoon();
    else TryAfter(Field->Settings.CocoonCreateDelay * .5f);
}

bool FieldCocoons::CreateCocoon() {
    // Shuffling makes the parent cocoon random; the first one with a fitting neighbour wins.
    ListUtils::Shuffle(Field->Cells->Shuffled);
    for (const Cell* cell : Field->Cells->Shuffled) {
        if (!cell->Items.Has(ItemType::Cocoon)) continue;
        for (Cell* neighbor : cell->GetNeighborsShuffled())
            if (neighbor && !neighbor->Locked() && neighbor->Cans().CreateCocoon()) {
                Field->Items->Create<Cocoon>(ItemType::Cocoon)->Create(neighbor);
                return true;
            }
    }
    return false;
}

void FieldCocoons::StopWaitingToCreateCocoon() {
    timer.Kill();
    activity.TryStop(Field);
}

}  // namespace Games
