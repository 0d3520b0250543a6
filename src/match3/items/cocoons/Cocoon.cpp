/*
 * Adds a cocoon's clips, sounds and growth to the chip cover. Create puts a new one in a cell,
 * draws it on the chip's view and scales it up, with the field busy until CreateComplete. A hit
 * first calls off the growth pending in FieldCocoons, then runs the cover's hit, which comes back
 * to PlayBurst.
 */
#include "match3/items/cocoons/Cocoon.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Cell.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/cocoons/FieldCocoons.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Cocoon> cocoon(
    ItemType::Cocoon, {.Views = {ViewType::M3CocoonView}, .Particles = {{"m3_cocoon_destroy_particles", 10}}});

M3View* Cocoon::CreateView() { return M3View::Create<SwfView>(ViewType::M3CocoonView); }

void Cocoon::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    ChipCover::Draw(parent, position);
    Swf()->SetAnim("cocoon_destroy");
}

void Cocoon::PlayTapEffect() {
    // The growth and the burst have clips of their own.
    if (View && !activity.Active()) Swf()->PlayAnim("cocoon_click");
}

void Cocoon::Hit() {
    Field->Cocoons->OnCocoonHit();
    ChipCover::Hit();
}

void Cocoon::PlayBurst(Engine::Call<void()> onComplete) {
    Game::Sounds->Play("m3_coccoon_destroy_sound");
    Field->View->PlayParticles("m3_cocoon_destroy_particles", View->PosGlobal());
    Swf()->PlayAnim("cocoon_destroy", Field->Settings.ChipDestroyDuration, std::move(onComplete));
}

void Cocoon::Create(Games::Cell* cell) {
    // A grown cocoon is one more to collect, so an enabled task has to ask for one more.
    if (Task* task = Field->Tasks->FindEnabledToCollect(this)) task->IncCount();
    AddToCell(cell);
    cell->Refresh();
    if (!cell->Chip->View) return;
    const float duration = Field->Settings.CocoonCreateDuration;
    // Parented to the chip's view at zero offset, so it moves with the chip.
    Draw(cell->Chip->View->SceneObject, {});
    // Starts from nothing; BackOut carries it slightly past full size before it settles at 1.
    View->SetScale(0);
    activity.TryStart(Field);
    tween.Reset({this, &Cocoon::CreateComplete});
    tween->Scale(View->SceneTransform, 1.f, duration).SetEase(EaseType::BackOut);
    Game::Sounds->Play("m3_coccoon_create_sound");
    Swf()->PlayAnim("cocoon_appear", duration);
}

void Cocoon::CreateComplete() {
    activity.TryStop(Field);
    KillTween();
}

}  // namespace Games
