#include "match3/items/sand/SandCreator.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/sand/Sand.h"
#include "match3/items/sand/SandCreatorView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<SandCreator> sandCreator(ItemType::SandCreator,
    {.Size = {2, 2},
        .Task = TaskType::DestroyItemsX4,
        .Views = {ViewType::M3SandCreatorView, ViewType::M3SandView},
        .Particles = {{"SandDestroyParticles", 10}, {"SandUpdateParticles", 10},
            {"m3_sand_creator_create_particles", 3}, {"m3_sand_creator_hit_particles", 3},
            {"m3_sand_creator_sand_final_particles", 3}}});

M3View* SandCreator::CreateView() {
    creatorView = M3View::Create<SandCreatorView>(ViewType::M3SandCreatorView);
    creatorView->Field = Field;
    return creatorView;
}

void SandCreator::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    creatorView->ShowPower(Power);
}

void SandCreator::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) {
    if (Power > 0) ItemX4::GetSpinnerTarget(targets);
}

void SandCreator::HitHead(const Hitting& hitting, MultiCellItem*) {
    if (IsSavedHitting(hitting) || Power <= 0) return;
    SaveHitting(hitting);
    DecPower(1);
    Game::Sounds->Play("m3_sand_hit_sound");
    if (creatorView) creatorView->PlayHit(Power);
    if (Power == 0) OnLastHit();
}

void SandCreator::HitByCaterpillar(const Hitting& hitting) {
    if (Parent) return static_cast<SandCreator*>(Parent)->HitByCaterpillar(hitting);
    // The last hit carries the caterpillar's id, which keeps it from the new sand.
    while (Power > 1) HitHead(Hitting::CreateDefault(), this);
    if (Power > 0) HitHead(hitting, this);
}

template <class F> void SandCreator::ForCellsAround(F f) const {
    for (int dx = -1; dx <= 2; dx++)
        for (int dy = -1; dy <= 2; dy++)
            if (Games::Cell* cell = Field->Cells->Find(CellHitting->Col + dx, CellHitting->Row + dy);
                cell && cell->Items.Bg())
                f(cell, (dx == -1 || dx == 2) && (dy == -1 || dy == 2));
}

void SandCreator::OnLastHit() {
    const FieldSettings& s = Field->Settings;
    activity.TryStart(Field);
    tween.Reset();
    tween->DoAfter(s.SandCreatorDropDelay, [this] { DropSand(); });
    tween->DoAfter(
        s.SandCreatorDestroyParticlesDelay, [this] { PlayAtCenter("m3_sand_creator_sand_final_particles"); });
    tween->DoAfter(s.SandCreatorDestroyViewDelay, [this] {
        if (creatorView) creatorView->HideSprite();
        Sand::UpdateTask(*Field);
    });
    tween->DoAfter(s.SandCreatorCreateSandParticlesDelay, [this] { PlayCreateParticles(false); });
    tween->DoAfter(s.SandCreatorCreateSandParticlesDelay + s.SandCreatorSecondSandDelay - s.SandCreatorFirstSandDelay,
        [this] { PlayCreateParticles(true); });
    tween->DoAfter(s.SandCreatorDestroyDelay, [this] {
        RemoveFromCellAll();
        KillAfterHit();
    });

    Task* task = Field->Tasks->FindEnabledToCollect(this);
    LockFalling(s.SandCreatorLockFallingDuration);
    LockCells(CellLocks::Creating);
    if (task) task->DecCount();
}

void SandCreator::PlayAtCenter(std::string_view particles) {
    if (creatorView) Field->View->PlayParticles(particles, creatorView->GetCenterGlobal());
}

void SandCreator::PlayCreateParticles(bool corners) {
    ForCellsAround([&](Games::Cell* cell, bool corner) {
        if (corner == corners) Field->View->PlayParticles("m3_sand_creator_create_particles", cell->PosGlobal());
    });
}

void SandCreator::DropSand() {
    const FieldSettings& s = Field->Settings;
    ForCellsAround([&](Games::Cell* cell, bool corner) {
        Sand::Pour(cell, HittingIds, corner ? s.SandCreatorSecondSandDelay : s.SandCreatorFirstSandDelay);
    });
}

void SandCreator::Clear() {
    tween.Kill();
    activity.TryStop(Field);
    creatorView = nullptr;
    ItemX4::Clear();
}

}  // namespace Games
