#include "match3/items/shellboxes/ShellBox.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/shellboxes/M3ShellBoxView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<ShellBox> shellBox(ItemType::ShellBox,
    {.Size = {2, 2},
        .Task = TaskType::DestroyShells,
        .Views = {ViewType::M3ShellBoxView},
        .Particles = {{"m3_bigbox_fly", 3}, {"m3_bigbox_fly_2", 3}, {"m3_bigbox_fly_3", 3},
            {"m3_bigbox_particles_1", 3}, {"m3_bigbox_particles_2", 3}, {"m3_bigbox_particles_3", 3}}});

M3View* ShellBox::CreateView() {
    shellView = M3View::Create<M3ShellBoxView>(ViewType::M3ShellBoxView);
    shellView->Field = Field;
    shellView->Item = this;
    return shellView;
}

void ShellBox::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    shellView->ShowShells(Power);
    task = Field->Tasks->FindEnabledToCollect(this);
}

void ShellBox::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (shellView) shellView->PlayTapEffect(Power);
}

void ShellBox::HitHead(const Hitting& hitting, MultiCellItem*) {
    if (Power <= 0 || IsSavedHitting(hitting)) return;
    SaveHitting(hitting);
    DecPower(1);
    Game::Sounds->Play("m3_box_destroy_sound");
    CellsLockHittingById(hitting.Id);
    if (Power > 0) {
        if (shellView) shellView->Hit(Power, {});
    } else {
        Empty();
    }
}

void ShellBox::Empty() {
    const float duration = Field->Settings.ShellBoxLockFallingDuration;
    activity.TryStart(Field);
    LockCells(CellLocks::Hitting | CellLocks::Creating);
    LockFalling(duration);
    RemoveFromCellAll();
    CellsCancelHitting();
    if (!shellView) return KillAfterHit();
    tween.Reset();
    tween->DoAfter(duration, [this] { RefreshCells(); });
    shellView->Hit(0, {this, &ShellBox::Destroy});
}

void ShellBox::Destroy() {
    tween->DoAfter(Field->Settings.ShellBoxLockFallingDuration, {this, &ShellBox::TryKillAfterHit});
}

void ShellBox::TryKillAfterHit() {
    if (!shellView->HasFlying()) return KillAfterHitWithoutRefresh();
    tween.Reset({this, &ShellBox::TryKillAfterHit});
    tween->Wait(.15f);
}

void ShellBox::Clear() {
    activity.TryStop(Field);
    tween.Kill();
    shellView = nullptr;
    task = {};
    ItemX4::Clear();
}

}  // namespace Games
