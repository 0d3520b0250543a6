#include "match3/items/spinners/FieldSpinners.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/bonuses/Bomb.h"
#include "match3/items/bonuses/Light.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/loaches/Loach.h"
#include "match3/items/spinners/SpinnerView.h"
#include "match3/rules/FieldTasks.h"
#include <algorithm>

namespace Games {

FieldSpinners::FieldSpinners(Games::Field* field) : FieldPart(field), targets(field), petards(field) {}
FieldSpinners::~FieldSpinners() { StopUpdating(); }

void FieldSpinners::Prepare() {
    countFlying = 0;
    petards.Clear();
}

void FieldSpinners::Clear() {
    for (SpinnerView* view : std::exchange(flies, {})) {
        view->OnCompleteListeners.Clear();
        view->Kill();
    }
    StopUpdating();
    targets.Clear();
}

void FieldSpinners::StopUpdating() { updatingTimer.Kill(); }

void FieldSpinners::Fly(SpinnerView* view, Engine::Vec3 from, ItemType bonusType, Engine::Vec2 startDirection) {
    if (Task* task = Field->Tasks->FindDestroyItems(ItemType::Spinner)) task->DecCount();
    if (!view) {
        view = M3View::Create<SpinnerView>(ViewType::M3SpinnerView);
        view->Field = Field;
        view->Draw(Field->View->SceneObject, from);
    }
    if (flies.empty()) {
        updatingTimer.Reset();
        updatingTimer->DoEvery(Field->Settings.SpinnerUpdateTargetsPeriod, {this, &FieldSpinners::UpdateTargets});
        if (Field->Settings.SpinnerUpdateDepthPeriod >= 0)
            updatingTimer->DoEvery(Field->Settings.SpinnerUpdateDepthPeriod, {this, &FieldSpinners::UpdateDepths});
    }
    flies.push_back(view);
    view->OnCompleteListeners.Add(this, &FieldSpinners::OnFlyComplete);
    view->SetStartDirection(startDirection);
    view->Fly(bonusType);
}

void FieldSpinners::OnFlyComplete(SpinnerView* view) {
    view->OnCompleteListeners.Remove(this, &FieldSpinners::OnFlyComplete);
    std::erase(flies, view);
    if (flies.empty()) StopUpdating();
}

void FieldSpinners::Blow(Cell* cell, ItemType bonusType, std::string_view sound) {
    if (bonusType == ItemType::LightH || bonusType == ItemType::LightV) {
        auto* light = Field->Items->Create<Light>(bonusType);
        light->SetBlowParams(cell, false);
        return light->BlowAndKill();
    }
    if (bonusType == ItemType::Bomb) {
        auto* bomb = Field->Items->Create<Bomb>(bonusType);
        bomb->SetBlowParams(cell, false, Bomb::RadiusDefault);
        return bomb->BlowAndKill();
    }
    Game::Sounds->Play(sound);
    Field->View->PlayShakeEffect(.3f, .3f);
    Field->View->PlayParticles(SpinnerView::Shown(SpinnerView::ParticlesBoom), cell->PosGlobal());
    if (Loach* loach = Field->Loaches->FindLoachToVipGrowingToCell(cell)) loach->GrowTo(cell);
    cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
}

void FieldSpinners::Refresh() {
    targets.Refill();
    petards.SetStale();
}

void FieldSpinners::UpdateTargets() {
    Refresh();
    for (SpinnerView* view : flies) view->UpdateTarget();
}

/// The larger ones fly higher.
void FieldSpinners::UpdateDepths() {
    auto size = [](const SpinnerView* view) { return std::lround(view->FlyingScale() * 100); };
    // Insertion keeps the order of equals and, unlike std::stable_sort, asks for no memory.
    for (auto it = flies.begin(); it != flies.end(); ++it)
        std::rotate(
            std::upper_bound(flies.begin(), it, *it, [&](auto* a, auto* b) { return size(a) < size(b); }), it, it + 1);
    int depth = ViewDepth::Spinners + 1;
    for (SpinnerView* view : flies) view->SetSpinnerDepth(depth), depth += 2;
}

void FieldSpinners::IncFlying(const SpinnerTarget& target) {
    countFlying++;
    targets.IncFlying(target);
}
void FieldSpinners::DecFlying(const SpinnerTarget& target) {
    countFlying--;
    targets.DecFlying(target);
}
void FieldSpinners::IncFlying(const Cell* cell) {
    countFlying++;
    petards.AddFlying(cell, 1);
}
void FieldSpinners::DecFlying(const Cell* cell) {
    countFlying--;
    petards.AddFlying(cell, -1);
}

}  // namespace Games
