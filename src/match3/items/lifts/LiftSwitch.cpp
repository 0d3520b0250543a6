/*
 * Takes one Power from the switch for each hit it accepts and, at the last, frees the lift groups
 * it names. While Power is left, the hit is cancelled and the bar moves on. When Power runs out,
 * PreDestroy follows, after the bar has filled if there is a view. It unlocks the groups and the
 * cell but leaves the item on the board. PlayAnimOff and TryDestroy are separate steps called from
 * outside, and TryDestroy is the one that counts the task and kills the item.
 */
#include "match3/items/lifts/LiftSwitch.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/lifts/LiftBordersView.h"
#include "match3/items/lifts/LiftGroup.h"
#include "match3/items/lifts/LiftSwitchView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<LiftSwitch> liftSwitch(ItemType::LiftSwitch,
    {.Views = {ViewType::M3LiftSwitchView, ViewType::M3LiftBordersView},
        .Particles = {{"LiftSwitchViewDestroy", 5}, {"LiftSwitchViewMatch", 3}, {"LiftSwitchViewPrep", 3}}});

void LiftSwitch::Read(const ItemJson& json) {
    Item::Read(json);
    // An id listed twice is kept once, in the order of its first appearance.
    for (int id : json.Ints1)
        if (std::ranges::find(LiftGroupsIds, id) == LiftGroupsIds.end()) LiftGroupsIds.push_back(id);
}

bool LiftSwitch::CreateJson(ItemJson& json) const {
    Item::CreateJson(json);
    json.Ints1 = LiftGroupsIds;
    return true;
}

M3View* LiftSwitch::CreateView() { return liftSwitchView = M3View::Create<LiftSwitchView>(ViewType::M3LiftSwitchView); }

void LiftSwitch::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    liftSwitchView->SetMaxCounter(Power);
    // A Color of 0 is drawn as colour 1. TryDestroy tints its burst by the same rule, so the two
    // match.
    liftSwitchView->DrawColor(std::max(1, Color));
}

void LiftSwitch::UpdateEditorView() {
    if (liftSwitchView) liftSwitchView->SetMaxCounter(Power);
}

void LiftSwitch::Hit() {
    // Power is already 0 while the bar fills and the lifts wait, so further hits end here and
    // can't start PreDestroy again.
    if (Power <= 0) return CellHitting->CancelHit();
    DecPower(1);
    Game::Sounds->Play("m3_lift_switcher_hit_sound");
    // With no view there is no bar to wait for, so the last hit goes straight on to PreDestroy.
    if (!liftSwitchView) {
        if (Power <= 0) PreDestroy();
        else CellHitting->CancelHit();
        return;
    }
    if (Power > 0) {
        CellHitting->CancelHit();
        Field->View->PlayParticles("LiftSwitchViewMatch", View->PosGlobal());
        liftSwitchView->ChangeCounter(Power, {});
    } else {
        // Its cell stays locked until the bar is full.
        liftSwitchView->ChangeCounter(0, {this, &LiftSwitch::PreDestroy});
    }
    liftSwitchView->PlayAnimMatch();
}

void LiftSwitch::PreDestroy() {
    if (liftSwitchView) {
        particles = Field->View->PlayParticles("LiftSwitchViewPrep", View->PosGlobal());
        liftSwitchView->PlayAnimPrep();
    }
    UnlockLifts();
    Cell->Unlock(CellLocks::Hitting);
}

void LiftSwitch::UnlockLifts() {
    // An id that matches no group is passed over.
    for (int id : LiftGroupsIds)
        if (LiftGroup* group = Field->Lifts->FindGroup(id)) group->Locked = false;
    Field->Lifts->TryDirtySwitchable();
}

void LiftSwitch::PlayAnimOff(float duration) {
    playingAnimOff = true;
    if (particles) particles->StopSoft();
    particles = {};
    Game::Sounds->Play("m3_lift_switcher_destroy_sound");
    if (liftSwitchView) liftSwitchView->PlayAnimOff(duration);
}

void LiftSwitch::TryDestroy() {
    if (!Cell) return;
    // The burst may be missing, and then there is nothing to tint.
    if (View)
        if (auto* burst = Field->View->PlayParticles("LiftSwitchViewDestroy", View->PosGlobal()))
            burst->SetTint(6, LiftBordersView::GetColor(std::max(1, Color)));  // its lever
    if (Task* task = Field->Tasks->FindEnabledToCollect(this)) task->DecCount();
    Kill();
}

void LiftSwitch::Clear() {
    playingAnimOff = false;
    if (particles) particles->StopHard();
    particles = {};
    LiftGroupsIds.clear();
    liftSwitchView = nullptr;
    Item::Clear();
}

}  // namespace Games
