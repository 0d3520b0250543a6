/*
 * Carries out an exchange of two chips. Execute first tries to unite two bonuses and otherwise
 * makes an ordinary swap, which stands or runs there and back. Both ways take time and end in
 * ExecuteComplete, which unlocks the cells, fires what the move set off, calls the field's Hit and
 * then Clear. Until then Executing turns further swaps away, and the cells and chips are kept as
 * shared state. FindMatches stands apart: it tries a swap on the colour map alone, and the hint
 * uses it too.
 */
#include "match3/rules/Swap.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/bonuses/Bomb.h"
#include "match3/items/bonuses/Light.h"
#include "match3/items/spinners/Spinner.h"
#include "match3/items/suns/Sun.h"
#include "match3/rules/FieldMatches.h"
#include "match3/rules/FieldStatistics.h"

namespace Games {

static constexpr float ScaleOver = 1.4f, ScaleUnder = .6f;

// Tells whether the move stands. After false for a swap without a match, Executing stays set until
// the chips have come back.
bool Swap::Execute(Cell* from, Cell* to) {
    if (Executing) {
        Engine::Log::Error("FieldSwapper already Executing!");
        return false;
    }
    Executing = true;
    cellFrom = from, cellTo = to;
    chipFrom = from->Chip, chipTo = to->Chip;
    sunsUnion = false;
    if (!TryExecuteBonusesUnion()) return TryExecuteNormalSwap();
    Game::Sounds->Play("m3_bonus_create_by_union_sound");
    field->Statistics->NumBonusesUnionCreated++;
    cellFrom->Lock(CellLocks::Swapping);
    cellTo->Lock(CellLocks::Swapping);
    // The union looks after these chips itself; with null here, ExecuteComplete won't put them to
    // rest.
    chipFrom = chipTo = nullptr;
    autoHitFrom = false, autoHitTo = true;
    return true;
}

void Swap::Clear() {
    Executing = false;
    tween.Kill();
    cellFrom = cellTo = nullptr;
    chipFrom = chipTo = nullptr;
    autoHitFrom = autoHitTo = sunsUnion = false;
    cells.clear();
}

/// The bonus that remains ends in cellTo, which is hit when the union is complete.
bool Swap::TryExecuteBonusesUnion() {
    // A swap with an empty cell can't unite anything.
    if (!chipFrom || !chipTo) return false;
    chipFrom->Deformation->CompleteIfActive();
    chipTo->Deformation->CompleteIfActive();
    const ItemType from = chipFrom->Type, to = chipTo->Type;
    auto light = [](ItemType type) { return type == ItemType::LightH || type == ItemType::LightV; };
    auto bomb = [](ItemType type) { return type == ItemType::Bomb; };
    const Engine::Call<void()> done(this, &Swap::ExecuteComplete);

    if ((light(from) || bomb(from)) && (light(to) || bomb(to))) {
        TakeRiders();
        if (bomb(from) && bomb(to)) {
            static_cast<Bomb*>(chipTo.Get())->UniteWithBomb(chipFrom.Get(), done);
        } else {
            auto* cross = field->Items->Create<LightX>(ItemType::LightX);
            // A light with a bomb asks for 1, two lights for 0.
            cross->SetAdditionalHalfWidth(bomb(from) || bomb(to) ? 1 : 0);
            cross->AppearByUnite(cellTo, chipFrom.Get(), chipTo.Get(), done);
        }
        return true;
    }
    auto simple = [](ItemType type) { return BonusChip::IsBonusNotSun(type) && type != ItemType::LightX; };
    // A pair of suns is settled here, so the next branch meets a sun only in cellFrom.
    if (to == ItemType::Sun && (from == ItemType::Sun || simple(from))) {
        TakeRiders();
        sunsUnion = from == ItemType::Sun;
        static_cast<Sun*>(chipTo.Get())->UniteWithBonus(chipFrom.Get(), false, done);
        return true;
    }
    if (from == ItemType::Sun && simple(to)) {
        TakeRiders();
        // Brings the sun into cellTo, the cell that is hit at the end. chipFrom still names the
        // sun after that, although it now lies in cellTo.
        SwapChipsLogic();
        cellTo->Refresh();
        static_cast<Sun*>(chipFrom.Get())->UniteWithBonus(chipTo.Get(), true, done);
        return true;
    }
    if ((to == ItemType::Spinner && simple(from)) || (from == ItemType::Spinner && simple(to))) {
        TakeRiders();
        // A spinner already in cellTo does the uniting from its place; only when cellTo holds
        // something else does the one from cellFrom move.
        const bool moves = to != ItemType::Spinner;
        Chip *spinner = moves ? chipFrom.Get() : chipTo.Get(), *other = moves ? chipTo.Get() : chipFrom.Get();
        static_cast<Spinner*>(spinner)->UniteWithBonus(static_cast<BonusChip*>(other), moves, done);
        return true;
    }
    return false;
}

/// What lies on two that unite goes first: a bubble would take their hit, and leave them half united.
void Swap::TakeRiders() {
    for (Cell* cell : {cellFrom, cellTo}) {
        if (Item* key = cell->Items.Get(ItemType::Key)) key->Hit();
        // If the chip itself would take the hit, nothing covers it, and hitting the cell now would
        // fire the bonus before the union.
        if (cell->HittingItemType == cell->Chip->Type) continue;
        cell->Lock(CellLocks::Hitting);
        cell->HitItem();
    }
}

bool Swap::TryExecuteNormalSwap() {
    // Crosswise, because each chip is judged in the cell where it would arrive. This and the
    // search for matches come before the chips are exchanged, since they decide whether that
    // happens at all.
    autoHitFrom = CalcAutoHit(chipTo.Get(), chipFrom.Get(), cellFrom);
    autoHitTo = CalcAutoHit(chipFrom.Get(), chipTo.Get(), cellTo);
    FindMatches(cellFrom, cellTo, cells);
    const bool stands = !cells.empty() || autoHitFrom || autoHitTo;
    if (stands) SwapChipsLogic();
    // The pair is locked for a failed swap too, as its chips are on their way there and back.
    cellFrom->Lock(CellLocks::Swapping);
    cellTo->Lock(CellLocks::Swapping);
    for (Cell* cell : cells)
        if (!cell->Locked()) cell->Lock(CellLocks::Swapping);
    PlayEffects(!stands);
    return stands;
}

/// Does the chip fire by itself once it is in that cell?
bool Swap::CalcAutoHit(Chip* chip, const Chip* partner, const Cell* cell) {
    if (!chip) return false;
    switch (chip->Type) {
        case ItemType::Spinner:
        case ItemType::LightH:
        case ItemType::LightV:
        case ItemType::Bomb:
            return true;
        case ItemType::Sun:
            // A sun needs a partner to take a colour from. Swapped into an empty cell, or into one
            // that a sun can't hit, it doesn't fire.
            if (!partner || !cell->Cans().HitBySun()) return false;
            // More than a test: it also stores the colour that the sun will hit.
            static_cast<Sun*>(chip)->ColorToHit = partner->Color;
            return true;
        default:
            return false;
    }
}

void Swap::FindMatches(const Cell* from, const Cell* to, std::vector<Cell*>& found) {
    FieldCells& cells = *from->Field->Cells;
    Grid<int>& colors = cells.MatchColors;
    // Changes the field's shared colour map for a moment. The swap at the end undoes it, so the
    // function must not return in between.
    std::swap(colors[from->Index], colors[to->Index]);
    for (const Cell* cell : {from, to}) {
        const int color = colors[cell->Index];
        if (color <= 0) continue;
        // In a row A A B A, swapping the last two gives A A A B: the third cell then has Left 2, a
        // plain line, and three cells are found.
        M3Cross cross = M3Cross::CalcCross(colors, cell->Col, cell->Row, color, color).CropForMatch();
        if (cross.CalcType() == ItemType::None) continue;
        // Adds to the list without clearing it. When both cells lie in the same shape, a cell can
        // be listed twice.
        cross.GetCells(cell->Col, cell->Row, [&](int col, int row) { found.push_back(cells.Find(col, row)); });
    }
    std::swap(colors[from->Index], colors[to->Index]);
}

void Swap::SwapChipsLogic() {
    // Both chips leave before either arrives, so a cell doesn't have to hold two at once. A null
    // chip leaves the other cell empty.
    for (const auto& chip : {chipFrom, chipTo})
        if (chip) chip->RemoveFromCellWithItems();
    if (chipFrom) chipFrom->AddToCellWithItems(cellTo);
    if (chipTo) chipTo->AddToCellWithItems(cellFrom);
}

void Swap::PlayEffects(bool fake) {
    if (fake) Game::Sounds->Play("m3_swap_fail_sound");
    tween.Reset({this, &Swap::ExecuteComplete});
    // chipFrom shrinks and chipTo grows on the way, so they seem to pass under and over each
    // other.
    MoveTo(chipFrom.Get(), cellTo, ViewDepth::Swapped, ScaleUnder, fake);
    MoveTo(chipTo.Get(), cellFrom, ViewDepth::Appearing, ScaleOver, fake);
}

void Swap::MoveTo(Chip* chip, const Cell* cell, int depth, float scale, bool fake) {
    if (!chip) return;
    chip->Deformation->StopIfActive();
    chip->View->SetDepth(depth);
    Engine::Transform* view = chip->View->SceneTransform;
    view->SetLocalScale(1);
    const float duration = field->Settings.SwapDuration * (fake ? .75f : 1);
    tween->Move(view, cell->Pos.XY(), duration).SetEase(EaseType::SineInOut).SetRepeat(fake ? 2 : 1, RepeatType::Yoyo);
    // Half the move's time and twice its passes, so both end together and the scale is back at 1.
    // With a SwapDuration of .2 a real swap moves for .2 and scales 2 times .1; a failed one moves
    // 2 times .15 and scales 4 times .075.
    tween->Scale(view, scale, duration / 2).SetEase(EaseType::SineInOut).SetRepeat(fake ? 4 : 2, RepeatType::Yoyo);
}

void Swap::ExecuteComplete() {
    // Must come before the field is hit: Match prefers these cells when it places a bonus.
    field->Matches->AddCellsUsedByUser(cellFrom, cellTo);
    PutToRest(chipFrom.Get());
    PutToRest(chipTo.Get());
    chipFrom = chipTo = nullptr;
    // Matched cells got the lock only if they were free, and may be listed twice. The pair was
    // locked without asking, so it is unlocked separately.
    for (Cell* cell : cells)
        if (cell != cellFrom && cell != cellTo) cell->UnlockSoft(CellLocks::Swapping);
    cellFrom->Unlock(CellLocks::Swapping);
    cellTo->Unlock(CellLocks::Swapping);
    if (autoHitTo) {
        cellTo->Lock(CellLocks::Hitting);
        if (sunsUnion) cellTo->HitItem();
        else cellTo->Hit();
    }
    // The hit on cellTo may already have locked this cell, and then it isn't hit again.
    if (autoHitFrom && !cellFrom->Locked()) {
        cellFrom->Lock(CellLocks::Hitting);
        cellFrom->Hit();
    }
    field->Hit();
    // Comes last, since it forgets the cells used above and lets the next swap begin.
    Clear();
}

void Swap::PutToRest(Chip* chip) {
    if (!chip) return;
    if (chip->Type == ItemType::Sun) static_cast<Sun*>(chip)->HitFieldFirst = true;
    // The hit may find a chip that has lost its view or its cell meanwhile; there is no place to
    // put it then.
    if (!chip->View || !chip->Cell) return;
    chip->View->SetDepth(ViewDepth::Chips);
    // Also gives it the depth of its new row.
    chip->View->SetPosition(chip->Cell->Pos);
}

}  // namespace Games
