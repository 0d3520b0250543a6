/*
 * Runs a chip that loses one power per hit and leaves its cell with the last. Hit plays the clip
 * of the power it had; while some is left, OnCracked then unlocks taps and the field, and at zero
 * Break empties the cell at once while the clip runs on towards Kill. The endings hang on clip
 * callbacks, so PlayClip has to call them even without a view.
 */
#include "match3/items/coconuts/Coconut.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/SwfView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Coconut> coconut(
    ItemType::Coconut, {.Views = {ViewType::M3CoconutView}, .Particles = {{"m3_coconut_effect_1", 10}}});

M3View* Coconut::CreateView() { return coconutView = M3View::Create<SwfView>(ViewType::M3CoconutView); }

void Coconut::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    Redraw();
}

void Coconut::Redraw() {
    if (coconutView) coconutView->SetAnim(ShortName("m3_coconut_%d_tap", Power));
}

void Coconut::PlayTapEffect() {
    if (coconutView && !TapEffectLocked) coconutView->Play(Field->Settings.CoconutTapDuration);
}

void Coconut::PlayClip(int power, Engine::Call<void()> onComplete) {
    if (!coconutView) return onComplete();
    coconutView->PlayAnim<std::string_view>(
        ShortName("m3_coconut_%d", power), Field->Settings.CoconutUpdateDuration, std::move(onComplete));
}

void Coconut::Hit() {
    // A hit from 3 to 2 plays m3_coconut_3, and Redraw then sets m3_coconut_2_tap.
    const int before = Power;
    DecPower(1);
    Game::Sounds->Play("m3_box_destroy_sound");
    if (View) Field->View->PlayParticles("m3_coconut_effect_1", View->PosGlobal());
    activity.TryStart(Field);
    TapEffectLocked = true;
    if (Power > 0) {
        CellHitting->CancelHit();
        PlayClip(before, {this, &Coconut::OnCracked});
    } else {
        Break();
        PlayClip(before, {static_cast<Item*>(this), &Item::Kill});
    }
}

void Coconut::OnCracked() {
    TapEffectLocked = false;
    activity.TryStop(Field);
    Redraw();
}

void Coconut::Break() {
    // Uses Cell, so it comes before RemoveFromCell; after that the code goes through CellHitting.
    fallerCellLocker.TryStart(Field, Cell);
    TrackCollect();
    lockTimer.Reset();
    // The cell opens for falling on this timer, apart from the clip's end.
    lockTimer->DoAfter(Field->Settings.CoconutLockFallerDuration, [this] {
        fallerCellLocker.TryStop(Field);
        activity.TryStop(Field);
    });
    // Looked up while the coconut is still in its cell, counted down once it has left.
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    HitItemsInCell();
    RemoveFromCell();
    CellHitting->CancelHit();
    if (task) task->DecCount();
}

void Coconut::Clear() {
    // The timer must not act on whatever this object is next.
    lockTimer.Kill();
    fallerCellLocker.TryStop(Field);
    activity.TryStop(Field);
    coconutView = nullptr;
    Chip::Clear();
}

}  // namespace Games
