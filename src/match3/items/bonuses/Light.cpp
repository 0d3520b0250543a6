/*
 * Fires lights: a hit for each cell in reach, timed to the beams that fly over the row, the column
 * or both. Hit takes the chip out of its cell through StartFiring, sets the centre and calls
 * BlowAndKill, which drops the view and lets HitCells hang the delayed hits on the tween. When the
 * tween is through, OnHitCellsComplete ends the light, somewhat later if it blocked falling. The
 * item has to outlive its view, because it holds the activity and the locks that Clear releases.
 * LightX shares this path and adds its growth out of two chips.
 */
#include "match3/items/bonuses/Light.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/bonuses/LightEffect.h"
#include "match3/items/bonuses/LightView.h"
#include "match3/rules/FieldHittings.h"
#include "match3/rules/Task.h"

namespace Games {

static ItemKind<Light> lightH(ItemType::LightH,
    {.Task = TaskType::DestroyLights, .Views = {ViewType::M3LightHView, ViewType::M3LightEffectView}});
static ItemKind<Light> lightV(ItemType::LightV,
    {.Task = TaskType::DestroyLights, .Views = {ViewType::M3LightVView, ViewType::M3LightEffectView}});
static ItemKind<LightX> lightX(ItemType::LightX,
    {.Task = TaskType::DestroyLights, .Views = {ViewType::M3LightXView, ViewType::M3LightEffectView}});

M3View* Light::CreateView() {
    lightView = M3View::Create<LightView>(Type == ItemType::LightH ? ViewType::M3LightHView : ViewType::M3LightVView);
    lightView->Field = Field;
    lightView->Light = Type;
    return lightView;
}

void Light::PlayAppearEffect() {
    // Stays null for a LightX, whose own CreateView makes a plain sprite view.
    if (lightView) lightView->PlayAppearEffect();
}

void Light::SetBlowParams(Games::Cell* cell, bool onlyLoach) {
    blowCenter = cell;
    hitLoachOnlyAtCenter = onlyLoach;
}

void Light::Hit() {
    Task* task = StartFiring(Type == ItemType::LightX);
    // If a match, swap or tap set it off, the centre cell only glows; if another bonus did, the
    // centre is hit like the rest.
    SetBlowParams(CellHitting, IsHitByPlayer());
    BlowAndKill();
    if (task) task->DecCount();
}

// The centre must have been set by SetBlowParams before, since Clear leaves it null.
void Light::BlowAndKill() {
    const FieldSettings& settings = Field->Settings;
    activity.TryStart(Field);
    Game::Sounds->Play("m3_bonus_light_destroy_sound");
    LightEffect::Play(Field, blowCenter, Type, AdditionalHalfWidth);
    Field->View->PlayShakeEffect(.5f, .5f);
    const bool wide = Type == ItemType::LightX && AdditionalHalfWidth > 0;
    Field->View->PlayBlowEffect(blowCenter->Pos.XY(), wide ? settings.BombReact : settings.LightReact);
    // Has to come before HitCells, which adds its delayed hits to this tween; the callback then
    // follows the last of them.
    tween.Reset({this, &Light::OnHitCellsComplete});
    if (View) {
        lightView = nullptr;
        ClearView();
        tween->DoAfter(settings.ChipDestroyDuration, {static_cast<Item*>(this), &Item::UnlockHittingCell});
    }
    HitCells();
}

void Light::HitCells() {
    const FieldSettings& settings = Field->Settings;
    const int col = blowCenter->Col, row = blowCenter->Row, half = AdditionalHalfWidth;
    const bool horizontal = Type != ItemType::LightV, vertical = Type != ItemType::LightH;
    // The blocked strip is as wide as the blow: row 4 with a half width of 1 holds rows 3 to 5
    // over all columns.
    if (horizontal && settings.LightBlockFallingH)
        fallingLockerH.TryStart(Field, 0, row - half, Field::Cols - 1, row + half);
    if (vertical && settings.LightBlockFallingV)
        fallingLockerV.TryStart(Field, col - half, 0, col + half, Field::Rows - 1);

    // One hitting for the whole blow, registered once, so all its cells are hit under the same id.
    const Hitting hitting = Hitting::Create(HittingType::ByBonus);
    Field->Hittings->Add(hitting.Id, Type, col, row, 0);
    bool any = false;
    for (Games::Cell* cell : Field->Cells->List) {
        // Cells without a background item are left out.
        if (!cell->Items.Get(ItemType::Bg)) continue;
        if (cell == blowCenter && hitLoachOnlyAtCenter) {
            cell->TryGlow();
            continue;
        }
        const int dCol = std::abs(cell->Col - col), dRow = std::abs(cell->Row - row);
        // For a LightX at column 4, row 4 with a half width of 1, the cell at 5, 7 is hit, as it
        // lies 1 column away; the one at 6, 7 is 2 columns and 3 rows away and is passed over.
        if (!(horizontal && dRow <= half) && !(vertical && dCol <= half)) continue;
        any = true;
        float distance = std::sqrt(float(dCol * dCol + dRow * dRow));
        // The beam needs the same time per cell, so a cell 3 away on its line is hit after 3 times
        // LightFlyCellDuration, just as the beam gets there. The hitting is copied, as the local
        // one is gone by then.
        tween->DoAfter(settings.LightFlyCellDuration * distance, [cell, hitting] { cell->HitByBonus(hitting); });
    }
    if (!any) tween->Wait(0);  // or it would never end
}

void Light::OnHitCellsComplete() {
    // Without a falling lock nothing is left to wait for. With one, the light lives on a little,
    // so that the locks stay while the hit chips are destroyed.
    if (!fallingLockerH.Active() && !fallingLockerV.Active()) return Kill();
    tween.Reset({static_cast<Item*>(this), &Item::Kill});
    tween->Wait(Field->Settings.ChipDestroyDuration * 1.2f);
}

void Light::Clear() {
    activity.TryStop(Field);
    fallingLockerH.TryStop(Field);
    fallingLockerV.TryStop(Field);
    lightView = nullptr;
    blowCenter = nullptr;
    hitLoachOnlyAtCenter = false;
    AdditionalHalfWidth = 0;
    BonusChip::Clear();
}

M3View* LightX::CreateView() { return M3View::Create<SpriteView>(ViewType::M3LightXView); }

void LightX::AppearByUnite(Games::Cell* cell, Chip* from, Chip* to, Engine::Call<void()> onComplete) {
    chipFrom = from;
    chipTo = to;
    onAppearComplete = std::move(onComplete);
    AddToCell(cell);
    cell->Refresh();

    const float duration = Field->Settings.SwapDuration;
    // Set before the check for a shown board, so that an unseen union takes just as long and ends
    // the same way.
    tween.Reset({this, &LightX::AppearingComplete});
    if (!Field->View->SceneObject) return tween->Wait(duration);
    Draw(Field->View->SceneObject, cell->Pos);
    View->SetScale(0);
    View->SetDepth(ViewDepth::Appearing);
    tween->Scale(View->SceneTransform, 0, 1, duration).SetEase(EaseType::BackOut);
    if (from->View) {
        from->View->SetDepth(ViewDepth::Chips);
        // The old chips get half the time: with a SwapDuration of .3 they have shrunk by .15,
        // while the new light grows until .3.
        tween->Move(from->View->SceneTransform, View->Pos().XY(), duration * .5f).SetEase(EaseType::QuadIn);
        tween->Scale(from->View->SceneTransform, .2f, duration * .5f).SetEase(EaseType::BackIn);
    }
    if (to->View) {
        to->View->SetDepth(ViewDepth::Swapped);
        tween->Scale(to->View->SceneTransform, 0.f, duration * .5f).SetEase(EaseType::BackIn);
    }
}

void LightX::AppearingComplete() {
    for (auto* chip : {&chipFrom, &chipTo})
        if (Item* old = std::exchange(*chip, {}).Get()) old->Kill();
    KillTween();
    // Comes last, when both old chips are gone and the tween is free, so the callback may fire
    // this light at once.
    if (auto call = std::exchange(onAppearComplete, {})) call();
}

void LightX::Clear() {
    chipFrom = chipTo = {};
    onAppearComplete = {};
    Light::Clear();
}

}  // namespace Games
