#include "match3/items/spinners/SpinnerView.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/spinners/M3BonusesUnionEffect.h"

namespace Games {

const std::string& SpinnerView::Shown(int string) {
    return ItemsViewsSettings::Get(ItemType::Spinner).GetString(string);
}

void SpinnerView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    if (Clip()) swing.Init(&Clip()->GetTransform());
    if (Engine::SceneObject* object = SceneObject->Find("AppearParticles"))
        appearParticles = object->Get<Engine::ParticleSystem>();
}

void SpinnerView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    swing.TryPlay();
    SetAnim(Shown(FlyStartAnim));
    ShowAppearParticles(false);
}

void SpinnerView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    if (appearParticles)
        appearParticles->GetObject().Each<Engine::ParticleSystem>([to](auto& system) { system.SetOrder(to); });
}

void SpinnerView::ApplyLayer(Engine::SortingLayer to) {
    SwfView::ApplyLayer(to);
    if (appearParticles)
        appearParticles->GetObject().Each<Engine::ParticleSystem>([to](auto& system) { system.SetLayer(to); });
}

// ---- Appearing

void SpinnerView::PlayAppearEffect() {
    SetDepth(ViewDepth::Appearing);
    PlayAnim(std::string_view(Shown(AppearAnim)), Field->Settings.SpinnerAppearDuration,
        {this, &SpinnerView::OnAppearComplete});
    appearEffect = Field->View->PlayParticles("m3_bomb_appear", PosGlobal(), ViewDepth::Appearing, SceneObject);
}

void SpinnerView::PlayAppearEffect(Engine::Vec3 from, float duration) {
    SetLayer(Engine::SortingLayer::Interfaces);
    SetDepth(ViewDepth::PanelsMax);
    PlayAnim(std::string_view(Shown(AppearAnim)), Field->Settings.SpinnerAppearDuration);
    activity.TryStart(Field);
    appearEffect = Field->View->PlayParticles("m3_bomb_appear", from, ViewDepth::PanelsMax, SceneObject);
    FlyIn(from, duration);
    ShowAppearParticles(true);
}

/// In an S: out to one side, across the middle, and in from the other side. On the board, which may shake meanwhile.
void SpinnerView::FlyIn(Engine::Vec3 fromGlobal, float duration) {
    const FieldSettings& s = Field->Settings;
    const Engine::Vec2 from = Field->View->SceneTransform->InverseTransformPoint(fromGlobal.XY()), to = Pos().XY();
    const bool right = s.SpinnerFlyBezierRandomXRevert ? Engine::Random::Value() < .5f : from.x > to.x;
    auto aside = [right](float cells) { return Engine::Vec2((right ? cells : -cells) * Cell::Size, 0); };
    const Engine::Vec2 middle = from + (to - from) * s.SpinnerFlyBezierMiddlePos,
                       by = aside(s.SpinnerFlyBezierMiddleOffset);
    const float first = duration * s.SpinnerFlyBezierMiddlePos;
    SceneTransform->SetLocalPosition(from);
    appearTween.Reset({this, &SpinnerView::OnFlyInComplete});
    appearTween
        ->MoveBezier(SceneTransform, from, from + aside(s.SpinnerFlyBezierBeginOffset), middle + by, middle, first)
        .SetEase(s.SpinnerFlyBezierBeginToMiddleEase);
    appearTween
        ->MoveBezier(SceneTransform, middle, middle - by, to - aside(s.SpinnerFlyBezierEndOffset), to, duration - first)
        .SetDelay(first)
        .SetEase(s.SpinnerFlyBezierMiddleToEndEase);
}

void SpinnerView::OnFlyInComplete() {
    if (!appearParticlesShown) return OnAppearComplete();
    appearParticles->StopEmitting();
    appearTween.Reset();
    appearTween->DoAfter(Field->Settings.SpinnerFlyParticlesLifeTime, {this, &SpinnerView::OnAppearComplete});
}

void SpinnerView::OnAppearComplete() {
    activity.TryStop(Field);
    StopAppearing();
    SetLayer(Engine::SortingLayer::Default);
    SetDepth(ViewDepth::Chips);
    SetAnim(Shown(FlyStartAnim));
}

void SpinnerView::ShowAppearParticles(bool shown) {
    if (!appearParticles) return;
    appearParticlesShown = shown;
    appearParticles->GetObject().SetActive(shown);
    if (shown) appearParticles->Play();
    else appearParticles->Clear();
}

void SpinnerView::StopAppearing() {
    appearTween.Kill();
    if (appearParticlesShown) ShowAppearParticles(false);
}

// ---- In flight

M3View* SpinnerView::Moved() const {
    return unionEffect ? static_cast<M3View*>(unionEffect) : const_cast<SpinnerView*>(this);
}

void SpinnerView::SetUnionWith(M3View* view, ItemType unitingType) {
    unionEffect = M3BonusesUnionEffect::Create();
    unionEffect->Draw(Field->View->SceneObject, Pos());
    unionEffect->SetViews(this, view);
    unionEffect->SetViewDoNotKill(this);
    unionEffect->SetShadows(Shown(IconTextureRotation), ItemsViewsSettings::Get(unitingType).TaskIcon);
}

