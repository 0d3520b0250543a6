/*
 * Moves a candy through its life: it flies out of a generator onto a cell, falls like other chips,
 * and is taken once it rests on a receiver. Coming to rest and the static Collect both lead to
 * TryCollect, and Take then either flies it to the goal or shrinks it on the spot. Both ways end
 * in Kill.
 */
#include "match3/items/candies/Candy.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/candies/Receiver.h"
#include "match3/items/simplechips/SimpleChip.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Candy> candy(ItemType::Candy, {.Task = TaskType::DestroyCandies, .Views = {ViewType::M3CandyView}});

M3View* Candy::CreateView() { return M3View::Create<SpriteView>(ViewType::M3CandyView); }

void Candy::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    // The one unit that Take spends again.
    SetPower(1);
}

void Candy::Hit() { CellHitting->CancelHit(); }

// ---- At the receiver

void Candy::Collect(Games::Field* field) {
    // A copy is walked, because taking a candy can change the list of items during the loop.
    for (Candy* one : field->Items->Find<Candy>(ItemType::Candy).Copy()) one->TryCollect();
}

void Candy::CompleteMoving() {
    Chip::CompleteMoving();
    TryCollect();
}

void Candy::TryCollect() {
    // The candy must itself be what a hit on the cell would meet, so one that is covered by
    // another item waits.
    if (Cell && !Cell->Locked() && Cell->HittingItemType == ItemType::Candy && Cell->Items.Has(ItemType::Receiver))
        Take();
}

void Candy::Take() {
    DecPower(1);
    task = Field->Tasks->FindEnabledToCollect(this);
    activity.TryStart(Field);
    TrackCollect();
    // Kept because the candy leaves its cell below, while the refresh and the receiver still need
    // it.
    Games::Cell* left = Cell;
    HitItemsInCell();
    RemoveFromCell();
    left->Refresh();
    Game::Sounds->Play("m3_candy_destroy_sound");
    if (!View) return Kill();
    static_cast<Receiver*>(left->Items.Get(ItemType::Receiver))->PlayCatch();
    if (task) {
        // The id belongs to the running collecting effect, which OnFlyComplete or Clear has to
        // stop.
        taskId = task->DecCountWithEffect();
        FlyToTask(tween, task.Get(), {this, &Candy::OnFlyComplete});
        return;
    }
    Deformation->StopIfActive();
    tween.Reset({static_cast<Item*>(this), &Item::Kill});
    tween->Scale(View->SceneTransform, 0.f, Field->Settings.ChipDestroyDuration).SetEase(EaseType::BackIn);
}

/// The faster it fell, the deeper it dips.
void Candy::FlyToTask(OwnTween& flying, Task* to, Engine::Call<void()> onComplete) {
    const FieldSettings& s = Field->Settings;
    Deformation->ReturnScaleIfActive();
    View->SetDepth(ViewDepth::Panels);
    View->SetLayer(Engine::SortingLayer::M3Panels);
    const Engine::Vec3 from = View->PosGlobal();
    // The middle point of the curve lies 5 to 7 cells below the start: 5 at SpeedMin or slower, 6
    // halfway between the limits, 7 at SpeedMax or faster.
    const float dip = 2 * Engine::Clamp01((Speed - s.SpeedMin) / (s.SpeedMax - s.SpeedMin)) + 5;
    flying.Reset(std::move(onComplete));
    flying->MoveBezierGlobal(View->SceneTransform, from, from - Engine::Vec3(0, dip * Cell::Size, 0),
        to->GetGlobalPos(), s.ChipCollectDuration);
    flying->Rotate(View->SceneTransform, 270, s.ChipCollectDuration).SetEase(EaseType::QuadOut);
}

void Candy::OnFlyComplete() {
    // The id is zeroed as it is read, so a later Clear can't stop the same effect again.
    if (int id = std::exchange(taskId, 0); id && task) task->StopCollectingEffect(id);
    Kill();
}

// ---- Out of a generator

void Candy::CreateByGenerator(Engine::Vec3 from, Games::Cell* cell) {
    Draw(Field->View->SceneObject, from);
    View->SetDepth(ViewDepth::Particles);
    // The old chip hands over its path and leaves the cell before the candy enters it, but lives
    // on in replaced, since the flight shrinks its view until the landing.
    if (Chip* old = cell->Chip) {
        replaced = old;
        SwapPaths(old);
        old->RemoveItemsFromCell();
        old->RemoveFromCell();
    }
    AddToCell(cell);
    flight.Start(View->SceneTransform, Field->Settings.CandyMoveEffectData, from.XY(), cell->Pos.XY(), replaced.Get(),
        {this, &Candy::OnLanded});
}

void Candy::OnLanded() {
    if (Item* old = std::exchange(replaced, {}).Get()) {
        if (auto* simple = dynamic_cast<SimpleChip*>(old)) simple->DestroyByBonusChipCreate();
        else old->Kill();
    }
    View->SetDepth(ViewDepth::Chips);
    if (Cell) View->SetPosition(Cell->Pos);
    // Ends the lock that the generator put on the cell when it chose it.
    if (Cell) Cell->UnlockSoft(CellLocks::Creating);
}

void Candy::Clear() {
    activity.TryStop(Field);
    // Stopping the flight drops its callback, so OnLanded won't run and the replaced chip has to
    // be killed here.
    flight.Stop();
    if (Item* old = std::exchange(replaced, {}).Get()) old->Kill();
    tween.Kill();
    if (int id = std::exchange(taskId, 0); id && task) task->StopCollectingEffect(id);
    task = {};
    Chip::Clear();
}

}  // namespace Games
