/*
 * Runs an item of two cells that loses power with each chip or hit and, once fed, strikes whatever
 * lies in its line. HitLogic lowers Power at once, while HitVisual lowers shownPower, for chips
 * not before they arrive; the run waits for shownPower to reach zero. Destroy then puts the
 * strikes, the leaving of its cells and the end of the run on one tween.
 */
#include "match3/items/caterpillar/Caterpillar.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldJson.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/caterpillar/CaterpillarView.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/sand/Sand.h"
#include "match3/items/simplechips/SimpleChip.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Caterpillar> caterpillar(ItemType::Caterpillar,
    {.Size = {1, 2},
        .Task = TaskType::DestroyItemsX4,
        .Views = {ViewType::M3CaterpillarView},
        .Particles = {{"m3_caterpillar_flash_cyan", 3}, {"m3_caterpillar_flash_orange", 3}}});

// ---- Its shape

ItemSize Caterpillar::Step() const {
    // Rows count downwards, so Up is -1. The default covers Down and any odd value, so a step is
    // never zero and the walk in HitCells always moves on.
    switch (Direction) {
        case ItemDirection::Right:
            return {1, 0};
        case ItemDirection::Left:
            return {-1, 0};
        case ItemDirection::Up:
            return {0, -1};
        default:
            return {0, 1};
    }
}

void Caterpillar::UpdateSize() {
    if (Direction < ItemDirection::Right || Direction >= ItemDirection::None)
        Engine::Log::Error("Smth went wrong with DragonDirection");
    // A wrong direction is logged and then treated like Down, which gives 1 by 2 cells.
    Size = Step().x ? ItemSize{2, 1} : ItemSize{1, 2};
}

void Caterpillar::Read(const ItemJson& json) {
    ItemX4::Read(json);
    Direction = ItemDirection(json.Int1);
    Order = json.Int2;
    // Needs the direction that was just read, as the size follows from it.
    UpdateSize();
}

bool Caterpillar::CreateJson(ItemJson& json) const {
    if (!ItemX4::CreateJson(json)) return false;
    json.Int1 = int(Direction);
    json.Int2 = Order;
    return true;
}

void Caterpillar::CreateParts(Games::Cell*) {
    auto* tail = Field->Items->Create<Caterpillar>(Type);
    tail->Parent = this;
    // The tail lies one step behind the head: facing Down, with a step of {0, 1}, it gets {0, -1},
    // the cell above.
    tail->RelativePosition = {-Step().x, -Step().y};
    tail->SetPower(Power);
    Children.push_back(tail);
}

void Caterpillar::SetColor(int color) {
    ItemX4::SetColor(color);
    // The colour may be set before there is a view; CreateView passes it on then.
    if (caterpillarView) caterpillarView->SetColor(color);
}
void Caterpillar::SetPower(int power) {
    ItemX4::SetPower(power);
    if (caterpillarView) caterpillarView->SetPower(power);
}

M3View* Caterpillar::CreateView() {
    caterpillarView = M3View::Create<CaterpillarView>(ViewType::M3CaterpillarView);
    caterpillarView->Field = Field;
    caterpillarView->SetColor(Color);
    return caterpillarView;
}

void Caterpillar::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    // Both counts start out equal here and part while chips are on their way.
    shownPower = Power;
    caterpillarView->SetPower(Power);
    caterpillarView->SetDirection(Direction);
}

void Caterpillar::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (caterpillarView) caterpillarView->PlayTapEffect();
}

// ---- Eating

/// Its food is worth a spinner.
void Caterpillar::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) { AddFoodTarget(targets); }

bool Caterpillar::TryCollect(Item* chip) {
    HitLogic();
    const FieldSettings& s = Field->Settings;
    // A tween in progress is kept, since it may still hold the arrivals of earlier chips.
    if (!tween) tween.Reset();
    // The same flight time as the chip's own: with a duration of .5 and a delay of .1, index 2
    // arrives after .7.
    tween->DoAfter(s.ChipCollectDuration + s.ChipCollectDelay * float(static_cast<SimpleChip*>(chip)->IndexInMatch),
        {this, &Caterpillar::HitVisual});
    return true;
}

void Caterpillar::HitHead(const Hitting&, MultiCellItem*) {
    // Once fed it takes no more hits, be it waiting for its last chips or already running.
    if (!Power) return;
    HitLogic();
    HitVisual();
}

void Caterpillar::HitLogic() {
    DecPower(1);
    // The field is kept busy from the moment it is fed, not from the start of the run; Clear ends
    // this.
    if (!Power) activity.TryStart(Field);
}

void Caterpillar::HitVisual() {
    shownPower--;
    Game::Sounds->Play("m3_caterpillar_eat_sound");
    if (caterpillarView) {
        caterpillarView->SetPower(shownPower);
        caterpillarView->PlayHit();
    }
    // With a Power of 2 and two chips in the air Power is 0 at once, but shownPower goes to 1 and
    // then 0, so the run begins with the second arrival.
    if (!shownPower) Destroy();
}

// ---- The run

