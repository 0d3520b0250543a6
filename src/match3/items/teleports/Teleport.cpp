/*
 * Builds pairs of linked ends from level data. Reading an entrance finds the exit's cell, creates
 * the exit there, links the two both ways and gives them one colour; writing stores the exit's
 * place with the entrance. Looks and motion are passed on to the view, whose raw pointer the item
 * holds from CreateView until Clear.
 */
#include "match3/items/teleports/Teleport.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/teleports/TeleportView.h"

namespace Games {

static ItemKind<Teleport> teleportIn(ItemType::TeleportIn,
    {.Views = {ViewType::M3TeleportView},
        .Particles = {{"vfx_teleport_down_blue", 3}, {"vfx_teleport_down_green", 3}, {"vfx_teleport_down_purple", 3},
            {"vfx_teleport_down_red", 3}, {"vfx_teleport_up_blue", 3}, {"vfx_teleport_up_green", 3},
            {"vfx_teleport_up_purple", 3}, {"vfx_teleport_up_red", 3}}});
static ItemKind<Teleport> teleportOut(ItemType::TeleportOut,
    {.Views = {ViewType::M3TeleportView},
        .Particles = {{"vfx_teleport_down_blue", 3}, {"vfx_teleport_down_green", 3}, {"vfx_teleport_down_purple", 3},
            {"vfx_teleport_down_red", 3}, {"vfx_teleport_up_blue", 3}, {"vfx_teleport_up_green", 3},
            {"vfx_teleport_up_purple", 3}, {"vfx_teleport_up_red", 3}}});

// Adding ColorsNum - 1 steps back by one without going below zero: with 4 colours, 1 entrance
// found gives 0, 2 give 1, 5 give 0 again, and none gives 3.
int Teleport::ChooseNewViewColor(const Games::Field* field) {
    return (int(field->Items->Find(ItemType::TeleportIn).size()) + TeleportView::ColorsNum - 1) %
        TeleportView::ColorsNum;
}

void Teleport::Read(const ItemJson& json) {
    Item::Read(json);
    // An exit has nothing to read beyond the base item, and an entrance that is already linked
    // must not create a second exit.
    if (Type != ItemType::TeleportIn || Link) return;
    Games::Cell* exitCell = Field->Cells->Find(json.Int1, json.Int2);
    // An exit belongs to one entrance, so a cell that already has one is refused, and this
    // entrance stays without a link.
    if (!exitCell || exitCell->Items.Has(ItemType::TeleportOut))
        return Engine::Log::Error("Level: the teleport at ({0}, {1}) has no exit of its own", json.I, json.J);
    auto* exit = Field->Items->Create<Teleport>(ItemType::TeleportOut);
    exit->AddToCell(exitCell);
    exit->SetLink(this);
    SetLink(exit);
    SetViewColor(ChooseNewViewColor(Field));
    exit->SetViewColor(ViewColor);
}

bool Teleport::CreateJson(ItemJson& json) const {
    Item::CreateJson(json);
    // Column and row go in the same order in which Read passes them to Find.
    if (Link && Link->Cell) json.Int1 = Link->Cell->Col, json.Int2 = Link->Cell->Row;
    // False for an exit, since Read makes it anew from its entrance.
    return Type == ItemType::TeleportIn;
}

void Teleport::SetViewColor(int color) {
    ViewColor = color;
    // The colour may be set before there is a view; Draw applies the stored one later.
    if (teleportView) teleportView->DrawEffects(Field, Type, color);
}

M3View* Teleport::CreateView() { return teleportView = M3View::Create<TeleportView>(ViewType::M3TeleportView); }

void Teleport::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    teleportView->DrawEffects(Field, Type, ViewColor);
}

// Neighbouring rows get different depths: row 3 is odd, row 4 even.
int Teleport::GetMaskDepth() const { return Cell->Row % 2 ? ViewDepth::MaskedOdd : ViewDepth::MaskedEven; }

void Teleport::Start(int maskDepth) {
    Game::Sounds->Play("m3_drop_teleport_sound");
    if (!teleportView) return;
    teleportView->SetMaskDepth(maskDepth);
    teleportView->PlayUsingEffect();
}

void Teleport::Clear() {
    // The partner's pointer is cut only if it still leads here, so either end may be cleared first
    // and neither keeps a pointer to a cleared one.
    if (Link && Link->Link == this) Link->Link = nullptr;
    Link = nullptr;
    teleportView = nullptr;
    ViewColor = 0;
    Item::Clear();
}

}  // namespace Games
