/*
 * Carries a bonus from its creation in a cell to the moment it fires. Create takes and locks the
 * cell at once, while the old chip lives on until the delay is over; then StartCreatingEffects
 * ends that chip, draws the new one and starts its appearance, and OnCreatingComplete opens the
 * cell. One tween serves both the delay and the wait after it, and derived kinds use it too, so a
 * new stage replaces the one before. Clear ends what is still pending.
 */
#include "match3/items/bonuses/BonusChip.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/simplechips/SimpleChip.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

ItemType BonusChip::GetMax(ItemType type1, ItemType type2) {
    // The order of this list is the ranking, and the first type that either side has wins: LightV
    // with Bomb gives Bomb, and two different lights give LightH whichever comes first.
    for (ItemType type :
        {ItemType::Sun, ItemType::Bomb, ItemType::LightH, ItemType::LightV, ItemType::Spinner, ItemType::SimpleChip})
        if (type1 == type || type2 == type) return type;
    return type1;
}

void BonusChip::Create(Games::Cell* cell, bool killPrevChip) {
    // Only taken out of the cell here, to make room for AddToCell; it is killed when the new chip
    // is drawn.
    chipToKill = killPrevChip ? cell->Chip : nullptr;
    if (chipToKill) {
        chipToKill->RemoveFromCell();
        // What rides on it stays in place while it dies.
        SetParentToItemsOnChip(cell, Field->View->SceneObject, cell->Pos);
    }
    AddToCell(cell);
    cell->Lock(CellLocks::Creating);
}

void BonusChip::Create(Games::Cell* cell, bool killPrevChip, float delay, float duration) {
    Create(cell, killPrevChip);
    creatingDuration = duration;
    hasCreateFromPosition = false;
    PlayCreatingEffects(delay);
}

void BonusChip::Create(Games::Cell* cell, bool killPrevChip, float delay, float duration, Engine::Vec3 from) {
    Create(cell, killPrevChip);
    creatingDuration = duration;
    hasCreateFromPosition = true;
    createFromPosition = from;
    PlayCreatingEffects(delay);
}

void BonusChip::PlayCreatingEffects(float delay) {
    // Without a delay the effects start inside Create, and with no duration either the cell is
    // unlocked again before Create returns.
    if (delay <= 0) return StartCreatingEffects();
    tween.Reset();
    tween->DoAfter(delay, {this, &BonusChip::StartCreatingEffects});
}

void BonusChip::StartCreatingEffects() {
    // Emptied before the kill, so that Clear can't end the same chip a second time.
    if (Chip* old = std::exchange(chipToKill, {}).Get()) {
        if (auto* simple = dynamic_cast<SimpleChip*>(old)) simple->DestroyByBonusChipCreate();
        else old->Kill();
    }
    if (std::exchange(CreatingSoundEnabled, false)) Game::Sounds->Play("m3_bonus_create_by_sun_sound");
    Draw(Field->View->SceneObject, Cell->Pos);
    // The riders were put on the board by Create. They need the new view as their parent, so this
    // comes after Draw, and an empty place puts them at its origin.
    SetParentToItemsOnChip(Cell, View->SceneObject, {});
    PlayAppearEffect();
    if (creatingDuration <= 0) return OnCreatingComplete();
    tween.Reset({this, &BonusChip::OnCreatingComplete});
    tween->Wait(creatingDuration);
}

void BonusChip::OnCreatingComplete() {
    KillTween();
    if (Cell) Cell->UnlockSoft(CellLocks::Creating);
    fallingLockerAll.TryStop(Field);
}

void BonusChip::SetParentToItemsOnChip(const Games::Cell* cell, Engine::SceneObject* parent, Engine::Vec3 place) {
    for (ItemType type : ItemsSettings::OnChip()) {
        const Item* rider = cell->Items.Get(type);
        if (!rider || !rider->View) continue;
        // The old chip may be squashed just now; what rode on it isn't.
        rider->View->SceneObject->SetParent(parent, Engine::Keep::Local);
        rider->View->SetPosition(place);
    }
}

Task* BonusChip::StartFiring(bool united) {
    DecPower(1);
    // Looked up while the chip is still in its cell. It is only handed back: Light::Hit counts it
    // down after the blow has begun.
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    Deformation->StopIfActive();
    Field->Statistics->OnUseBonus(united);
    TrackCollect();
    RemoveFromCell();
    return task;
}

void BonusChip::FlyTogether(const Chip* other, bool moveToOther, float duration) {
    View->SetDepth(ViewDepth::Appearing);
    const M3View *moved = moveToOther ? View : other->View, *standing = moveToOther ? other->View : View;
    // Adds to the running tween without a Reset, so the caller has to set the tween up first.
    tween->Move(moved->SceneTransform, standing->Pos().XY(), duration).SetEase(EaseType::QuadIn);
    tween->Scale(other->View->SceneTransform, .2f, duration).SetEase(EaseType::BackIn);
}

void BonusChip::UniteComplete() {
    if (Item* chip = std::exchange(unitingChip, {}).Get()) chip->Kill();
    // Taken out before it is called, so a callback that clears this chip or starts another union
    // can't run twice.
    if (auto call = std::exchange(onUniteComplete, {})) call();
}

bool BonusChip::IsHitByPlayer() const { return CellHitting->Hitting.Type != HittingType::ByBonus; }

M3View* BonusChip::RemoveViewForSpinner() {
    M3View* view = View;
    ClearViewNoKilling();
    return view;
}

void BonusChip::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    // One point of power, which StartFiring takes off again.
    SetPower(1);
}

void BonusChip::KillTween() { tween.Kill(); }

void BonusChip::Clear() {
    fallingLockerAll.TryStop(Field);
    KillTween();
    // It has left its cell: nobody else knows it any more.
    if (Chip* old = std::exchange(chipToKill, {}).Get()) old->Kill();
    unitingChip = {};
    // Dropped, not called: a bonus that is cleared early doesn't report a finished union.
    onUniteComplete = {};
    CreatingSoundEnabled = false;
    Chip::Clear();
}

}  // namespace Games
