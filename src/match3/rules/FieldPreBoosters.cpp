/*
 * Places the chosen pre-start boosters as bonus chips when the board is stable. Add fills the
 * queue, TryActivate locks the mouse, and OnFieldBecameStable lets TryDrop place as many as find a
 * cell. If one finds none, it stays at the front of the queue and a timer makes the field unstable
 * again for another attempt. Once a stable board meets an empty queue, Clear lifts the locks.
 */
#include "match3/rules/FieldPreBoosters.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FieldBonusesSpreader.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/IM3Panels.h"
#include "wealth/PrestartBoostersManager.h"

namespace Games {

// Light has no single bonus and falls to None here; TryPlace turns it into two chips.
static ItemType GetBonus(PrestartBoosterId id) {
    switch (id) {
        case PrestartBoosterId::Bomb:
            return ItemType::Bomb;
        case PrestartBoosterId::Sun:
            return ItemType::Sun;
        case PrestartBoosterId::LightV:
            return ItemType::LightV;
        case PrestartBoosterId::LightH:
            return ItemType::LightH;
        default:
            return ItemType::None;
    }
}

void FieldPreBoosters::Add(std::span<const PrestartBoosterId> ids, std::span<const PrestartBoosterId> free) {
    for (PrestartBoosterId id : ids) {
        // It would wait for a cell for ever.
        if (id != PrestartBoosterId::Light && GetBonus(id) == ItemType::None)
            Engine::Log::Error("Pre-start booster {0} has no place on the board", Engine::EnumName(id));
        else preBoosters.push_back({id, std::ranges::find(free, id) != free.end()});
    }
}

void FieldPreBoosters::TryActivate() {
    if (!preBoosters.empty()) SetMouseLocked(true);
}

void FieldPreBoosters::Clear() {
    boosterActivityDelayed.TryStop(Field);
    dropTween.Kill();
    userLocker.TryStop(Field);
    SetMouseLocked(false);
    preBoosters.clear();
    lightQueue.clear();
}

void FieldPreBoosters::SetMouseLocked(bool to) {
    // Closing the panel and hurrying the other boosters should happen once per lock, so a repeated
    // call with the same state ends here.
    if (mouseLocker.Locked() == to) return;
    if (!to) return mouseLocker.Unlock();
    mouseLocker.Lock();
    if (Panel && Panel->Opened()) Panel->Close();
    Field->Boosters->TryCompleteFaster();
}

void FieldPreBoosters::OnFieldBecameStable() {
    if (preBoosters.empty()) return Clear();
    const bool placed = TryDrop();
    // The player waits while something drops, and the next stable board decides again. If nothing
    // could be placed, both locks go and he may play, though the queue isn't empty.
    if (placed) userLocker.TryStart(Field);
    else userLocker.TryStop(Field);
    SetMouseLocked(placed);
}

/// True when it has put something onto the board.
bool FieldPreBoosters::TryDrop() {
    ListUtils::Shuffle(Field->Cells->Shuffled);
    const float step = Field->Settings.LastBlastCreatingDelay;
    // Drop raises this counter, so the comparison at the end also notices a light of which one
    // half was placed.
    const int before = Field->Statistics->NumBonusesCreatedTotal;
    // The delay grows with each booster: with a step of 0.1 the third one starts at 0.3.
    for (float delay = step; !preBoosters.empty(); delay += step) {
        const PreBooster next = preBoosters.front();
        if (!TryPlace(next.id, delay)) {
            boosterActivityDelayed.TryStart(Field, true);
            dropTween.Reset([this] {
                if (Field->UserPlaying()) Field->SetUnstable();
            });
            dropTween->Wait(Field->Settings.RetryDelay());
            break;
        }
        // A booster leaves the queue and the stock after it is wholly placed; after cheats it
        // leaves the queue but is neither charged nor recorded.
        preBoosters.pop_front();
        if (Field->Statistics->UsedCheats) continue;
        Game::PrestartBoosters->TryUseOne(next.id, next.free);
        Field->Statistics->OnSpawnPreBooster(next.id);
    }
    return Field->Statistics->NumBonusesCreatedTotal > before;
}

bool FieldPreBoosters::TryPlace(PrestartBoosterId id, float delay) {
    // A queue that isn't empty is the rest of an earlier attempt. If LightH found a cell and
    // LightV didn't, the next call places LightV alone.
    if (lightQueue.empty()) {
        if (id == PrestartBoosterId::Light) lightQueue = {ItemType::LightH, ItemType::LightV};
        else lightQueue = {GetBonus(id)};
    }
    for (const Cell* last = nullptr; !lightQueue.empty(); lightQueue.pop_front()) {
        // The cell of the first light is passed on when looking for the second; both share one
        // delay.
        Cell* cell = Field->BonusesSpreader->FindCellToSpawn(last);
        if (!cell) return false;
        Drop(lightQueue.front(), cell, delay);
        last = cell;
    }
    return true;
}

void FieldPreBoosters::Drop(ItemType type, Cell* cell, float delay) {
    auto* bonus = Field->Items->Create<BonusChip>(type);
    bonus->SetCreatingSoundEnabled(true);
    bonus->Create(cell, true, delay, Field->Settings.BonusChipCreateDuration);
    Field->Statistics->NumBonusesCreatedTotal++;
}

}  // namespace Games
