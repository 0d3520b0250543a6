/*
 * Queues rewarded spinners and, whenever the board comes to rest, sends them to free cells through
 * timed spawners. What finds no cell stays queued for a retry. Once queue and spawners are both
 * empty, the waiting caller gets its answer; Clear ends the wait early instead.
 */
#include "match3/rules/FieldBonusesSpreader.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/ItemsSettings.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

Engine::Async<bool> FieldBonusesSpreader::GiveOutRewardForAds(Engine::Vec3 from, const Reward* reward) {
    const auto* spinners = reward ? reward->FindFirst<RewardMatch3Spinners>() : nullptr;
    if (!spinners || spinners->Count <= 0) co_return false;
    for (int i = 0; i < spinners->Count; i++)
        itemsQueue.push_back({.ItemType = ItemType::Spinner, .SpawnPosition = from});
    if (Field->UserPlaying()) Field->SetUnstable();  // else they follow when play goes on
    // A reward that comes while another is pending shares its source, so both wait until
    // everything has landed.
    if (!landed) landed = std::make_unique<Engine::Source<bool>>();
    co_return (co_await *landed).value_or(false);
}

void FieldBonusesSpreader::Clear() {
    spawners.clear();
    itemsQueue.clear();
    boosterActivityDelayed.TryStop(Field);
    dropTween.Kill();
    SetLocked(false);
    // Taken out of the member first, so that code woken by the cancelling finds no stale source
    // here.
    if (auto waited = std::exchange(landed, nullptr)) waited->Cancel();
}

void FieldBonusesSpreader::SetLocked(bool locked) {
    if (locked) {
        mouseLocker.Lock();
        userLocker.TryStart(Field);
    } else {
        mouseLocker.Unlock();
        userLocker.TryStop(Field);
    }
}

void FieldBonusesSpreader::OnFieldBecameStable() {
    TryDrop();
    TryComplete();
}

void FieldBonusesSpreader::TryDrop() {
    // FindCellToSpawn takes the first fit, so this shuffle is what makes the places random.
    ListUtils::Shuffle(Field->Cells->Shuffled);
    // Spinners start one after another: with a step of .1 the third waits .2.
    for (float delay = 0; !itemsQueue.empty(); delay += Field->Settings.LastBlastCreatingDelay) {
        Cell* cell = FindCellToSpawn();
        if (!cell) {
            boosterActivityDelayed.TryStart(Field, true);
            // The retry only unsettles the board; the next drop comes when it is stable again.
            dropTween.Reset([this] {
                if (Field->UserPlaying()) Field->SetUnstable();
            });
            dropTween->Wait(Field->Settings.RetryDelay());
            break;
        }
        // Stored before Spawn, as OnSpawn looks the spawner up in this list.
        spawners.push_back(std::make_unique<BonusSpreaderSpawner>(
            itemsQueue.front(), cell, Field->Settings.BonusChipCreateByAdsDuration, delay));
        itemsQueue.pop_front();
        spawners.back()->Spawn({this, &FieldBonusesSpreader::OnSpawn});
    }
    // The player is held up only by spinners in flight, not by those still queued.
    SetLocked(!spawners.empty());
}

static bool IsFree(const Cell& cell) { return cell.Cans().CreateBonus(); }

static bool IsMarkedButFree(const Cell& cell) {
    return cell.Items.Has(ItemType::AntiBooster) && ItemsSettings::Cans(cell.HittingItemType).CreateBonus();
}

Cell* FieldBonusesSpreader::FindCellToSpawn(const Cell* except) const {
    // The whole list is tried with the first rule before the second, so a marked cell is taken
    // only when no plain one fits.
    for (bool (*fits)(const Cell&) : {IsFree, IsMarkedButFree})
        for (Cell* cell : Field->Cells->Shuffled)
            if (cell != except && !cell->Locked() && fits(*cell)) return cell;
    return nullptr;
}

void FieldBonusesSpreader::OnSpawn(BonusSpreaderSpawner* spawner) {
    // This destroys the spawner that is calling, which has already let go of its callback.
    std::erase_if(spawners, [spawner](const auto& one) { return one.get() == spawner; });
    TryComplete();
}

void FieldBonusesSpreader::TryComplete() {
    if (!itemsQueue.empty() || !spawners.empty()) return;
    // Must come before Clear, which would otherwise cancel the wait and turn success into false.
    auto waited = std::exchange(landed, nullptr);
    Clear();
    if (waited) waited->Set(true);
}

}  // namespace Games
