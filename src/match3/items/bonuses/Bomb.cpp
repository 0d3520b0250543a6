/*
 * Blows up a square of cells in a wave from its centre. Hit sets the centre and calls BlowAndKill,
 * which plays the view's preparation if there is one and then goes on to Blow. Blow removes the
 * view, starts the effects and queues a delayed hit for each cell in the square on one tween,
 * whose completion kills the bomb. UniteWithBomb prepares the larger blast by raising Radius, and
 * Clear puts it back.
 */
#include "match3/items/bonuses/Bomb.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/AnimFramesView.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/bonuses/BombView.h"
#include "match3/rules/FieldHittings.h"
#include "match3/rules/Task.h"

namespace Games {

static ItemKind<Bomb> bomb(ItemType::Bomb, {.Views = {ViewType::M3BombView, ViewType::M3BombView2}});

M3View* Bomb::CreateView() {
    bombView = M3View::Create<BombView>(ViewType::M3BombView2);
    bombView->Field = Field;
    return bombView;
}

void Bomb::PlayAppearEffect() { bombView->PlayAppearEffect(); }

void Bomb::SetBlowParams(Games::Cell* cell, bool onlyLoach, int radius) {
    blowCenter = cell;
    hitLoachOnlyAtCenter = onlyLoach;
    Radius = radius;
}

void Bomb::Hit() {
    Task* task = StartFiring(Radius == RadiusSuper);
    // When the player set the bomb off, its own cell gets HitLoach and TryGlow in place of a bonus
    // hit.
    SetBlowParams(CellHitting, IsHitByPlayer(), Radius);
    BlowAndKill();
    if (task) task->DecCount();
}

void Bomb::BlowAndKill() {
    activity.TryStart(Field);
    if (bombView) bombView->PlayPrepareBlowEffect({this, &Bomb::Blow});
    else Blow();
}

void Bomb::Blow() {
    const FieldSettings& settings = Field->Settings;
    // Any radius but the default counts as super, including one passed to SetBlowParams.
    const bool super = Radius != RadiusDefault;
    UnlockHittingCell();
    if (Field->View->SceneObject) {
        auto type = super ? ViewType::M3BombExplosionDoubleEffectView : ViewType::M3BombExplosionEffectView;
        M3View::Create<AnimFramesView>(type)->Play(Field->View->SceneObject, blowCenter->Pos);
    }
    Field->View->PlayShakeEffect(super ? settings.BombBombShakeDuration : settings.BombShakeDuration,
        super ? settings.BombBombShakeStrength : settings.BombShakeStrength);
    Field->View->PlayBlowEffect(blowCenter->Pos.XY(), super ? settings.BombBombReact : settings.BombReact);
    Game::Sounds->Play("m3_bonus_bomb_destroy_sound");
    bombView = nullptr;
    ClearView();

    const int col = blowCenter->Col, row = blowCenter->Row;
    // Kill waits for the whole tween, so the bomb outlives the last delayed hit and Clear doesn't
    // release fallingLocker before then.
    tween.Reset({static_cast<Item*>(this), &Item::Kill});
    // All cells get the same hitting, so an item over several cells, such as a beet bed, can tell
    // that it has already counted this blast.
    const Hitting hitting = Hitting::Create(HittingType::ByBonus, 0, blowCenter);
    Field->Hittings->Add(hitting.Id, Type, col, row, Radius);
    // Radius 2 covers 5 by 5 cells, radius 4 covers 9 by 9.
    fallingLocker.TryStart(Field, col - Radius, row - Radius, col + Radius, row + Radius);
    for (Games::Cell* cell : Field->Cells->List) {
        if (std::abs(cell->Col - col) > Radius || std::abs(cell->Row - row) > Radius) continue;
        // Grows with the straight distance in cell sizes: two cells to the side wait 2 delays, the
        // corner at two by two about 2.83, so corners go last.
        float delay =
            settings.BombBetweenCellsDelay * (cell->Pos.XY() - blowCenter->Pos.XY()).Length() / Games::Cell::Size;
        if (cell == blowCenter && hitLoachOnlyAtCenter) {
            tween->DoAfter(delay, [cell] {
                cell->HitLoach();
                cell->TryGlow();
            });
        } else {
            tween->DoAfter(delay, [cell, hitting] { cell->HitByBonus(hitting); });
        }
    }
}

void Bomb::UniteWithBomb(Chip* other, Engine::Call<void()> onComplete) {
    unitingChip = other;
    onUniteComplete = std::move(onComplete);
    Radius = RadiusSuper;
    const float duration = Field->Settings.SwapDuration;
    tween.Reset({this, &Bomb::UniteComplete});
    // Without both views there is nothing to move, but the wait keeps UniteComplete at the same
    // moment.
    if (!bombView || !other->View) return tween->Wait(duration);
    bombView->Anim->Stop();
    bombView->SetDepth(ViewDepth::Appearing);
    // The other chip is drawn in and shrunk during the first half, while this one swells to 1.5
    // over the whole duration.
    tween->Move(other->View->SceneTransform, View->Pos().XY(), duration * .5f).SetEase(EaseType::QuadIn);
    tween->Scale(other->View->SceneTransform, .2f, duration * .5f).SetEase(EaseType::BackIn);
    tween->Scale(View->SceneTransform, 1.5f, duration).SetEase(EaseType::BackOut);
}

void Bomb::Clear() {
    activity.TryStop(Field);
    fallingLocker.TryStop(Field);
    bombView = nullptr;
    blowCenter = nullptr;
    hitLoachOnlyAtCenter = false;
    Radius = RadiusDefault;
    BonusChip::Clear();
}

}  // namespace Games
