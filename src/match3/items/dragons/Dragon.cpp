/*
 * Runs an item made of a head and a line of body cells, which gets shorter from the far end. Power
 * is its length in cells, and with the direction it gives the size and the places of the parts.
 * HitHead and HitByCaterpillar let one hitting count once, then HandleHit takes a segment or, at
 * zero power, the head. A tween keeps the field busy until the lost cell may be refilled or the
 * destruction is over.
 */
#include "match3/items/dragons/Dragon.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/dragons/DragonView.h"
#include "match3/items/sand/Sand.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Dragon> stoneDragon(ItemType::StoneDragon,
    {.Task = TaskType::DestroyItemsX4,
        .Views = {ViewType::M3StoneDragonView},
        .Particles = {{"m3_stone_dragon_destroy_particles", 3}, {"m3_stone_dragon_hit_particles", 3}}});
static ItemKind<Dragon> metalDragon(ItemType::MetalDragon,
    {.Task = TaskType::DestroyItemsX4,
        .Views = {ViewType::M3MetalDragonView},
        .Particles = {{"m3_metal_dragon_destroy_particles", 3}, {"m3_metal_dragon_hit_particles", 3}}});

void Dragon::Read(const ItemJson& json) {
    ItemX4::Read(json);
    Direction = ItemDirection(json.Int1);
    UpdateSize();
}

// Power 3 to the right gives 3 by 1, and down gives 1 by 3. Needs both Power and Direction set.
void Dragon::UpdateSize() {
    switch (Direction) {
        case ItemDirection::Right:
        case ItemDirection::Left:
            Size = {Power, 1};
            break;
        case ItemDirection::Down:
        case ItemDirection::Up:
            Size = {1, Power};
            break;
        default:
            Engine::Log::Error("Smth went wrong with DragonDirection");
            Size = {1, 1};
    }
}

bool Dragon::CreateJson(ItemJson& json) const {
    if (!ItemX4::CreateJson(json)) return false;
    json.Int1 = int(Direction);
    return true;
}

void Dragon::CreateParts(Games::Cell* headCell) {
    ItemX4::CreateParts(headCell);
    for (MultiCellItem* part : Children) {
        part->SetPower(Power);
        // The size has no sign, so parts lie right or down at first; for Left an x of 2 becomes
        // -2.
        if (Direction == ItemDirection::Left) part->RelativePosition.x *= -1;
        if (Direction == ItemDirection::Up) part->RelativePosition.y *= -1;
    }
}

M3View* Dragon::CreateView() {
    const bool stone = Type == ItemType::StoneDragon;
    dragonView = M3View::Create<DragonView>(stone ? ViewType::M3StoneDragonView : ViewType::M3MetalDragonView);
    dragonView->Field = Field;
    return dragonView;
}

void Dragon::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    // The head takes one cell itself: power 4 shows smoke of 3.
    dragonView->SetSmokeLength(Power - 1);
    dragonView->SetDirection(Direction);
}

void Dragon::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (dragonView) dragonView->PlayTapEffect();
}

void Dragon::HitHead(const Hitting& hitting, MultiCellItem*) {
    // A blast that covers several of its cells arrives more than once, but costs one power.
    if (Power <= 0 || IsSavedHitting(hitting)) return;
    SaveHitting(hitting);
    HandleHit(hitting.Id);
}

void Dragon::HitByCaterpillar(const Hitting& hitting) {
    auto* head = static_cast<Dragon*>(GetHead());
    if (head->Power <= 0 || head->IsSavedHitting(hitting)) return;
    CellHitting->SetHitting(hitting);
    // A horizontal dragon in row 3 hit from another column of row 3 is hit along its body and
    // loses everything; a vertical one there is crossed and loses one power.
    const bool alongRow =
        hitting.From && hitting.From->Row == CellHitting->Row && hitting.From->Col != CellHitting->Col;
    if (alongRow != head->Horizontal()) return head->HitHead(hitting, this);
    // Along the body it takes the whole.
    head->SaveHitting(hitting);
    while (head->Power > 0) head->HandleHit(hitting.Id);
}

void Dragon::HandleHit(std::int64_t hittingId) {
    DecPower(1);
    Game::Sounds->Play(Power > 0 ? "m3_lump_ring_hit_sound" : "m3_lump_crash_sound");
    // A faulty level may name a longer body than there is.
    if (Children.empty()) SetPower(0);
    // Power above zero here means Children isn't empty, which LoseLastSegment relies on.
    if (Power > 0) LoseLastSegment();
    else LoseHead(hittingId);
}

void Dragon::LoseLastSegment() {
    const float lockDuration = Field->Settings.DragonFallLockDuration;
    MultiCellItem* last = Children.back();
    // Taken before the part is killed, as the lock and the refresh still need the cell.
    Games::Cell* cell = last->CellHitting;
    if (Sand* sand = cell->Items.Sand()) sand->SendHittingIds(HittingIds);
    UpdateSize();
    // The qualified call is not virtual: it runs the plain item's Kill for this part, past any
    // override.
    last->Item::Kill();
    lostCells.Start(cell, lockDuration);
    // Busy until chips may fall there: a still board would decide on the next move, or on a loss, with a gap in it.
    activity.TryStart(Field);
    // Each lost segment restarts the wait: with a lock of 0.3, a second hit after 0.1 keeps the
    // field busy until 0.4.
    tween.Reset();
    tween->DoAfter(lockDuration, [this] { activity.TryStop(Field); });
    cell->Refresh();
    if (dragonView) dragonView->PlayHitEffect(Power - 1);
}

void Dragon::LoseHead(std::int64_t hittingId) {
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    activity.TryStart(Field);
    // The cells are locked while the dragon still holds them; RemoveFromCellAll follows.
    CellsLockHittingById(hittingId);
    LockCells(CellLocks::Hitting | CellLocks::Creating);
    LockFalling();
    TrackCollect();
    RemoveFromCellAll();
    CellsCancelHitting();
    if (task) task->DecCount();
    if (!dragonView) return KillAfterHit();
    dragonView->PlayDestroyEffect();
    // Reset also drops the timer of an earlier lost segment, which would otherwise free the field
    // during the destruction.
    tween.Reset([this] { KillAfterHit(); });
    tween->Wait(Field->Settings.DragonDestroyDuration);
}

void Dragon::Clear() {
    activity.TryStop(Field);
    lostCells.Stop();
    tween.Kill();
    dragonView = nullptr;
    // Back to the defaults, so a reused object carries no old direction or size.
    Direction = ItemDirection::None;
    Size = {1, 1};
    ItemX4::Clear();
}

}  // namespace Games
