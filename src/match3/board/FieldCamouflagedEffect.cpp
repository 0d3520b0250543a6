/*
 * Keeps, for each head item that camouflages, a list of the items beneath it and holds their views
 * at zero alpha. InitAll builds the lists from the items already on the board, and HideAll then
 * applies them. When such an item is killed, its list fades in over half a second while the board
 * is kept busy, and the effect is dropped at the end. RefreshCell rebuilds a list when the
 * contents below have changed.
 */
#include "match3/board/FieldCamouflagedEffect.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ICamouflaged.h"
#include "match3/board/ItemX4.h"
#include "match3/board/M3View.h"
#include <algorithm>

namespace Games {

static bool Hides(const Item* item) { return dynamic_cast<const ICamouflaged*>(item); }

void M3CamouflagedEffect::RefillItems() {
    items.clear();
    std::vector<Cell*> covered;
    Head->GetUsedCells(covered);
    for (const Cell* cell : covered)
        if (cell) Collect(cell, cell->Items.Get(Head->Type), covered);
}

/// Down to the next item that hides by itself. A large item must lie below with all its cells.
void M3CamouflagedEffect::Collect(const Cell* cell, const Item* above, const std::vector<Cell*>& covered) {
    // Each turn steps one item down the hit queue, so the camouflaging item itself is never
    // listed; running out of items ends the walk.
    while (above && (above = cell->Items.GetNextItemByHitQueue(above->Type))) {
        if (above->Type == ItemType::Bg) return;  // the pool lies on it
        // A large item is met once in each cell it covers but must be listed once.
        bool hidden = std::ranges::none_of(items, [above](const auto& item) { return item.Get() == above; });
        if (dynamic_cast<const ItemX4*>(above)) {
            std::vector<Cell*> used;
            // With three of its four cells under the pool, a large item stays visible, since a
            // view can only fade as a whole.
            const_cast<Item*>(above)->GetHead()->GetUsedCells(used);
            for (Cell* one : used) hidden = hidden && std::ranges::find(covered, one) != covered.end();
        }
        if (hidden) items.emplace_back(const_cast<Item*>(above));
        // The lower camouflaging item is hidden too, but what lies beneath it belongs to its own
        // effect.
        if (Hides(above)) return;
    }
}

void M3CamouflagedEffect::SetAlpha(float alpha) {
    for (const auto& item : items)
        if (item && item->View) item->View->SetAlpha(alpha);
}

void M3CamouflagedEffect::Reveal(float duration, Engine::Call<void()> onComplete) {
    tween.Reset(std::move(onComplete));
    tween->FromTo({this, &M3CamouflagedEffect::SetAlpha}, 0, 1, duration);
}

// ---- All of them

void FieldCamouflagedEffect::InitAll() {
    for (const Item* item : Field->Items->GetAll())
        if (item->IsHead() && Hides(item)) effects.push_back(std::make_unique<M3CamouflagedEffect>(item));
}

void FieldCamouflagedEffect::HideAll() {
    for (const auto& effect : effects) effect->Hide();
}

M3CamouflagedEffect* FieldCamouflagedEffect::Find(const Item* head) const {
    auto found = std::ranges::find_if(effects, [head](const auto& effect) { return effect->Head == head; });
    return found == effects.end() ? nullptr : found->get();
}

void FieldCamouflagedEffect::OnKill(const Item* item) {
    M3CamouflagedEffect* effect = effects.empty() ? nullptr : Find(item);
    if (!effect) return;
    // From here on neither Find nor RefreshCell matches this effect, so a refresh can't hide again
    // what is fading in.
    effect->Head = nullptr;
    revealed++;
    revealing.TryStart(Field);
    effect->Reveal(.5f, [this, effect] {
        std::erase_if(effects, [effect](const auto& one) { return one.get() == effect; });
        // Several reveals share one activity: with two under way the count goes 2, 1, 0, and only
        // the last one lets the board go.
        if (--revealed == 0) revealing.TryStop(Field);
    });
}

void FieldCamouflagedEffect::RefreshCell(Cell* cell) {
    for (const auto& effect : effects) {
        if (!effect->Head || !cell->Items.Has(effect->Head->Type)) continue;
        if (cell->Items.Get(effect->Head->Type)->GetHead() != effect->Head) continue;
        effect->SetAlpha(1);  // what has left is seen again
        effect->RefillItems();
        effect->Hide();
    }
}

void FieldCamouflagedEffect::Clear() {
    // A fade may be cut short here, so views are put back to full alpha before the lists are lost.
    for (const auto& effect : effects) effect->SetAlpha(1);
    effects.clear();
    revealed = 0;
    revealing.TryStop(Field);
}

}  // namespace Games
