/*
 * Ties the firefly baskets to the field's moves and tasks. Prepare looks up the task that flying
 * fireflies head for, a move marks the field if a basket is there, and SwitchColors later changes
 * the colours.
 */
#include "match3/items/fireflies/FieldFireflies.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/fireflies/Fireflies.h"
#include "match3/items/fireflies/FireflyView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

void FieldFireflies::Prepare() { flyActions.SetTask(Field->Tasks->FindDestroyItems(ItemType::Fireflies)); }

void FieldFireflies::TryDirty() {
    if (Field->Items->Any(ItemType::Fireflies)) Field->SetDirtyFireflies();
}

void FieldFireflies::SwitchColors() {
    // A basket covers four cells; going by heads alone changes its colour once.
    for (Item* basket : Field->Items->Find(ItemType::Fireflies))
        if (basket->IsHead()) static_cast<Fireflies*>(basket)->SwitchColor();
}

void FieldFireflies::FlyToTaskAndDie(FireflyView* firefly) {
    flyActions.FlyToTaskAndDie(Field, firefly)->SetCompleteDelay(Field->Settings.FireflyFlyParticlesLifeTime);
}

}  // namespace Games
