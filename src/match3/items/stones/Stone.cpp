#include "match3/items/stones/Stone.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ThrowArc.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/simplechips/SimpleChip.h"
#include "match3/items/stones/StoneView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<Stone> stone(ItemType::Stone,
    {.Task = TaskType::DestroyItemsWithCreatorsX4,
        .Views = {ViewType::M3StoneView},
        .Particles = {{"m3_stone_destroy_particles", 10}}});

M3View* Stone::CreateView() { return stoneView = M3View::Create<StoneView>(ViewType::M3StoneView); }

void Stone::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Chip::Draw(parent, position);
    SetPower(1);
}

void Stone::PlayTapEffect() {
    if (stoneView) stoneView->PlayTapEffect();
}

void Stone::Hit() {
    Power = 0;
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    activity.TryStart(Field);
    fallerCellLocker.TryStart(Field, Cell);
    Game::Sounds->Play("m3_stone_destroy_sound");
    if (View) Field->View->PlayParticles("m3_stone_destroy_particles", View->PosGlobal());
    TrackCollect();
    RemoveFromCell();
    if (task) task->DecCount();
    if (stoneView) stoneView->PlayHitAnim({this, &Stone::KillAfterHit});
    else KillAfterHit();
}

void Stone::KillAfterHit() {
    Games::Cell* cell = CellHitting;
    cell->CancelHit();
    Kill();
    cell->Refresh();
}

// ---- Thrown

void Stone::CreateByLump(const Item* lump, Games::Cell* cell) {
    cell->Lock(CellLocks::Creating);
    if (Task* task = Field->Tasks->FindEnabledToCollect(this)) task->IncCount();
    chipToKill = cell->Chip;
    if (Chip* old = cell->Chip) {
        SwapPaths(old);
        old->RemoveItemsFromCell();
        old->RemoveFromCell();
    }
    const Engine::Vec3 from = lump->Cell->Pos - Engine::Vec3(0, .96f), to = cell->Pos;
    Draw(Field->View->SceneObject, from);
    View->SetDepth(ViewDepth::Flying);

    const float duration = Engine::Random::Range(.35f, .45f);
    tween.Reset({this, &Stone::CreateComplete});
    if (Item* old = chipToKill.Get(); old && old->View)
        tween->Scale(old->View->SceneTransform, 0.f, duration).SetEase(EaseType::BackIn);
    ThrowArc::Fly(tween, View, from, to, duration);
    AddToCell(cell);
    Game::Sounds->Play("m3_lump_stone_create_sound");
}

void Stone::CreateComplete() {
    TryKillChipToKill();
    View->SetDepth(ViewDepth::Chips);
    View->SetPosition(Cell->Pos);  // with the depth of its new row
    Cell->UnlockSoft(CellLocks::Creating);

    const FieldSettings& s = Field->Settings;
    Engine::Transform* view = View->SceneTransform;
    tween.Reset();
    tween->Scale(view, s.DeformDownScaleStone, s.DeformDownDurationStone).SetEase(EaseType::SineOut);
    tween->Scale(view, s.DeformDownScaleStone, s.DeformUpScaleStone, s.DeformUpDurationStone)
        .SetEase(EaseType::SineInOut)
        .SetDelay(s.DeformDownDurationStone);
    tween->Scale(view, s.DeformUpScaleStone, {1, 1}, s.DeformEndDurationStone)
        .SetEase(EaseType::SineIn)
        .SetDelay(s.DeformDownDurationStone + s.DeformUpDurationStone);
    Field->View->PlayParticles("m3_stone_arrived_particles", View->PosGlobal());
}

void Stone::TryKillChipToKill() {
    Item* old = std::exchange(chipToKill, {}).Get();
    if (!old) return;
    if (auto* simple = dynamic_cast<SimpleChip*>(old)) simple->DestroyByBonusChipCreate();
    else old->Kill();
}

void Stone::Clear() {
    activity.TryStop(Field);
    fallerCellLocker.TryStop(Field);
    tween.Kill();
    if (Item* old = std::exchange(chipToKill, {}).Get()) old->Kill();
    stoneView = nullptr;
    Chip::Clear();
}

}  // namespace Games
