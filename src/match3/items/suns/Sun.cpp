/*
 * Runs a sun from the hit to its end as a chain of steps joined by tweens and leaf callbacks.
 * Alone, or united with a bonus other than a sun, it picks a colour, sends leafs to the matching
 * cells, waits until all have landed and the board is still, then blows and hits those cells.
 * United with a second sun it flies to the centre and hits each cell in a wave. UniteWithBonus
 * must come before Hit, since it sets which way is taken. Clear gives back the locks and counters
 * taken on the way.
 */
#include "match3/items/suns/Sun.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Static.h"
#include "foundation/tweens/YarTween.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/loaches/Loach.h"
#include "match3/items/suns/FieldSuns.h"
#include "match3/items/suns/SunLeaf.h"
#include "match3/items/suns/SunView.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Sun> sun(ItemType::Sun, {.Views = {ViewType::M3SunView, ViewType::M3SunLeaf}});

// Shared by all suns: Hit adds one and Clear takes it off, with the activated flag keeping each
// sun from being counted twice.
struct ActiveSuns {
    int count = 0;
};
static Engine::Static<ActiveSuns> active;

Sun::Sun() {
    for (auto* leafs : {&leafsFlying, &leafsCompleted}) leafs->reserve(32);
    leafsFlyingTo.reserve(32);
}

int Sun::NumActivated() { return active->count; }

M3View* Sun::CreateView() {
    sunView = M3View::Create<SunView>(ViewType::M3SunView);
    sunView->Field = Field;
    return sunView;
}

void Sun::PlayAppearEffect() { sunView->PlayAppearEffect(); }

// Resetting the tween first means that a new wait replaces the one before, so at most one step is
// pending.
void Sun::After(float seconds, void (Sun::*step)()) {
    tween.Reset();
    tween->DoAfter(seconds, {this, step});
}

void Sun::Hit() {
    DecPower(1);
    if (!std::exchange(activated, true)) active->count++;
    Deformation->CompleteIfActive();
    Field->Statistics->OnUseBonus(unitedWithSun);
    TrackCollect();
    userLocker.TryStart(Field);
    activity.TryStart(Field);
    if (sunView) sunView->StartRotation(unitedWithSun);
    Game::Sounds->Play("m3_sun_beams_sound");
    // The union with a sun leaves here, so it neither picks a colour nor hits its own cell by
    // HitCell.
    if (unitedWithSun) {
        Engine::Log::Info("HitSuns");
        fallingLockerAll.TryStart(Field);
        if (sunView) sunView->FlyToCenterAndBlow({this, &Sun::TryHitField});
        else TryHitField();
        return;
    }
    if (HitFieldFirst) Field->Hit();
    TryHitChips();
    HitCell();
}

void Sun::HitCell() {
    if (IsHitByPlayer()) CellHitting->TryGlow();
    else CellHitting->HitByBonus(Hitting::Create(HittingType::ByBonus));
}

// ---- One colour

void Sun::TryHitChips() {
    FieldSuns& suns = *Field->Suns;
    // A colour set by a swap is kept. Otherwise this asks again on each retry, as another sun may
    // have released its colour in Blow.
    if (!ColorToHit) ColorToHit = suns.FindEnabledColor(creatingBonusesType != ItemType::None);
    if (ColorToHit) {
        KillTween();
        return HitChips();
    }
    // Colours may come free, or fall in.
    if (!suns.NoColorsToHit() || Field->Faller->Moving() || Field->Lifts->Moving()) return After(1, &Sun::TryHitChips);
    KillTween();
    if (Cell) RemoveFromCell();
    Blow();
}

void Sun::HitChips() {
    // Claimed before any leaf flies, so that a second sun chooses another colour. Blow releases
    // it.
    Field->Suns->SetUsing(ColorToHit, true);
    hitting = Hitting::Create(HittingType::BySun, ColorToHit);
    fallingLockerAll.TryStart(Field);
    if (Cell) RemoveFromCell();
    FlyNewLeafs();
    TryBlow();
}

