/*
 * Keeps the number of keys in play up to a maximum by comparing two running counts, created and
 * collected. Keys are added to random cells at the start and later to chips fresh from emitters;
 * keys that come with an emitted chip are counted too. Collecting one raises the second count,
 * which makes room for the next TryShoot.
 */
#include "match3/items/keys/FieldKeys.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/M3View.h"
#include "match3/items/keys/Key.h"
#include "match3/rules/FieldFaller.h"

namespace Games {

void FieldKeys::CreateKeysAtStartLevel() {
    if (!Enabled()) return;
    // Keys placed by the level count towards the maximum: with a maximum of 3 and one key there
    // already, two are added.
    numCreated = Field->Cells->CountWith(ItemType::Key);
    if (!CanCreateKeys()) return;
    auto& cells = Field->Cells->Shuffled;
    ListUtils::Shuffle(cells);
    for (Cell* cell : cells) {
        if (!cell->Cans().CreateKey()) continue;
        CreateKey(cell);
        if (!CanCreateKeys()) return;
    }
}

void FieldKeys::CreateKey(Cell* cell) {
    Field->Items->Create(ItemType::Key)->AddToCell(cell);
    numCreated++;
    cell->Refresh();
}

void FieldKeys::TryShoot() {
    if (!Enabled() || !CanCreateKeys() || !Field->UserPlaying()) return;
    auto& order = Field->Cells->ShuffledIndexes;
    ListUtils::Shuffle(order);
    for (int index : order) {
        Chip* chip = Field->Faller->Chips[index];
        // Chips may have gaps. A chip that already has a key is passed over, so it can't get a
        // second.
        if (!chip || !chip->Path->Emitted || !chip->Cans().CreateKey() || chip->Items.Has(ItemType::Key)) continue;
        Item* key = Field->Items->Create(ItemType::Key);
        // The key goes into the chip's own items and not into a cell, so its view is hung on the
        // chip's, at zero offset.
        chip->Items.Add(key);
        if (chip->View) key->Draw(chip->View->SceneObject, {});
        numCreated++;
        if (!CanCreateKeys()) return;
    }
}

void FieldKeys::OnEmit(const Chip* chip) {
    if (Enabled() && chip->Items.Has(ItemType::Key)) numCreated++;
}

void FieldKeys::OnCancelEmit(const Chip* chip) {
    // Undoes the count of OnEmit, so that the place of a key that won't come is free again.
    if (Enabled() && chip->Items.Has(ItemType::Key)) numCreated--;
}

void FieldKeys::TryFindAndHitKey(Chip* chip) {
    auto* key = static_cast<Key*>(chip->Items.Get(ItemType::Key));
    if (!key || !key->CellHitting || !key->CellHitting->Cans().HitKey()) return;
    // The key is taken off the chip and its view moved to the board before the hit, so neither
    // depends on the chip while it changes.
    chip->Items.Remove(ItemType::Key);
    key->SetParentField();
    key->Hit();
}

void FieldKeys::Collect(Key* key) {
    numCollected++;
    OnCollectListeners(key);
}

}  // namespace Games