void Caterpillar::Destroy() {
    const FieldSettings& settings = Field->Settings;
    LockFalling(settings.ChipDestroyDuration);
    if (Task* task = Field->Tasks->FindDestroyItems(Type)) task->DecCount();
    // Renewed before HitCells, which adds its strikes to this tween.
    tween.Reset();
    HitCells();
    tween->DoAfter(settings.ChipDestroyDuration, {this, &Caterpillar::LeaveCells});
    // The view covers Field::Cols cells in this time, one for each LightFlyCellDuration, and so
    // keeps pace with the strikes.
    const float run = settings.LightFlyCellDuration * Field::Cols;
    // The sign of y is turned, because rows grow downwards and the view's y upwards.
    if (caterpillarView) caterpillarView->StartMove(Engine::Vec2(float(Step().x), float(-Step().y)), run);
    // The small extra puts the end after LeaveCells even when both times are equal; OnRunComplete
    // needs the cells that LeaveCells gathers.
    tween->DoAfter(std::max(run, settings.ChipDestroyDuration) + .01f, {this, &Caterpillar::OnRunComplete});
}

void Caterpillar::HitCells() {
    const FieldSettings& settings = Field->Settings;
    const ItemSize step = Step();
    strike = Hitting::Create(HittingType::ByCaterpillar, 0, CellHitting);
    int col = CellHitting->Col - step.x, row = CellHitting->Row - step.y;
    const int startCol = col, startRow = row;
    // Begins at the tail and ends where Find has no cell. The distance runs 1, 0, -1, -2, so the
    // head's cell is struck first, then the tail's together with the first one ahead.
    for (int distance = 1; Games::Cell* cell = Field->Cells->Find(col, row); col += step.x, row += step.y, distance--)
        tween->DoAfter(settings.LightFlyCellDuration * float(std::abs(distance)), [this, cell] { Strike(cell); });
    // After the loop col and row stand one step past the last cell. To the left or up they are
    // lower than the start, hence min and max.
    if (step.x ? settings.CaterpillarBlockFallingH : settings.CaterpillarBlockFallingV)
        lineLocker.TryStart(
            Field, std::min(startCol, col), std::min(startRow, row), std::max(startCol, col), std::max(startRow, row));
}

/// Everything in the cell goes, whatever it stands.
void Caterpillar::Strike(Games::Cell* cell) {
    // In a locked cell just sand and a loach are reached; the items' own queue is passed over.
    if (cell->Locked()) {
        if (Sand* sand = cell->Items.Sand()) sand->HitByCaterpillar(strike);
        return cell->HitLoach();
    }
    for (ItemType type : cell->Items.GetHitQueueTypesIndexes()) {
        Item* item = cell->Items.Get(type);
        // The line begins on its own two cells, so it has to leave itself out.
        if (!item || item->GetHead() == this) continue;
        if (auto* special = dynamic_cast<IHittableByCaterpillar*>(item)) {
            special->HitByCaterpillar(strike);
            continue;
        }
        if (!ItemsSettings::Cans(type).HitSelf()) continue;
        const Engine::Life<Item> head(item->GetHead());
        // The number of blows is fixed beforehand: a Power of 3 means three, and 0 still means
        // one. Any blow may end the item or take it off its cell, which stops the loop early.
        for (int left = std::max(1, head->Power); left > 0 && head && head->Cell; left--) {
            Games::Cell* place = head->CellHitting;
            // Each blow is one of its own, or an item that loses one part to a blast would keep the others.
            place->SetHitting(Hitting::Create(HittingType::ByCaterpillar, 0, strike.From));
            // A cell that already has this lock is not locked a second time.
            if (!HasAny(place->Locks, CellLocks::Hitting)) place->Lock(CellLocks::Hitting);
            head->Hit();
            place->HitCancelled = false;
        }
    }
    if (Item* key = cell->Items.Get(ItemType::Key)) key->Hit();  // no hit reaches it by itself
    Field->Loaches->Hit(cell->Col, cell->Row);
}

void Caterpillar::LeaveCells() {
    usedCells.clear();
    // Gathered before the removal, while it still stands on them, and kept for
    // OnKillAfterHitComplete.
    GetUsedCells(usedCells);
    RemoveFromCellAll();
    // A bonus that lay under it may still fire, and lets go of its cell by itself.
    for (Games::Cell* cell : usedCells) cell->Locked() ? cell->RefreshCans() : cell->Refresh();
}

void Caterpillar::OnRunComplete() {
    OnKillAfterHitComplete();
    KillAfterHitWithoutRefresh();
}

void Caterpillar::OnKillAfterHitComplete() {
    // The exchange empties the list, so a second call reports nothing.
    if (auto cells = std::exchange(usedCells, {}); !cells.empty()) OnCollectorKillComplete(this, cells);
}

void Caterpillar::Clear() {
    activity.TryStop(Field);
    lineLocker.TryStop(Field);
    tween.Kill();
    shownPower = 0;
    caterpillarView = nullptr;
    ItemX4::Clear();
}

}  // namespace Games