// Sends a leaf to each unlocked cell with a chip of the colour, in random order. TryBlow calls it
// again after a landing wave, to catch chips that have come in since.
void Sun::FlyNewLeafs() {
    ListUtils::Shuffle(Field->Cells->Shuffled);
    for (Games::Cell* cell : Field->Cells->Shuffled) {
        if (cell->Locked() || !cell->Cans().HitBySun() || !cell->Chip || cell->Chip->Color != ColorToHit) continue;
        // The lock makes the next scan pass over this cell; without it TryBlow would find the same
        // targets again and never finish.
        cell->Lock(CellLocks::Hitting);
        cell->SetHitting(hitting);
        if (!sunView) {  // nobody watches: it is there at once
            if (creatingBonusesType != ItemType::None) TryCreateBonus(cell);
            leafsFlyingTo.push_back(cell);
            continue;
        }
        // Leafs leave one after another: with a SunFlyDelay of 0.05 the first three wait 0, 0.05
        // and 0.1 seconds.
        float delay = Field->Settings.SunFlyDelay * float(leafsFlying.size());
        leafsFlyingTo.push_back(cell);
        SunLeaf* leaf = leafsFlying.emplace_back(M3View::Create<SunLeaf>(ViewType::M3SunLeaf));
        leaf->OnCompleteListeners.Add(this, &Sun::OnLeafComplete);
        leaf->Play(Field, sunView->Pos(), cell, delay);
    }
}

void Sun::OnLeafComplete(SunLeaf* leaf) {
    leaf->OnCompleteListeners.Remove(this, &Sun::OnLeafComplete);
    std::erase(leafsFlying, leaf);
    leafsCompleted.push_back(leaf);
    // The cell leaves this list but is not forgotten: the landed leaf still holds it in To, and
    // HitCells puts it back.
    std::erase(leafsFlyingTo, leaf->To);
    if (creatingBonusesType != ItemType::None) TryCreateBonus(leaf->To);
    else leaf->StartGlow();
    leaf->StartShake();
    TryBlow();
}

void Sun::TryCreateBonus(Games::Cell* cell) {
    // Only plain chips are turned into bonuses. Other items of the colour stay as they are and are
    // just hit later.
    if (cell->HittingItemType != ItemType::SimpleChip) return;
    ItemType type = creatingBonusesType;
    // Either direction of light stands for both here, and each new one draws its own at even odds.
    if (type == ItemType::LightH || type == ItemType::LightV)
        type = Engine::Random::Value() < .5f ? ItemType::LightH : ItemType::LightV;
    Field->Items->Create<BonusChip>(type)->Create(cell, true, 0, 0);
    cell->Refresh();
    cell->Lock(CellLocks::Hitting);
    // The refresh has wiped what hits it.
    cell->SetHitting(hitting);
    Game::Sounds->Play("m3_bonus_create_by_sun_sound");
    if (Field->UserPlaying()) Field->Statistics->OnBonusCreated(false);
}

// Goes on only when no leaf flies, a fresh scan sends none and nothing falls. While chips fall it
// tries again every 0.35 seconds, so late arrivals get a leaf too.
void Sun::TryBlow() {
    if (!leafsFlying.empty()) return;
    FlyNewLeafs();
    if (!leafsFlying.empty()) return;
    if (Field->Faller->Moving()) return After(.35f, &Sun::TryBlow);
    After(creatingBonusesType != ItemType::None ? Field->Settings.SunHitBonusesDelay : Field->Settings.SunHitChipsDelay,
        &Sun::Blow);
}

void Sun::Blow() {
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    if (Loach* loach = Field->Loaches->FindLoachToVipGrowingToCell(CellHitting)) loach->GrowTo(CellHitting);
    // Stays zero when no colour was found, and then there is no claim to release.
    if (ColorToHit > 0) Field->Suns->SetUsing(ColorToHit, false);
    Game::Sounds->Play("m3_bonus_sun_destroy_sound");
    if (sunView && !unitedWithSun) {
        Field->View->PlayParticles(
            ItemsViewsSettings::Get(Type).GetString(SunView::ParticlesBlow), sunView->PosGlobal());
        Field->View->PlayShakeEffect(.5f, .5f);
    }
    // OnBlowComplete is the end of this tween, so the sun takes its final hit only after HitCells
    // and the shrinking. Without a view a wait of the same length keeps the timing equal.
    tween.Reset({this, &Sun::OnBlowComplete});
    tween->DoAfter(0, {this, &Sun::HitCells});
    if (sunView)
        tween->Scale(sunView->SceneTransform, 0.f, Field->Settings.ChipDestroyDuration).SetEase(EaseType::BackIn);
    else tween->Wait(Field->Settings.ChipDestroyDuration);
    if (task) task->DecCount();
}

