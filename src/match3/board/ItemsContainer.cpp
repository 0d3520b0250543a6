/*
 * Keeps an array of items by type and a set of the types held, which must change together. Lookups
 * go through the array, while walks and the hit order go through the set.
 */
#include "match3/board/ItemsContainer.h"
#include "engine/Log.h"
#include "match3/board/CellBg.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/sand/Sand.h"
#include "match3/items/teleports/Teleport.h"

namespace Games {

void ItemsContainer::Add(Item* item) {
    // A duplicate is logged and still takes the slot; the earlier item is not killed here.
    if (Has(item->Type)) Engine::Log::Error("Items already has {0:G}", item->Type);
    items[int(item->Type)] = item;
    types.Add(item->Type);
}

void ItemsContainer::Remove(ItemType type) {
    if (!Has(type)) Engine::Log::Error("Items has not {0:G}", type);
    items[int(type)] = nullptr;
    types.Remove(type);
}

void ItemsContainer::Remove(Item* item) { Remove(item->Type); }

void ItemsContainer::Clear() {
    for (ItemType type : types)
        if (Item* item = Get(type)) {
            item->Kill();
            items[int(type)] = nullptr;  // riders have no cell to leave
        }
    types = {};
}

Item* ItemsContainer::GetNextItemByHitQueue(ItemType relativeType) const {
    // Nothing follows RakeV in the queue, and this keeps the start of the range below from passing
    // its end.
    if (relativeType >= ItemType::RakeV) return nullptr;
    // Starting one past relativeType leaves out the item just dealt with.
    ItemTypeSet next = types.Between(ItemType(int(relativeType) + 1), ItemType::RakeV);
    return next.IsEmpty() ? nullptr : Get(next.First());
}

CellBg* ItemsContainer::Bg() const { return static_cast<CellBg*>(Get(ItemType::Bg)); }
// Inside this method Sand means the method itself, so the class needs its namespace. Emitter below
// is the same.
Sand* ItemsContainer::Sand() const { return static_cast<Games::Sand*>(Get(ItemType::Sand)); }
Teleport* ItemsContainer::TeleportIn() const { return static_cast<Teleport*>(Get(ItemType::TeleportIn)); }
Teleport* ItemsContainer::TeleportOut() const { return static_cast<Teleport*>(Get(ItemType::TeleportOut)); }
Emitter* ItemsContainer::Emitter() const { return static_cast<Games::Emitter*>(Get(ItemType::Emitter)); }

}  // namespace Games
