/*
 * Plays out hits on an item whose Power is the number of layers left. Hit picks the animation for
 * the layer that goes and takes one off Power. Then either OnChangePowerComplete shows what is
 * left or, after the last layer, the item leaves its cell and is killed. The activity that a hit
 * starts on the field is stopped when the animation ends or in Clear.
 */
#include "match3/items/ice/Ice.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/ice/IceView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Ice> ice(
    ItemType::Ice, {.Views = {ViewType::M3IceView}, .Particles = {{"m3_ice_destroy_particles", 10}}});

M3View* Ice::CreateView() { return iceView = M3View::Create<IceView>(ViewType::M3IceView); }

void Ice::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    StopTeleport();
    DrawPower(Power);
}

void Ice::DrawPower(int power) {
    if (!iceView) return;
    iceView->SetAnim(power == 1 ? "m3_ice_destroy" : "m3_ice_update");
    iceView->SetShadowVisible(power > 1);
}

void Ice::Hit() {
    // Comes before the decrease, so that the animation fits the layer being hit: Power 2 gives the
    // update, Power 1 the destruction.
    DrawPower(Power);
    DecPower(1);
    activity.TryStart(Field);
    Game::Sounds->Play("m3_ice_destroy_sound");
    if (View) Field->View->PlayParticles("m3_ice_destroy_particles", View->PosGlobal());

    Engine::Call<void()> onComplete(this, &Ice::OnChangePowerComplete);
    const bool last = Power == 0;
    if (last) {
        Task* task = Field->Tasks->FindEnabledToCollect(this);
        TrackCollect();
        RemoveFromCell();
        if (task) task->DecCount();
        // Takes the place of OnChangePowerComplete, so after the last layer the activity is left
        // for Clear to stop.
        onComplete = {static_cast<Item*>(this), &Item::Kill};
    }
    CellHitting->CancelHit();
    const FieldSettings& settings = Field->Settings;
    // Without a view the completion runs at once, and it may be Kill: nothing that uses the item
    // may follow.
    if (iceView) iceView->Play(last ? settings.IceDestroyDuration : settings.IceUpdateDuration, std::move(onComplete));
    else onComplete();
}

void Ice::OnChangePowerComplete() {
    activity.TryStop(Field);
    DrawPower(Power);
    if (iceView) iceView->SetScale(1);
}

void Ice::StartTeleport(int depth) {
    iceView->SetDepth(depth);
    // The shadow stays two below the ice: a depth of 50 puts it at 48.
    iceView->SetShadowDepth(depth - 2);
    iceView->SetMasked(true);
}

void Ice::StopTeleport() {
    iceView->SetDepth(ViewDepth::Blocks);
    iceView->SetShadowDepth(ViewDepth::IceShadows);
    iceView->SetMasked(false);
}

void Ice::Clear() {
    activity.TryStop(Field);
    iceView = nullptr;
    Item::Clear();
}

}  // namespace Games
