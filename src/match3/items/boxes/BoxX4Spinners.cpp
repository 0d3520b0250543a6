/*
 * Breaks a big crate layer by layer and sends spinners out once no power is left. HitHead takes
 * one layer per hitting and HitByCaterpillar takes all that remain; both end in Release. That
 * empties the cells and runs a timeline on the tween: the launch first, the kill at its end.
 */
#include "match3/items/boxes/BoxX4Spinners.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/boxes/BoxX4SpinnersView.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<BoxX4Spinners> boxX4Spinners(ItemType::BoxX4Spinners,
    {.Size = {2, 2},
        .Task = TaskType::DestroyItemsX4,
        .Views = {ViewType::M3BoxX4SpinnersView},
        .Particles = {{"m3_box_spinners_hit_1_particles", 3}, {"m3_box_spinners_hit_2_particles", 3},
            {"m3_box_spinners_hit_3_particles", 3}, {"m3_box_spinners_hit_4_particles", 3}}});

M3View* BoxX4Spinners::CreateView() {
    spinnersView = M3View::Create<BoxX4SpinnersView>(ViewType::M3BoxX4SpinnersView);
    // The view reads its frame rates and delays from the field, so it needs the field before the
    // first tap or hit.
    spinnersView->Field = Field;
    return spinnersView;
}

void BoxX4Spinners::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    spinnersView->SetDepth(ViewDepth::Blocks);
    spinnersView->ShowPower(Power);
}

void BoxX4Spinners::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (spinnersView) spinnersView->PlayTap();
}

void BoxX4Spinners::HitHead(const Hitting& hitting, MultiCellItem*) {
    // One blast can touch several cells of the crate. The saved hitting makes its further touches
    // do nothing.
    if (IsSavedHitting(hitting)) return;
    SaveHitting(hitting);
    BreakLayer();
    if (Power > 0) return;
    LockCells(CellLocks::Hitting);
    Release();
}

void BoxX4Spinners::HitByCaterpillar(const Hitting& hitting) {
    if (Parent) return static_cast<BoxX4Spinners*>(Parent)->HitByCaterpillar(hitting);
    CellHitting->SetHitting(hitting);
    while (Power > 0) BreakLayer();
    Release();
}

void BoxX4Spinners::BreakLayer() {
    Game::Sounds->Play("m3_box_destroy_sound");
    // Played before the power falls, since the clip and the particles are named by the layer that
    // breaks.
    if (spinnersView) spinnersView->PlayHit(Power);
    DecPower(1);
}

void BoxX4Spinners::Release() {
    const FieldSettings& settings = Field->Settings;
    // Both times count from the release. With a delay of 0.5 and a lock of 0.3, the spinners leave
    // at 0.5, and the fall lock and the crate end at 0.8.
    const float launch = settings.BoxSpinnersFirstShootDelay, end = launch + settings.BoxSpinnersShootFallLockDuration;
    activity.TryStart(Field);
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    LockFalling(end);
    LockCells(CellLocks::Creating);
    RemoveFromCellAll();
    Field->CollectInfo->TryTrackCollect(CellHitting, ItemType::Spinner, NumSpinnerAfterDeath, 0);
    tween.Reset([this] { KillAfterHit(); });
    tween->DoAfter(launch, [this] { LaunchSpinners(); });
    // Holds the tween open past the launch; without it the kill would follow the launch directly.
    tween->Wait(end);
    if (task) task->DecCount();
}

void BoxX4Spinners::LaunchSpinners() {
    constexpr Engine::Vec2 up(0, 2 * Cell::Size);
    for (int i = NumSpinnerAfterDeath; i-- > 0;) {
        Engine::Vec3 from = CellHitting->Pos;
        // SpinnerPlace gives an offset from the head's cell. With no view the spinners start from
        // the cell's own position.
        if (spinnersView) from = Engine::Vec3(from.XY() + spinnersView->SpinnerPlace(i), from.z);
        Field->Spinners->Fly(nullptr, from, ItemType::Spinner, up);
    }
}

void BoxX4Spinners::Clear() {
    activity.TryStop(Field);
    tween.Kill();
    spinnersView = nullptr;
    ItemX4::Clear();
}

}  // namespace Games
