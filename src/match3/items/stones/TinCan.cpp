/*
 * Runs a chip that loses one power per hit and shows a different picture for each power left. A
 * hit plays the animation of the old power, and its callback then either redraws the chip for the
 * new power or kills it. The field activity lasts from the hit until that callback or Clear.
 */
#include "match3/items/stones/TinCan.h"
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

static ItemKind<TinCan> tinCan(ItemType::TinCan,
    {.Views = {ViewType::M3TinCanView}, .Particles = {{"m3_tin_can_effect_1", 10}, {"m3_tin_can_effect_2", 10}}});

M3View* TinCan::CreateView() { return tinCanView = M3View::Create<SwfView>(ViewType::M3TinCanView); }

void TinCan::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    Redraw();
}

// Also lets taps work again, as Hit blocks them so that a tap can't replace the hit animation.
void TinCan::Redraw() {
    TapEffectLocked = false;
    if (tinCanView) tinCanView->SetAnim(ShortName("m3_tin_can_%d_tap", Power));
}

void TinCan::PlayTapEffect() {
    if (tinCanView && !TapEffectLocked) tinCanView->Play(Field->Settings.CoconutTapDuration);
}

void TinCan::Hit() {
    TapEffectLocked = true;
    // Effects and animation are named by the power before the hit: from 2 to 1 it plays
    // m3_tin_can_2, and only then does Redraw show m3_tin_can_1_tap.
    const int before = Power;
    if (View) Field->View->PlayParticles(ShortName("m3_tin_can_effect_%d", before), View->PosGlobal());
    DecPower(1);
    Game::Sounds->Play("m3_lump_ring_hit_sound");
    activity.TryStart(Field);
    Engine::Call<void()> onComplete(this, &TinCan::RedrawAfterHit);
    if (Power > 0) {
        CellHitting->CancelHit();
    } else {
        // The task is looked up while the chip is still in its cell, and counted down only after
        // the removal.
        Task* task = Field->Tasks->FindEnabledToCollect(this);
        fallerCellLocker.TryStart(Field, Cell);
        TrackCollect();
        HitItemsInCell();
        RemoveFromCell();
        CellHitting->CancelHit();
        if (task) task->DecCount();
        // Kill takes the place of RedrawAfterHit, so after the last hit it is Clear that stops the
        // activity.
        onComplete = {static_cast<Item*>(this), &Item::Kill};
    }
    if (tinCanView) tinCanView->PlayAnim<std::string_view>(ShortName("m3_tin_can_%d", before), std::move(onComplete));
    else onComplete();
}

void TinCan::RedrawAfterHit() {
    activity.TryStop(Field);
    Redraw();
}

void TinCan::Clear() {
    tinCanView = nullptr;
    activity.TryStop(Field);
    fallerCellLocker.TryStop(Field);
    Chip::Clear();
}

}  // namespace Games
