/*
 * Keeps one bed of a butterfly chain: it stores the group and the order, puts a butterfly on the
 * bed and finds the beds to join in the drawing. Redraw remembers the joined edges and skips the
 * view when they are unchanged. DisappearAndDie locks falling, fades the view and kills the item
 * by timer; Clear ends all of that, even halfway.
 */
#include "match3/items/butterflies/ButterflyGround.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/butterflies/ButterflyGroundView.h"

namespace Games {

static ItemKind<ButterflyGround> butterflyGround(ItemType::ButterflyGround,
    {.Task = TaskType::DestroyButterflies,
        .Views = {ViewType::M3ButterflyGroundView},
        .Particles = {{"m3_butterfly_fly_particles", 3}, {"m3_butterfly_ground_hit_particles", 3}}});

void ButterflyGround::Read(const ItemJson& json) {
    Item::Read(json);
    Group = json.Int1;
    GroupOrder = json.Int2;
    SetPower(1);
}

bool ButterflyGround::CreateJson(ItemJson& json) const {
    if (!Item::CreateJson(json)) return false;
    // The slots must match those in Read, or a saved chain would come back with group and order
    // mixed up.
    json.Int1 = Group;
    json.Int2 = GroupOrder;
    return true;
}

void ButterflyGround::CreateParts(Games::Cell* cell) {
    Item::CreateParts(cell);
    // A cell that already holds a butterfly gets no second one.
    if (cell->Items.Has(ItemType::Butterfly)) return;
    Item* butterfly = Field->Items->Create(ItemType::Butterfly);
    butterfly->SetPower(1);
    butterfly->AddToCell(cell);
}

M3View* ButterflyGround::CreateView() {
    return groundView = M3View::Create<ButterflyGroundView>(ViewType::M3ButterflyGroundView);
}

void ButterflyGround::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    // A fresh view shows nothing yet, so the remembered neighbours must not stop its first redraw.
    isDrawn = false;
    Redraw();
}

bool ButterflyGround::Joins(const Item* other, int apart) const {
    const auto* ground = static_cast<const ButterflyGround*>(other);
    // Lying side by side is not enough. Order 3 joins 2 and 4 at one apart, and 1 and 5 at two
    // apart, only within its group and with equal LiftGroup values. The cast above is unchecked,
    // so other must be a ground.
    return ground->Group == Group && std::abs(ground->GroupOrder - GroupOrder) == apart && ground->Cell &&
        ground->Cell->LiftGroup() == Cell->LiftGroup() && !Cell->LiftSnake();
}

void ButterflyGround::Redraw() {
    if (!groundView || !Cell) return;
    const DirectionNeighbors old =
        std::exchange(neighbors, CalcNeighbors([this](const Item* other) { return Joins(other, 1); }));
    if (std::exchange(isDrawn, true) && old == neighbors) return;
    // Corners look two apart because a turn has one bed between its ends: 3 and 5 meet at a corner
    // through 4.
    groundView->Redraw(neighbors, CalcCorners([this](const Item* other) { return Joins(other, 2); }));
}

void ButterflyGround::PlayTapEffect() {
    if (groundView) groundView->PlayTap();
}

bool ButterflyGround::HasButterfly() const { return Cell && Cell->Items.Has(ItemType::Butterfly); }

void ButterflyGround::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) {
    // A bed whose butterfly has left offers spinners no target.
    if (HasButterfly()) Item::GetSpinnerTarget(targets);
}

void ButterflyGround::DisappearAndDie() {
    const float duration = Field->Settings.ButterflyGroundDestroyDuration;
    destroyActivity.TryStart(Field);
    fallingLocker.Start(Cell);
    Game::Sounds->Play("click_sound");
    if (groundView) {
        Field->View->PlayParticles("m3_butterfly_ground_hit_particles", groundView->HitPlace());
        // The fade lasts as long as the timer below, so the bed is fully faded when it dies.
        groundView->PlayDestroy(duration);
    }
    destroyTimer.Reset([this] {
        // The cell is kept because the item is gone from it after Kill, and it must be refreshed
        // without the bed.
        Games::Cell* left = Cell;
        TrackCollect();
        Kill();
        left->Refresh();
    });
    destroyTimer->Wait(duration);
}

void ButterflyGround::Clear() {
    destroyActivity.TryStop(Field);
    fallingLocker.Stop();
    destroyTimer.Kill();
    groundView = nullptr;
    isDrawn = false;
    neighbors = DirectionNeighbors::None;
    Item::Clear();
}

}  // namespace Games
