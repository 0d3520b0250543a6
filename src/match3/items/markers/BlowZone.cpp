/*
 * Handles stones that carry a group number and break together. A hit on a stone of power 2 or more
 * takes one off and jolts it; below that, every stone on the field with the same Group is killed,
 * wherever it lies. Group is kept as Int1 in the item's json and also picks the tint.
 */
#include "match3/items/markers/BlowZone.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<BlowZone> blowZone(ItemType::BlowZone,
    {.Views = {ViewType::M3BlowZoneView},
        .Particles = {{"m3_blow_zone_particles", 3}, {"m3_blow_zone_hit_particles", 1}}});

/// Strips that lie side by side differ, so that one sees what breaks together.
static Engine::Color Clay(int group) {
    // Even groups get the darker tint and odd ones plain white: groups 1 and 2 differ, 1 and 3
    // look alike.
    return group % 2 ? Engine::Color{1, 1, 1, 1} : Engine::Color{.86f, .77f, .78f, 1};
}

M3View* BlowZone::CreateView() { return M3View::Create<SpriteView>(ViewType::M3BlowZoneView); }

void BlowZone::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    if (const Engine::SceneObject* label = View->SceneObject->Find("Id")) idLabel = label->Get<Engine::Text>();
    if (idLabel) {
        idLabel->GetObject().SetActive(Field->Editing);  // for who builds levels
        idLabel->SetOrder(ViewDepth::Blocks + 1);
    }
    // Both may have been set before there was a view, so they are set again to give the new one
    // its tint, number and sprite.
    SetGroup(Group);
    SetPower(Power);
}

void BlowZone::SetPower(int power) {
    Item::SetPower(power);
    if (View) static_cast<SpriteView*>(View)->SetSprite(power < 2 ? "m3_blow_zone_1" : "m3_blow_zone_2");
}

void BlowZone::SetGroup(int group) {
    Group = group;
    if (View) View->SetSpriteColor(Clay(group));
    if (idLabel) idLabel->SetText(ShortName("%d", group));
}

void BlowZone::Read(const ItemJson& json) {
    Item::Read(json);
    SetGroup(json.Int1);
}

bool BlowZone::CreateJson(ItemJson& json) const {
    Item::CreateJson(json);
    json.Int1 = Group;
    return true;
}

void BlowZone::Hit() {
    // This stone is among those killed, so nothing of it is touched after the call.
    if (Power < 2) return GroupKill(Group);
    SetPower(Power - 1);
    Game::Sounds->Play("m3_blow_zone_destroy_sound");
    Engine::Log::Info("Power decresed, current power: {0}", Power);
    if (View) {
        Field->View->PlayParticles("m3_blow_zone_hit_particles", View->PosGlobal());
        jolt.Reset();
        // The second run goes backwards, so the scale drops to .88 and comes back to 1.
        jolt->Scale(View->SceneTransform, 1, .88f, .06f).SetEase(EaseType::SineOut).SetRepeat(2, RepeatType::Yoyo);
    }
    CellHitting->CancelHit();
}

void BlowZone::GroupKill(int group) {
    // The loop kills this stone too, so it relies on a local pointer instead of the member.
    Games::Field* board = Field;
    Game::Sounds->Play("m3_blow_zone_destroy_sound");
    // Goes over a copy, so that killing stones cannot disturb the walk.
    for (BlowZone* zone : board->Items->Find<BlowZone>(ItemType::BlowZone).Copy()) {
        if (zone->Group != group) continue;
        if (zone->View) zone->FallApart();
        zone->TrackCollect();
        // Looked up while the stone is still whole, but counted down only after its death.
        Task* task = board->Tasks->FindEnabledToCollect(zone);
        zone->Kill();
        if (task) task->DecCount();
    }
}

void BlowZone::FallApart() {
    ParticlesEffect* shards = Field->View->PlayParticles("m3_blow_zone_particles", View->PosGlobal());
    for (int i = 1; shards && i <= 6; i++) shards->SetTint(i, Clay(Group));
}

void BlowZone::Kill() {
    Games::Cell* cell = Cell;
    // The stone leaves the cell first, so that Refresh finds the cell without it; the local keeps
    // the cell at hand once the stone has let go of it.
    if (cell) RemoveFromCell();
    Item::Kill();
    if (cell) cell->Refresh();
}

void BlowZone::Clear() {
    jolt.Kill();
    idLabel = nullptr;
    Group = 0;
    Item::Clear();
}

}  // namespace Games
