/*
 * Runs a two by two box that shows its remaining power as a number. HitHead takes one power per
 * hit, then either redraws the number and knocks the view, or goes to Break, which frees the
 * cells, counts the task and shrinks the view before the kill. Both motions use the same tween and
 * reset it first.
 */
#include "match3/items/boxes/BoxX4.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ShortName.h"
#include "match3/board/SpriteViewWithLabel.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

static ItemKind<BoxX4> boxX4(ItemType::BoxX4,
    {.Size = {2, 2},
        .Task = TaskType::DestroyItemsX4,
        .Views = {ViewType::M3SpriteViewWithLabel},
        .Particles = {{"m3_box_x4_hit_particles", 10}, {"m3_box_x4_destroy_particles", 3}}});

M3View* BoxX4::CreateView() {
    return spriteView = M3View::Create<SpriteViewWithLabel>(ViewType::M3SpriteViewWithLabel);
}

void BoxX4::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    spriteView->SetSprite("m3_box_x4");
    spriteView->SetBig(true);
    spriteView->SetDepth(ViewDepth::Blocks);
    ShowPower();
}

void BoxX4::ShowPower() {
    if (spriteView) spriteView->DrawLabel(ShortName("%d", Power));
}

void BoxX4::HitHead(const Hitting&, MultiCellItem* part) {
    DecPower(1);
    Game::Sounds->Play("m3_box_destroy_sound");
    if (View) Field->View->PlayParticles("m3_box_x4_hit_particles", part->CellHitting->PosGlobal());
    if (Power < 1) return Break();
    ShowPower();
    Knock();
}

/// From the head's cell, where the view stands, to the box's middle, about which it grows and shrinks.
static constexpr Engine::Vec2 ToMiddle(Cell::SizeHalf, -Cell::SizeHalf);

void BoxX4::Knock() {
    if (!View) return;
    constexpr float size = 1.07f, duration = .2f;
    const Engine::Vec2 place = Cell->Pos.XY();
    tween.Reset();
    tween->Scale(View->SceneTransform, size, 1, duration).SetEase(EaseType::BackOut);
    // The view scales about the head's cell, so the move makes up for it. At size 1.07 the view
    // starts at -0.07 of ToMiddle, which keeps the box's middle still; the shared duration and
    // ease keep it so all the way.
    tween->Move(View->SceneTransform, place + ToMiddle * (1 - size), place, duration).SetEase(EaseType::BackOut);
}

void BoxX4::Break() {
    // The task and the middle are taken while the item still sits in its cells, as
    // RemoveFromCellAll takes it out of them.
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    const Engine::Vec2 middle = Cell->Pos.XY() + ToMiddle;
    LockCells(CellLocks::Hitting | CellLocks::Creating);
    RemoveFromCellAll();
    if (task) task->DecCount();
    // With no view there is nothing to shrink, so the kill comes now and not at the tween's end.
    if (!View) return KillAfterHit();
    constexpr float duration = .25f;
    tween.Reset([this] { KillAfterHit(); });
    tween->Scale(View->SceneTransform, 0.f, duration).SetEase(EaseType::BackIn);
    tween->Move(View->SceneTransform, middle, duration).SetEase(EaseType::BackIn);
    Field->View->PlayParticles("m3_box_x4_destroy_particles", Field->View->CalcPosGlobal({middle, 0}));
}

void BoxX4::Clear() {
    // The tween moves the view and calls back into this item, so it has to go before the view
    // does.
    tween.Kill();
    spriteView = nullptr;
    ItemX4::Clear();
}

}  // namespace Games
