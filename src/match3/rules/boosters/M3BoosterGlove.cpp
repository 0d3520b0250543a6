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

static void SetDepth(const Chip* chip, int depth, int keyDepth) {
    chip->View->SetDepth(depth);
    if (const Item* key = chip->Items.Get(ItemType::Key); key && key->View) key->View->SetDepth(keyDepth);
}

void M3BoosterGlove::OnTap(Cell* cell) {
    if (!cell) return Complete();
    if (cell->Locked() || !cell->Cans().UseGlove() || !cell->Chip) return;
    if (!CellFrom) {
        CellFrom = cell, ChipFrom = cell->Chip;
        cell->Lock(CellLocks::Hitting);
        CellSelectorView.Appear(cell);
    } else if (cell->Chip->Color != ChipFrom->Color || cell->Chip->Type != ChipFrom->Type) {
        CellTo = cell, ChipTo = cell->Chip;
        cell->Lock(CellLocks::Hitting);
        CellSelectorView.Disappear();
        Execute();
    }
}

void M3BoosterGlove::Execute() {
    M3Booster::Execute();
    Game::Sounds->Play("m3_booster_glove_activate_sound");
    Field->Matches->AddCellsUsedByUser(CellFrom, CellTo);
    for (Chip* chip : {ChipFrom, ChipTo}) {
        chip->Deformation->CompleteIfActive();
        chip->RemoveFromCellWithItems();
    }
    SetDepth(ChipFrom, ViewDepth::Glove, ViewDepth::Glove + 1);
    SetDepth(ChipTo, ViewDepth::GloveChip, ViewDepth::GloveChip + 1);
    Hand1 = ShowHand(ChipFrom, {});
    Hand2 = ShowHand(ChipTo, {this, &M3BoosterGlove::Exchange});
    Hand2->SetScale(-1, 1, 1);
}

SwfView* M3BoosterGlove::ShowHand(const Chip* chip, Engine::Call<void()> onComplete) const {
    auto* hand = M3View::Create<SwfView>(ViewType::M3BoosterGloveView);
    hand->Draw(chip->View->SceneObject, {});
    hand->SetDepth(chip->View->Depth() + 2);
    hand->PlayAnim(Name(AppearAnim), Field->Settings.GloveAppearDuration, std::move(onComplete));
    return hand;
}

void M3BoosterGlove::Exchange() {
    const float duration = Field->Settings.GloveDuration;
    for (SwfView* hand : {Hand1, Hand2}) hand->PlayAnim(Name(MoveAnim), duration);
    Tween.Reset({this, &M3BoosterGlove::HideHands});
    auto fly = [&](const Chip* chip, const Cell* from, const Cell* to) {
        Tween->Scale(chip->View->SceneTransform, Field->Settings.GloveChipScale, duration / 2)
            .SetRepeat(2, RepeatType::Yoyo);
        Tween->MoveBezier(chip->View->SceneTransform, from->Pos.XY(), to->Pos.XY(), duration)
            .SetEase(EaseType::SineInOut);
    };
    fly(ChipFrom, CellFrom, CellTo);
    fly(ChipTo, CellTo, CellFrom);
}

void M3BoosterGlove::HideHands() {
    const float duration = Field->Settings.GloveAppearDuration;
    Hand1->PlayAnim(Name(DisappearAnim), duration);
    Hand2->PlayAnim(Name(DisappearAnim), duration, {this, &M3BoosterGlove::Finish});
}

void M3BoosterGlove::Finish() {
    Cell *from = std::exchange(CellFrom, nullptr), *to = std::exchange(CellTo, nullptr);
    Chip *first = std::exchange(ChipFrom, nullptr), *second = std::exchange(ChipTo, nullptr);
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
    for (SwfView** hand : {&Hand1, &Hand2})
        if (SwfView* shown = std::exchange(*hand, nullptr)) shown->Kill();
    if (CellTo) {
        ChipFrom->AddToCellWithItems(CellFrom);
        ChipTo->AddToCellWithItems(CellTo);
        CellTo->Unlock(CellLocks::Hitting);
    }
    if (CellFrom) CellFrom->Unlock(CellLocks::Hitting);
    CellFrom = CellTo = nullptr;
    ChipFrom = ChipTo = nullptr;
    Tween.Kill();
    CellSelectorView.DisappearFast();
    M3Booster::Clear();
}

}  // namespace Games
