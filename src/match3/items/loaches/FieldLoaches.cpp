/*
 * Records when each cell was hit and, on each hit, lets all loaches on the board try to grow.
 * Growth needs a recent hit on both the loach's cell and the target, so IsRecentlyHit decides how
 * far a wave gets. While the clock is held, ages are measured to the held moment instead of to the
 * present.
 */
#include "match3/items/loaches/FieldLoaches.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/loaches/Loach.h"

namespace Games {

bool FieldLoaches::Enabled() const { return Field->Items->Any(ItemType::Loach); }

void FieldLoaches::Hit(int col, int row) {
    hittingTimes(col, row) = Engine::Time::Frame();
    TryGrow();
}

bool FieldLoaches::IsRecentlyHit(const Cell* cell, float timerOffset) const {
    const float now = fixedTime > 0 ? fixedTime : Engine::Time::Frame(), hit = hittingTimes[cell->Index];
    // With a hit at 10, an offset of .1 and a duration of .5, the cell counts as recent until
    // 10.6. A time of 0 means it was never hit.
    return hit > 0 && now - (hit + timerOffset) < Field->Settings.LoachActiveDuration;
}

/// Settled loaches first, then the steps of the present wave; new ones have their turn in the next round.
void FieldLoaches::TryGrow() {
    auto loaches = Field->Items->Find<Loach>(ItemType::Loach);
    // Repeats until a round adds no loach: going from 3 to 5 brings another round, and staying at
    // 5 ends it.
    for (int grown = -1; grown != loaches.Count(); loaches = Field->Items->Find<Loach>(ItemType::Loach)) {
        grown = loaches.Count();
        order.clear();
        // The round works on a copy, since growing adds loaches to the field.
        for (Loach* loach : loaches) order.push_back(loach);
        std::ranges::sort(order, [](const Loach* a, const Loach* b) { return a->GrowStep < b->GrowStep; });
        for (Loach* loach : order) loach->TryGrow();
    }
}

Loach* FieldLoaches::FindLoachToVipGrowingToCell(const Cell* cell) const {
    if (!Enabled() || !cell->Cans().CreateLoach() || cell->Items.Has(ItemType::Loach)) return nullptr;
    for (const Cell* neighbor : cell->Neighbors)
        if (neighbor && neighbor->Cans().HitLoach())
            if (Item* loach = neighbor->Items.Get(ItemType::Loach)) return static_cast<Loach*>(loach);
    return nullptr;
}

void FieldLoaches::AddFixedTime() {
    numFixedTimes++;
    // Each further hold moves the held moment up to the present.
    fixedTime = Engine::Time::Frame();
}

void FieldLoaches::RemoveFixedTime() {
    if (numFixedTimes <= 0) return Engine::Log::Error("There is NO fixed times at Loach");
    // Holds may overlap, so the clock runs again once the last of them is released.
    if (--numFixedTimes == 0) fixedTime = 0;
}

void FieldLoaches::Clear() { hittingTimes.Fill(0); }

}  // namespace Games
