/*
 * Lets the player pick two chips, then swaps them with a pair of animated hands. The first tap
 * locks and marks a cell, the second one starts Execute; from there callbacks lead through
 * Exchange and HideHands to Finish. Between Execute and Finish the chips belong to no cell, and a
 * Stop in that time relies on Clear to put them back.
 */
#include "match3/rules/boosters/M3BoosterGlove.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/SwfView.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/FieldMatches.h"

namespace Games {

enum { MoveAnim, AppearAnim, DisappearAnim };  // view strings

static std::string_view Name(int string) { return ItemsViewsSettings::Get(ItemType::Glove).GetString(string); }

// A key lying with the chip has its own view, so it must be moved along in depth or it would be
// drawn in the wrong layer.
static void SetDepth(const Chip* chip, int depth, int keyDepth) {
    chip->View->SetDepth(depth);
    if (const Item* key = chip->Items.Get(ItemType::Key); key && key->View) key->View->SetDepth(keyDepth);
}

void M3BoosterGlove::OnTap(Cell* cell) {
    if (!cell) return PutBack();
    if (cell->Locked() || !cell->Cans().UseGlove() || !cell->Chip) return;
    if (!cellFrom) {
        cellFrom = cell, chipFrom = cell->Chip;
        cell->Lock(CellLocks::Hitting);
        cellSelectorView.Appear(cell);
        Game::Sounds->Play("m3_chip_touch_sound");
    } else if (cell->Chip->Color != chipFrom->Color || cell->Chip->Type != chipFrom->Type) {
        cellTo = cell, chipTo = cell->Chip;
        cell->Lock(CellLocks::Hitting);
        cellSelectorView.Disappear();
        Execute();
    }
}

void M3BoosterGlove::Execute() {
    // Sets executing, which shuts out further taps while the hands play, and takes one from the
    // stock.
    M3Booster::Execute();
    Game::Sounds->Play("m3_booster_glove_activate_sound");
    field->Matches->AddCellsUsedByUser(cellFrom, cellTo);
    for (Chip* chip : {chipFrom, chipTo}) {
        chip->Deformation->CompleteIfActive();
        chip->RemoveFromCellWithItems();
    }
    SetDepth(chipFrom, ViewDepth::Glove, ViewDepth::Glove + 1);
    SetDepth(chipTo, ViewDepth::GloveChip, ViewDepth::GloveChip + 1);
    hand1 = ShowHand(chipFrom, {});
    // Only this hand carries the callback, so Exchange runs once although two hands appear.
    hand2 = ShowHand(chipTo, {this, &M3BoosterGlove::Exchange});
    hand2->SetScale(-1, 1, 1);
}

SwfView* M3BoosterGlove::ShowHand(const Chip* chip, Engine::Call<void()> onComplete) const {
    auto* hand = M3View::Create<SwfView>(ViewType::M3BoosterGloveView);
    hand->Draw(chip->View->SceneObject, {});
    // The layers stack as chip n, its key n + 1 and the hand n + 2.
    hand->SetDepth(chip->View->Depth() + 2);
    hand->PlayAnim(Name(AppearAnim), field->Settings.GloveAppearDuration, std::move(onComplete));
    return hand;
}

void M3BoosterGlove::Exchange() {
    const float duration = field->Settings.GloveDuration;
    for (SwfView* hand : {hand1, hand2}) hand->PlayAnim(Name(MoveAnim), duration);
    tween.Reset({this, &M3BoosterGlove::HideHands});
    auto fly = [&](const Chip* chip, const Cell* from, const Cell* to) {
        // Growing takes half the flight and the yoyo shrinks the chip back in the other half, so a
        // flight of 0.6 s would scale for 0.3 s each way.
        tween->Scale(chip->View->SceneTransform, field->Settings.GloveChipScale, duration / 2)
            .SetRepeat(2, RepeatType::Yoyo);
        tween->MoveBezier(chip->View->SceneTransform, from->Pos.XY(), to->Pos.XY(), duration)
            .SetEase(EaseType::SineInOut);
    };
    fly(chipFrom, cellFrom, cellTo);
    fly(chipTo, cellTo, cellFrom);
}

void M3BoosterGlove::HideHands() {
    const float duration = field->Settings.GloveAppearDuration;
    hand1->PlayAnim(Name(DisappearAnim), duration);
    hand2->PlayAnim(Name(DisappearAnim), duration, {this, &M3BoosterGlove::Finish});
}

void M3BoosterGlove::Finish() {
    // The fields are emptied before Complete, which reaches Clear; otherwise Clear would add the
    // chips to their old cells again.
    Cell *from = std::exchange(cellFrom, nullptr), *to = std::exchange(cellTo, nullptr);
    Chip *first = std::exchange(chipFrom, nullptr), *second = std::exchange(chipTo, nullptr);
    // The pairs are crossed: the second chip goes to the first cell and the first chip to the
    // second.
    for (auto [chip, cell] : {std::pair(second, from), std::pair(first, to)}) {
        SetDepth(chip, ViewDepth::Chips, ViewDepth::Keys);
        chip->View->SetPosition(cell->Pos);
        chip->AddToCellWithItems(cell);
    }
    from->Refresh();
    to->Refresh();
    Complete();
}

void M3BoosterGlove::Clear() {
    for (SwfView** hand : {&hand1, &hand2})
        if (SwfView* shown = std::exchange(*hand, nullptr)) shown->Kill();
    // A second cell still set here means the exchange was cut short, so both chips return to the
    // cells they came from. With only a first cell chosen, its chip never left and unlocking is
    // enough.
    if (cellTo) {
        chipFrom->AddToCellWithItems(cellFrom);
        chipTo->AddToCellWithItems(cellTo);
        cellTo->Unlock(CellLocks::Hitting);
    }
    if (cellFrom) cellFrom->Unlock(CellLocks::Hitting);
    cellFrom = cellTo = nullptr;
    chipFrom = chipTo = nullptr;
    tween.Kill();
    cellSelectorView.DisappearFast();
    M3Booster::Clear();
}

}  // namespace Games
