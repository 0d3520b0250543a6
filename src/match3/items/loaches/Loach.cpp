/*
 * Spreads a loach into neighbouring cells that were hit recently and plays the new one's
 * appearance. FieldLoaches calls TryGrow on each loach; a free target gets a new loach at once,
 * and one under a growth lock is tried again later. Each new loach takes a slightly larger time
 * offset and a higher GrowStep from its source, so a wave is worked out in one go but shown step
 * by step. A field activity is held from AppearFrom until the loach has appeared or is cleared.
 */
#include "match3/items/loaches/Loach.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/loaches/LoachView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Loach> loach(ItemType::Loach, {.Task = TaskType::CreateLoaches, .Views = {ViewType::M3LoachView}});

constexpr float RepeatDelay = .1f, WaveOffset = .07f;

M3View* Loach::CreateView() { return loachView = M3View::Create<LoachView>(ViewType::M3LoachView); }

void Loach::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    Redraw();
    loachView->PlayNeutralAnim();
}

void Loach::Redraw() {
    if (!loachView || !Cell) return;
    // It joins loaches whose cells have the same lift group as its own, and none while its own
    // cell is on a snake.
    loachView->Redraw(CalcNeighbors(
        [this](const Item* other) { return other->Cell->LiftGroup() == Cell->LiftGroup() && !Cell->LiftSnake(); }));
    // Above the lift that carries it.
    loachView->SetDepth(Cell->Items.Has(ItemType::Lift) ? ViewDepth::Lifts + 1 : ViewDepth::Loach);
}

// ---- Growing

void Loach::TryGrow() {
    if (!Cell) return;  // it rides a lift
    if (Field->Loaches->IsRecentlyHit(Cell, timerOffset))
        for (Games::Cell* neighbor : Cell->GetNeighborsShuffled())
            if (neighbor) TryGrowTo(neighbor);
    // The offset serves one round. After that the loach needs a fresh hit like any other.
    timerOffset = 0;
}

void Loach::TryGrowTo(Games::Cell* cell) {
    if (!Field->Loaches->IsRecentlyHit(cell, timerOffset) || !cell->Cans().CreateLoach() || cell->Items.Has(Type))
        return;
    if (HasAny(cell->HardLocks, CellHardLocks::GrowLoach)) TryGrowLater(cell);
    else GrowTo(cell);
}

void Loach::TryGrowLater(Games::Cell* cell) {
    laterGrowTween.Reset();
    // TryGrow sets timerOffset back to 0, so the wait carries its own copy. Adding the .1 seconds
    // waited keeps the target as recent as it was at the first try.
    laterGrowTween->DoAfter(RepeatDelay, [this, cell, offset = timerOffset + RepeatDelay] {
        timerOffset = offset;
        TryGrowTo(cell);
        // Marks its own cell as hit again and starts a new round, so the wave can go on from here.
        if (Cell) Field->Loaches->Hit(Cell->Col, Cell->Row);
    });
}

Loach* Loach::GrowTo(Games::Cell* cell) {
    auto* grown = Field->Items->Create<Loach>(Type);
    grown->AddToCell(cell);
    // Without a scene the loach is settled at once: no view, no activity, and GrowStep stays 0.
    if (Field->View->SceneObject) {
        grown->Draw(Field->View->SceneObject, cell->Pos);
        grown->AppearFrom(this);
    }
    // Along a chain that starts at 0 the offsets are .07, .14, .21, which gives later steps a
    // little more time.
    grown->timerOffset = timerOffset + WaveOffset;
    if (Task* task = Field->Tasks->Find(TaskType::CreateLoaches)) task->DecCount();
    Field->SetDirtyLoach();
    return grown;
}

void Loach::AppearFrom(const Loach* source) {
    activity.TryStart(Field);
    GrowStep = source->GrowStep + 1;
    const Games::Cell* from = source->Cell;
    // The side where the new loach lies as seen from its source. Within one row the columns decide
    // instead.
    Direction side = Cell->Row < from->Row ? Direction::Top : Direction::Bottom;
    if (Cell->Row == from->Row) side = Cell->Col < from->Col ? Direction::Left : Direction::Right;
    loachView->PrepareGrowEffect(side);
    if (GrowStep < 2) return Appear();
    growTween.Reset({this, &Loach::Appear});
    // Step 1 appears at once. With a grow duration of .4, step 2 waits .2 and step 3 waits .4, so
    // each starts halfway through the one before.
    growTween->Wait(Field->Settings.LoachGrowDuration * .5f * float(GrowStep - 1));
}

void Loach::Appear() {
    growTween.Kill();
    Game::Sounds->Play("m3_loach_grow_sound");
    loachView->PlayGrowEffect(Field->Settings.LoachGrowDuration, {this, &Loach::OnAppeared});
}

void Loach::OnAppeared() {
    // Now settled, it goes ahead of loaches still appearing in the next round.
    GrowStep = 0;
    activity.TryStop(Field);
}

void Loach::Clear() {
    activity.TryStop(Field);
    growTween.Kill();
    laterGrowTween.Kill();
    GrowStep = 0;
    timerOffset = 0;
    loachView = nullptr;
    Item::Clear();
}

}  // namespace Games
