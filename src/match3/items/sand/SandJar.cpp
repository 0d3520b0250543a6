#include "match3/items/sand/SandJar.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/SwfView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/sand/Sand.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<SandJar> sandJar(ItemType::SandJar,
    {.Views = {ViewType::M3SandJarView, ViewType::M3SandView},
        .Particles = {{"SandDestroyParticles", 10}, {"SandUpdateParticles", 10}, {"m3_sand_jar_1_hit_particles", 3},
            {"m3_sand_jar_2_hit_particles", 3}, {"m3_sand_jar_3_hit_particles", 3}}});

M3View* SandJar::CreateView() { return jarView = M3View::Create<SwfView>(ViewType::M3SandJarView); }

void SandJar::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    PlayIdle();
}

void SandJar::PlayIdle() {
    TapEffectLocked = false;
    if (!jarView) return;
    jarView->SetDepth(ViewDepth::Chips);
    jarView->SetAnim(ShortName("m3_sand_jar_%d_tap", Power));
}

void SandJar::PlayTapEffect() {
    if (!jarView || std::exchange(TapEffectLocked, true)) return;
    jarView->SetDepth(ViewDepth::Appearing);
    jarView->Play([this] {
        TapEffectLocked = false;
        jarView->SetDepth(ViewDepth::Chips);
    });
}

void SandJar::PlayHit(int power, Engine::Call<void()> onComplete) {
    Game::Sounds->Play("m3_candy_destroy_sound");
    TapEffectLocked = true;
    if (!jarView) return onComplete();
    jarView->PlayAnimWithFps<std::string_view>(
        ShortName("m3_sand_jar_%d_hit", power), Field->Settings.SandJarHitFps, std::move(onComplete));
    Field->View->PlayParticles(ShortName("m3_sand_jar_%d_hit_particles", power), jarView->PosGlobal());
}

void SandJar::Hit() {
    if (Power == 0) return CellHitting->CancelHit();
    SaveHitting(CellHitting->Hitting);
    CellHitting->UnlockSoft(CellLocks::Hitting);
    const int before = Power;
    DecPower(1);
    if (Power > 0) PlayHit(before, {this, &SandJar::PlayIdle});
    else Break();
}

void SandJar::Break() {
    activity.TryStart(Field);
    fallerCellLocker.TryStart(Field, Cell);
    CellHitting->CancelHit();
    TrackCollect();
    HitItemsInCell();
    RemoveFromCell();
    PourSand();
    CellHitting->Refresh();
    // The refresh has wiped it: the rest of this hit ends here.
    CellHitting->HitCancelled = true;
    if (jarView) {
        Field->View->PlayParticles("m3_sand_creator_sand_final_particles", jarView->PosGlobal());
        jarView->SetDepth(ViewDepth::Blocks);
    }
    PlayHit(1, {this, &SandJar::Die});
}

void SandJar::PourSand() {
    for (int dx = -1; dx <= 1; dx++)
        for (int dy = -1; dy <= 1; dy++)
            if (Games::Cell* cell = Field->Cells->Find(CellHitting->Col + dx, CellHitting->Row + dy);
                cell && cell->Items.Bg())
                Sand::Pour(cell, HittingIds);
}

void SandJar::Die() {
    Games::Field* field = Field;
    Task* task = field->Tasks->FindEnabledToCollect(this);
    Kill();
    if (task) task->DecCount();
    Sand::UpdateTask(*field);
}

void SandJar::HitByCaterpillar(const Hitting& hitting) {
    while (Power > 0) {
        Games::Cell* cell = CellHitting;
        if (!HasAny(cell->Locks, CellLocks::Hitting)) cell->Lock(CellLocks::Hitting);
        if (Power == 1) cell->SetHitting(hitting);
        Hit();
    }
}

void SandJar::Clear() {
    activity.TryStop(Field);
    fallerCellLocker.TryStop(Field);
    jarView = nullptr;
    Chip::Clear();
}

}  // namespace Games
