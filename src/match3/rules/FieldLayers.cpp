/*
 * Adds up the layers that the level's goals still require, from the items on the board, from the
 * emitters and from the goals' own counts. Two type sets decide which source applies: ExceptItems
 * bars a type from being counted item by item, and ExceptTasks takes its number from the goal
 * instead of the emitters. Prepare makes the first count and subscribes to OnFieldStable, which
 * refreshes Left and Total until Clear unsubscribes.
 */
#include "match3/rules/FieldLayers.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/beet/FieldBeetGenerator.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static constexpr ItemTypeSet SetOf(std::initializer_list<ItemType> types) {
    ItemTypeSet set;
    for (ItemType type : types) set.Add(type);
    return set;
}

/// Goals for these count by themselves …
static constexpr ItemTypeSet ExceptTasks =
    SetOf({ItemType::Mail, ItemType::SimpleChip, ItemType::Spinner, ItemType::Bomb, ItemType::LightH, ItemType::LightV,
        ItemType::Sun, ItemType::Loach, ItemType::Stone, ItemType::BeetGenerator, ItemType::ButterflyGround});
/// … and these are never counted one by one.
static constexpr ItemTypeSet ExceptItems = SetOf(
    {ItemType::MailBox, ItemType::SimpleChip, ItemType::Spinner, ItemType::Bomb, ItemType::LightH, ItemType::LightV,
        ItemType::LightX, ItemType::Sun, ItemType::Loach, ItemType::Stone, ItemType::ButterflyGround});

/// What an item will leave behind, or brings beyond its own layers.
static int CalcCreatorExtra(ItemType type, int power) {
    // This comes on top of the item's own power: a Lump of power 3 adds 2 * 3 - 2 = 4 and counts 7
    // in all, while one of power 1 adds nothing.
    switch (type) {
        case ItemType::CandyGenerator:
            return power;
        case ItemType::Lump:
            return 2 * power - 2;
        case ItemType::SandCreator:
            return 32;
        case ItemType::SandJar:
            return 18;
        default:
            return 0;
    }
}

// The goals' types go into a set first, so two goals for one type don't count its items twice.
int FieldLayers::CalcFromBoard() const {
    ItemTypeSet wanted;
    for (const Task* task : Field->Tasks->List) wanted.Add(task->ItemType);
    int sum = 0;
    for (ItemType type : wanted) {
        if (ExceptItems.Has(type)) continue;
        for (const Item* item : Field->Items->Find(type))
            if (item->Power > 0 && item->IsHead()) sum += item->Power + CalcCreatorExtra(type, item->Power);
    }
    for (ItemType type : wanted)
        if (!ExceptTasks.Has(type) && Field->Tasks->FindDestroyItems(type))
            sum += Field->Emitters->CalcLayersFromEmitters(type);
    return sum;
}

int FieldLayers::CalcFromTasks() const {
    int sum = 0;
    for (const Task* task : Field->Tasks->List) {
        // Types outside ExceptTasks are already covered by CalcFromBoard.
        if (!ExceptTasks.Has(task->ItemType)) continue;
        // Here the goal's own Count is ignored: 6 on the field and 10 still in the emitters give
        // 16.
        bool created = task->Type == TaskType::DestroyItemsWithCreatorsX4;
        sum +=
            created ? task->CalcCountOnField() + Field->Emitters->CalcLayersFromEmitters(task->ItemType) : task->Count;
    }
    return sum;
}

int FieldLayers::CalcCountsLeft() const {
    const FieldBeetGenerator& beets = *Field->BeetGenerator;
    return CalcFromBoard() + CalcFromTasks() + (beets.IsComplete() ? 0 : beets.CountToCreate);
}

void FieldLayers::CalcCountsLeftAndTotal() {
    Left = CalcCountsLeft();
    // Total never falls during a level but grows when new layers appear: with Total 30, a Left of
    // 20 keeps 30 and a Left of 35 raises it to 35.
    Total = std::max(Total, Left);
}

void FieldLayers::Prepare() {
    Field->OnFieldStable.Add(this, &FieldLayers::CalcCountsLeftAndTotal);
    Left = Total = CalcCountsLeft();
}

// The listener has to be the same object and method that Prepare added, or the event would go on
// calling this part.
void FieldLayers::Clear() {
    Field->OnFieldStable.Remove(this, &FieldLayers::CalcCountsLeftAndTotal);
    Total = 0;
}

}  // namespace Games
