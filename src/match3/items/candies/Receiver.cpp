/*
 * Draws the receiver, reads and writes whether lifts leave it in place, and plays its give when
 * Candy::Take calls for it. The view may be missing, and PlayCatch then does nothing.
 */
#include "match3/items/candies/Receiver.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"

namespace Games {

static ItemKind<Receiver> receiver(
    ItemType::Receiver, {.Views = {ViewType::M3ReceiverView}, .Particles = {{"m3_candy_received_particles", 3}}});

M3View* Receiver::CreateView() { return M3View::Create<SpriteView>(ViewType::M3ReceiverView); }

void Receiver::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::TeleportOut + 1);
}

void Receiver::Read(const ItemJson& json) {
    Item::Read(json);
    // Zero or less means that it moves with lifts.
    Stationary = json.Int1 > 0;
}

bool Receiver::CreateJson(ItemJson& json) const {
    if (!Item::CreateJson(json)) return false;
    json.Int1 = Stationary;
    return true;
}

void Receiver::UpdateVisibility() {
    // Safe to repeat: a view that is already there is kept, and one without a floor under it is
    // removed.
    if (!Cell || !Cell->Items.Has(ItemType::Bg)) ClearView();
    else if (!View) Draw(Field->View->SceneObject, Cell->Pos);
}

void Receiver::PlayCatch() {
    if (!View) return;
    const Engine::Vec2 place = Cell->Pos.XY();
    // It starts .14 below the cell's place and springs back to it, so repeated catches don't make
    // it drift.
    tween.Reset();
    // A lift may take it away as soon as the candy has gone.
    tween->Move(View->SceneTransform, place - Engine::Vec2(0, .14f), place, Field->Settings.ChipDestroyDuration)
        .SetEase(EaseType::BackOut);
    Field->View->PlayParticles("m3_candy_received_particles", View->PosGlobal() - Engine::Vec3(0, .3f, 0));
}

void Receiver::Clear() {
    // Stopped before the base clears the item, since the tween moves its view.
    tween.Kill();
    Stationary = false;
    Item::Clear();
}

}  // namespace Games
