/*
 * Keeps live items in two sorted lists, one over all and one per type. Ids grow with each item
 * made, so appending keeps the order and a binary search finds an item by id. Create enters an
 * item, a kill takes it out through Remove, and listeners hear of it once both lists are up to
 * date.
 */
#include "match3/board/FieldItems.h"
#include "match3/board/Field.h"
#include "match3/board/ItemTypePurpose.h"

namespace Games {

Item* FieldItems::Create(ItemType type) {
    Item* item = Item::Create(type);  // may throw: then no id is spent
    item->Reborn(Field, ++created);
    items.push_back(item);
    byType[int(type)].push_back(item);
    if (type == ItemType::Candy) Field->SetDirtyCandies();
    return item;
}

// Gives the first item whose id is not lower, so callers must compare: among 1, 3 and 4, asking
// for 2 gives 3.
static auto Place(const std::vector<Item*>& items, unsigned id) {
    return std::ranges::lower_bound(items, id, {}, &Item::Id);
}

void FieldItems::Remove(Item* item) {
    for (auto* list : {&items, &byType[int(item->Type)]}) {
        auto found = Place(*list, item->Id);
        if (found != list->end() && *found == item) list->erase(found);
    }
    OnChange.CastToSubscribers(item->Type);
}

// Listeners are dropped before the kills, which would otherwise report to them.
void FieldItems::Clear() {
    created = 0;
    OnChange.Clear();
    // A kill may take others with it.
    while (!items.empty()) items.back()->Kill();
}

Item* FieldItems::Find(unsigned id) const {
    auto found = Place(items, id);
    return found != items.end() && (*found)->Id == id ? *found : nullptr;
}

// Also true when nothing is left of the given type itself.
bool FieldItems::IsLastTypeAntichip(ItemType type) const {
    for (int i = 0; i < ItemTypesCount; i++)
        if (ItemType(i) != type && !byType[i].empty() &&
            ItemTypePurposeConverter::Convert(ItemType(i)) == ItemTypePurpose::AntiChip)
            return false;
    return true;
}

}  // namespace Games
