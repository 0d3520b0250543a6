/*
 * Listens for destroyed chips and offers each to the caterpillars and the carpets. Beside that it
 * keeps a list of the collectors that can be reached from above. Prepare fills the list cell by
 * cell; when a collector reports that its kill is complete, it leaves the list and its cells are
 * searched again, which may bring up one from below.
 */
#include "match3/board/FieldCollectFlying.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/ICollector.h"
#include "match3/items/carpets/FieldCarpets.h"
#include "match3/items/caterpillar/FieldCaterpillar.h"
#include "match3/items/simplechips/FieldSimpleChip.h"

namespace Games {

void FieldCollectFlying::Prepare() {
    Field->SimpleChips->OnDestroy.Add(this, &FieldCollectFlying::Collect);
    for (const Cell* cell : Field->Cells->List) RecalculateCell(cell);
}

/// The first collector from above that isn't listed yet; parts of larger items hide what is below.
void FieldCollectFlying::RecalculateCell(const Cell* cell) {
    // The search starts at the item that takes hits in this cell; a cell without one lists
    // nothing.
    const Item* item = cell->HittingItemType == ItemType::None ? nullptr : cell->Items.Get(cell->HittingItemType);
    for (; item && item->IsHead(); item = cell->Items.GetNextItemByHitQueue(item->Type)) {
        auto* collector = dynamic_cast<ICollector*>(const_cast<Item*>(item));
        // Items that collect nothing don't block the way down, so a collector under a plain chip
        // still counts as reachable.
        if (!collector || IsListed(collector)) continue;
        collectorsUpper.push_back(collector);
        collector->OnCollectorKillComplete.Add(this, &FieldCollectFlying::RemoveAndRecalculate);
        return;
    }
}

void FieldCollectFlying::RemoveAndRecalculate(ICollector* collector, const std::vector<Cell*>& cells) {
    collector->OnCollectorKillComplete.Remove(this, &FieldCollectFlying::RemoveAndRecalculate);
    // The collector must have left its cells by now: it is no longer listed, so the search below
    // would otherwise enter it again.
    std::erase(collectorsUpper, collector);
    for (const Cell* cell : cells) RecalculateCell(cell);
}

void FieldCollectFlying::Collect(Item* item) {
    // Each may take it and gets a copy of its own.
    Field->Caterpillars->TryCollect(item);
    Field->Carpets->TryCollect(item);
}

bool FieldCollectFlying::IsListed(const ICollector* collector) const {
    return std::ranges::find(collectorsUpper, collector) != collectorsUpper.end();
}

// Only collectors are restricted; an item of another kind, or null, gives true.
bool FieldCollectFlying::IsCanFly(Item* item) const {
    const auto* collector = dynamic_cast<const ICollector*>(item);
    return !collector || IsListed(collector);
}

void FieldCollectFlying::Clear() {
    Field->SimpleChips->OnDestroy.Remove(this, &FieldCollectFlying::Collect);
    // Collectors still listed are called here to unsubscribe, so they must be alive when the board
    // is cleared.
    for (ICollector* collector : collectorsUpper)
        collector->OnCollectorKillComplete.Remove(this, &FieldCollectFlying::RemoveAndRecalculate);
    collectorsUpper.clear();
}

}  // namespace Games
