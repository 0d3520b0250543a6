/*
 * Plays the advice in phases: Play remembers the pair and waits, StartEffect starts endless nudges
 * and a glow, Stop puts the chips back and fades the frames, and Clear destroys them. One tween
 * serves the wait, the loop and the fade, so each phase resets it before adding its own steps.
 */
#include "match3/rules/Hint.h"
#include "match3/board/Cell.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/IM3Level.h"
#include "match3/rules/Swap.h"

namespace Games {

void Hint::Play(Cell* from, Cell* to) {
    // Has to come before the new pair is stored, because it forgets the cells and chips of the old
    // one.
    Clear();
    cellFrom = from, cellTo = to;
    chipFrom = from->Chip, chipTo = to->Chip;
    tween.Reset({this, &Hint::StartEffect});
    tween->Wait(from->Field->Settings.HintDelay);
}

void Hint::StartEffect() {
    // Who is being taught needs no second advice.
    if (const IM3Level* level = cellFrom->Field->Level; level && level->IsTeaching()) {
        // Asks again after another delay, so the hint starts by itself once the lesson is over.
        tween.Reset({this, &Hint::StartEffect});
        return tween->Wait(cellFrom->Field->Settings.HintDelay);
    }
    tween.Reset();
    Nudge(chipFrom, cellFrom, .05f);
    Nudge(chipTo, cellTo, -.05f);
    FindGlowing();
    // Takes as long as one pass of the nudges, so the glow is strongest when the chips are
    // closest.
    tween->FromTo(Engine::Call<void(float)>(this, &Hint::Glow), 0.f, 1.f, 2 * cellFrom->Field->Settings.SwapDuration)
        .SetEase(EaseType::SineInOut)
        .SetRepeat(-1, RepeatType::Yoyo);
}

static SpriteView* DrawRim(const Field& field, Engine::Vec3 place, std::string_view sprite) {
    auto* rim = M3View::Create<SpriteView>(ViewType::M3SpriteView);
    rim->Draw(field.View->SceneObject, place);
    rim->SetSprite(sprite);
    rim->SetDepth(ViewDepth::Selector);
    rim->SetAlpha(0);
    return rim;
}

void Hint::FindGlowing() {
    pairRim = DrawRim(*cellFrom->Field, (cellFrom->Pos + cellTo->Pos) * .5f, "m3_hint_pair");
    pairRim->SceneTransform->SetLocalRotation(cellFrom->Col == cellTo->Col ? 90 : 0);
    std::vector<Cell*> cells;
    // The cells come back as if the swap were done while the chips still lie in their old places,
    // hence the crossing over below.
    Swap::FindMatches(cellFrom, cellTo, cells);
    for (const Cell* cell : cells) {
        // One of the two is still in the other's place.
        Chip* chip = cell == cellFrom ? chipTo : cell == cellTo ? chipFrom : cell->Chip;
        if (!chip || chip->Type != ItemType::SimpleChip || !chip->View) continue;
        const bool moves = chip == chipFrom || chip == chipTo;
        glowing.push_back({chip, moves ? nullptr : DrawRim(*cell->Field, cell->Pos, "m3_cell_selector")});
    }
}

void Hint::Glow(float part) {
    // Who stood aside joins in once the others are small as well.
    const bool small = part < .1f;
    // Frames would look like the tool's target.
    hidden = cellFrom->Field->Boosters->Current() || (hidden && !small);
    // While hidden the glow may only sink: with shown at .6, a part of .8 stays .6 and .4 gives
    // .4.
    if (hidden) part = small ? 0 : std::min(part, shown);
    ShowFrames(part);
    for (auto& [chip, rim, held] : glowing) {
        if (!chip || !chip->View) continue;
        // A chip that is being deformed keeps its own scale. It is taken back only when the glow
        // is below .1, so its size doesn't jump.
        held = chip->Deformation->Active() || (held && !small);
        if (!held) chip->View->SetScale(1 + (rim ? .06f : .14f) * part);
    }
}

void Hint::ShowFrames(float part) {
    shown = part;
    if (pairRim) pairRim->SetAlpha(part);
    for (const Glowing& one : glowing)
        if (one.rim) one.rim->SetAlpha(.4f * part);
}

void Hint::Nudge(Chip* chip, const Cell* cell, float towards) {
    if (!chip || !chip->View) return;
    chip->Deformation->ReturnScaleIfActive();
    // Both chips use the same direction; the sign tells them apart. With .05 and -.05 each goes a
    // twentieth of the way to the other.
    Engine::Vec2 offset = (cellTo->Pos - cellFrom->Pos).XY() * towards;
    tween->Move(chip->View->SceneTransform, cell->Pos.XY() + offset, 2 * cell->Field->Settings.SwapDuration)
        .SetEase(EaseType::SineInOut)
        .SetRepeat(-1, RepeatType::Yoyo);
}

void Hint::Stop() {
    if (!Active()) return;
    for (const auto& [chip, rim, held] : glowing)
        if (chip && chip->View && chip->Cell) chip->Deformation->Settle(chip->View->SceneTransform, chip->Cell->Pos);
    // Whoever has left its cell meanwhile is somebody else's matter.
    for (auto [chip, cell] : {std::pair(chipFrom, cellFrom), std::pair(chipTo, cellTo)})
        if (chip && chip->Cell == cell && cell->Chip == chip && chip->View) chip->View->SetPosition(cell->Pos);
    // From here Active() is false, so the Clear at the end of the fade passes through Stop without
    // starting another fade.
    cellFrom = cellTo = nullptr;
    chipFrom = chipTo = nullptr;
    tween.Reset({this, &Hint::Clear});
    tween->FromTo(Engine::Call<void(float)>(this, &Hint::ShowFrames), shown, 0.f, .1f);
}

void Hint::Clear() {
    Stop();
    // Also ends the fade that Stop has just begun; here the frames go at once.
    tween.Kill();
    for (const Glowing& one : glowing)
        if (one.rim) one.rim->Kill();
    glowing.clear();
    if (pairRim) std::exchange(pairRim, nullptr)->Kill();
    shown = 0;
}

}  // namespace Games