void Sun::HitCells() {
    if (!unitedWithSun) CellHitting->HitNeighbors(hitting);
    // With a view the targets come from the landed leafs; without one they are already in
    // leafsFlyingTo. From here both cases share one list.
    for (SunLeaf* leaf : leafsCompleted) {
        leafsFlyingTo.push_back(leaf->To);
        leaf->Kill();
    }
    leafsCompleted.clear();
    const bool united = creatingBonusesType != ItemType::None;
    float delay = 0;
    // Clear empties this list through KillLeafs, so the size is read anew on each pass and no
    // iterator is held.
    for (std::size_t i = 0; i < leafsFlyingTo.size(); i++) {  // a hit may end the level, and the sun with it
        Games::Cell* cell = leafsFlyingTo[i];
        cell->RefreshCans();
        if (!united) {
            cell->HitBySun(hitting);
            continue;
        }
        // Bonuses go off in turn: with 0.1 between them the delays are 0, 0.1 and 0.2. The hitting
        // is captured by value, because Clear resets the member.
        tween->DoAfter(delay, [cell, by = hitting] { cell->HitBySun(by); });
        delay += Field->Settings.SunHitBonusesDelayBetween;
    }
    leafsFlyingTo.clear();
}

void Sun::OnBlowComplete() {
    if ((CellHitting->Locks & CellLocks::Hitting) == CellLocks::None) CellHitting->Lock(CellLocks::Hitting);
    // Called on Item by name, as the virtual Hit would start the whole sun again.
    Item::Hit();
}

// ---- Two suns: the whole board

void Sun::TryHitField() {
    if (Field->Faller->Moving()) return After(.25f, &Sun::TryHitField);
    HitField();
}

void Sun::HitField() {
    // The flag pairs this with RemoveFixedTime in Clear, so the fixed time is added and removed
    // once each.
    if (!std::exchange(fixedLoaches, true)) Field->Loaches->AddFixedTime();
    if (Cell) RemoveFromCell();
    tween.Reset({this, &Sun::Blow});
    const Hitting wave = Hitting::Create(HittingType::ByBonus);
    for (Games::Cell* cell : Field->Cells->List) {
        // Distance is measured in cells from the world origin, where the sun has flown. At 0.05
        // per cell, one three cells away is hit after 0.15 seconds. All share one Hitting, and
        // Blow follows when the tween ends.
        float distance = cell->PosGlobal().XY().Length() / Games::Cell::Size;
        tween->DoAfter(Field->Settings.SunsUnionBetweenCellsDelay * distance, [cell, wave] { cell->HitByBonus(wave); });
    }
}

// ---- Unions

void Sun::UniteWithBonus(Chip* chip, bool moveToChip, Engine::Call<void()> onComplete) {
    unitingChip = chip;
    onUniteComplete = std::move(onComplete);
    unitedWithSun = chip->Type == ItemType::Sun;
    // For a union with a sun this is set too, but Hit then takes the whole-board way, where no
    // leafs are sent and no bonuses are made.
    creatingBonusesType = chip->Type;
    const float duration = Field->Settings.SwapDuration * .5f;
    tween.Reset({this, &Sun::UniteComplete});
    // Without both views there is nothing to fly, yet the same half of SwapDuration passes before
    // UniteComplete.
    if (!sunView || !chip->View) return tween->Wait(duration);
    FlyTogether(chip, moveToChip, duration);
    sunView->StartRotation(unitedWithSun);
}

void Sun::KillLeafs() {
    for (auto* leafs : {&leafsFlying, &leafsCompleted}) {
        for (SunLeaf* leaf : *leafs) {
            // Listeners go first, so that no leaf can call OnLeafComplete, which changes these
            // same lists, during the loop.
            leaf->OnCompleteListeners.Clear();
            leaf->Kill();
        }
        leafs->clear();
    }
    leafsFlyingTo.clear();
}

// Each exchange undoes its step only if it was done, so a sun that was never hit leaves the shared
// counters alone.
void Sun::Clear() {
    if (std::exchange(activated, false)) active->count--;
    userLocker.TryStop(Field);
    activity.TryStop(Field);
    if (std::exchange(fixedLoaches, false)) Field->Loaches->RemoveFixedTime();
    ColorToHit = 0;
    HitFieldFirst = false;
    creatingBonusesType = ItemType::None;
    hitting = {};
    KillLeafs();
    unitedWithSun = false;
    sunView = nullptr;
    BonusChip::Clear();
}

}  // namespace Games
