#include "match3/items/spinners/Spinner.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/spinners/SpinnerView.h"
#include "match3/rules/FieldCollectInfo.h"

namespace Games {

static ItemKind<Spinner> spinner(ItemType::Spinner, {.Views = {ViewType::M3SpinnerView}});

M3View* Spinner::CreateView() {
    spinnerView = M3View::Create<SpinnerView>(ViewType::M3SpinnerView);
    spinnerView->Field = Field;
    return spinnerView;
}

void Spinner::PlayAppearEffect() {
    if (hasCreateFromPosition) spinnerView->PlayAppearEffect(createFromPosition, creatingDuration);
    else spinnerView->PlayAppearEffect();
}

void Spinner::Hit() {
    SetPower(0);
    Deformation->StopIfActive();
    TrackCollect();
    activity.TryStart(Field);
    RemoveFromCell();
    Field->Hit();

    const int col = CellHitting->Col, row = CellHitting->Row;
    fallingLockerH.TryStart(Field, col - 1, row, col + 1, row);
    fallingLockerV.TryStart(Field, col, row - 1, col, row + 1);
    tween.Reset();
    tween->DoAfter(Field->Settings.SpinnerLockFallingDuration, {this, &Spinner::OnLockFallingComplete});
    HitAround();
    Launch();
}

void Spinner::HitAround() {
    Field->View->PlayBlowEffect(CellHitting->Pos.XY(), Field->Settings.SpinnerReact);
    Field->View->PlayParticles(SpinnerView::Shown(SpinnerView::ParticlesHit), CellHitting->PosGlobal());
    const Hitting hitting = Hitting::Create(HittingType::ByBonus);
    for (Games::Cell* cell : CellHitting->GetNeighborsShuffled())
        if (cell) cell->HitByBonus(hitting);
    if (IsHitByPlayer()) CellHitting->TryGlow();
    else CellHitting->HitByBonus(hitting);
}

void Spinner::Launch() {
    constexpr float speed = 2 * Cell::Size;
    ClearViewNoKilling();
    FieldSpinners& spinners = *Field->Spinners;
    spinners.Fly(std::exchange(spinnerView, nullptr), CellHitting, unitingType, {0, speed});
    if (unitingType != ItemType::Spinner) return;
    Field->CollectInfo->TryTrackCollect(CellHitting, Type, 2, 0);
    for (float side : {speed, -speed}) spinners.Fly(nullptr, CellHitting, unitingType, {side, 0});
}

void Spinner::OnLockFallingComplete() {
    if (!HasAny(CellHitting->Locks, CellLocks::Hitting)) CellHitting->Lock(CellLocks::Hitting);
    Item::Hit();
}

void Spinner::UniteWithBonus(BonusChip* chip, bool moveToChip, Engine::Call<void()> onComplete) {
    unitingChip = chip;
    unitingType = chip->Type;
    onUniteComplete = std::move(onComplete);
    if (moveToChip) {
        Games::Cell* to = chip->Cell;
        RemoveFromCellWithItems();
        chip->RemoveFromCellWithItems();
        AddToCellWithItems(to);
    }
    const float duration = Field->Settings.SwapDuration * .5f;
    tween.Reset({this, &Spinner::CarryAndUnite});
    if (!View || !chip->View) return tween->Wait(duration);
    FlyTogether(chip, moveToChip, duration);
}

void Spinner::CarryAndUnite() {
    auto* chip = static_cast<BonusChip*>(unitingChip.Get());
    if (chip && CanFlyOnSpinner(unitingType) && spinnerView && chip->View)
        spinnerView->SetUnionWith(chip->RemoveViewForSpinner(), unitingType);
    UniteComplete();
}

void Spinner::Clear() {
    activity.TryStop(Field);
    fallingLockerH.TryStop(Field);
    fallingLockerV.TryStop(Field);
    unitingType = ItemType::None;
    spinnerView = nullptr;
    BonusChip::Clear();
}

}  // namespace Games