void SpinnerView::Fly(ItemType carried) {
    const FieldSettings& settings = Field->Settings;
    bonusType = carried;
    activity.TryStart(Field);
    StopAppearing();
    ShowAppearParticles(true);
    if (unionEffect) unionEffect->Prepare(settings, settings.SpinnerFlyStartDuration);
    SetSpinnerDepth(ViewDepth::Spinners);
    swing.Stop();
    PlayAnim(std::string_view(Shown(FlyStartAnim)), settings.SpinnerFlyStartDuration,
        [this] { PlayAnimInfin(std::string_view(Shown(FlyAnim))); });
    Game::Sounds->Play("m3_spinner_start_sound");
    Field->Spinners->Refresh();
    FlyTo(Field->Spinners->FindTargetBest(bonusType, {}));
}

void SpinnerView::SetTarget(const SpinnerTarget& to) {
    if (!target.IsEmpty()) Field->Spinners->DecFlying(target);
    target = to;
    if (!target.IsEmpty()) Field->Spinners->IncFlying(target);
}

Cell* SpinnerView::FindTargetCell() const {
    const Item* item = target.IsEmpty() ? nullptr : Field->Items->Find(target.ItemId);
    if (!item) return nullptr;
    // A falling chip is met where it lands.
    const auto* chip = dynamic_cast<const Chip*>(item);
    if (chip && chip->Moving && !chip->Path->CellsNext.empty())
        return Field->Cells->List[chip->Path->CellsNext.back().Index];
    return item->Cell;
}

void SpinnerView::FlyTo(const SpinnerTarget& to) {
    SetTarget(to);
    Move(FindPlace(FindTargetCell()));
}

/// Without a target it circles in the middle of the screen.
Engine::Vec2 SpinnerView::FindPlace(const Cell* cell) const {
    return cell ? cell->Pos.XY() : Field->View->SceneTransform->InverseTransformPoint({});
}

void SpinnerView::Move(Engine::Vec2 to) {
    movingTo = to;
    targetLocker.TryStop(Field);
    float duration = flight.Move(Moved()->SceneTransform, Field, to, {this, &SpinnerView::OnStartScaleOut},
        {this, &SpinnerView::OnMoveComplete});
    if (unionEffect) unionEffect->TryStartRotate(duration);
}

void SpinnerView::UpdateTarget() {
    FieldSpinners& spinners = *Field->Spinners;
    if (spinners.IsTargetTasks(target.ItemId)) return;
    const SpinnerTarget best = spinners.FindTargetBest(bonusType, target);
    // It counts itself among those who aim at a target that falls: none other is left then.
    if (!best.IsEmpty() && best.ItemId != target.ItemId) FlyTo(best);
}

void SpinnerView::OnStartScaleOut() {
    const Item* item = Field->Items->Find(target.ItemId);
    if (!item) {
        const SpinnerTarget best = Field->Spinners->FindTargetBest(bonusType, target);
        return best.IsEmpty() ? SetTarget({}) : FlyTo(best);
    }
    const auto* chip = dynamic_cast<const Chip*>(item);
    const bool falls = chip && chip->Moving && !chip->Path->CellsNext.empty();
    const Cell* cell = FindTargetCell();
    if (!cell) return;
    const Engine::Vec2 place = cell->Pos.XY();
    if (falls || cell->Locked() || (place - movingTo).Length() > Cell::SizeHalf) return Move(place);
    targetLocker.TryStart(Field, cell);
}

void SpinnerView::OnMoveComplete() {
    FieldSpinners& spinners = *Field->Spinners;
    spinners.Refresh();
    if (!spinners.IsTargetTasks(target.ItemId)) {
        const SpinnerTarget best = spinners.FindTargetBest(bonusType, target);
        if (spinners.IsTargetTasks(best.ItemId) || !spinners.ContainsTarget(target.ItemId)) {
            // Nothing is left to hit. While others aim at something, something may come free.
            if (best.IsEmpty() && (!spinners.AnyTargets() || !spinners.CountFlying())) return Complete(nullptr);
            return FlyTo(best);
        }
    }
    CompleteOrWait();
}

void SpinnerView::CompleteOrWait() {
    Cell* cell = FindTargetCell();
    const Engine::Vec2 place = FindPlace(cell);
    const float away = (Moved()->Pos().XY() - place).Length();
    if (cell && away < Cell::SizeHalf && IsReady(cell)) Complete(cell);
    else Move(place);
}

bool SpinnerView::IsReady(Cell* cell) const {
    const bool still = cell->Locks == CellLocks::None;
    if (still && cell->HittingItemType != ItemType::None) return true;
    if (!still && cell->Locks != CellLocks::Moving) return false;
    return cell->Items.Has(ItemType::Sand) || Field->Loaches->FindLoachToVipGrowingToCell(cell);
}

void SpinnerView::Complete(Cell* cell) {
    if (cell) Field->Spinners->Blow(cell, bonusType, "m3_spinner_boom_sound");
    Kill();
    OnCompleteListeners(this);
}

void SpinnerView::Clear() {
    if (Field) {
        activity.TryStop(Field);
        targetLocker.TryStop(Field);
        SetTarget({});
    }
    bonusType = ItemType::None;
    flight.Stop();
    StopAppearing();
    if (auto* done = std::exchange(unionEffect, nullptr)) done->Kill();
    if (appearEffect) appearEffect->StopHard();
    swing.Stop();
    SwfView::Clear();
}

}  // namespace Games
