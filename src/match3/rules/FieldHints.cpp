/*
 * Searches the board for swaps that would make a match and plays a hint for the best of them.
 * TryStartEnabledHint walks the cells in shuffled order, Try files a swap that makes something in
 * a table by kind and by strength, and ChooseBest reads that table in order of preference. The
 * same walk notes suns in hasSun and sunsPair, and TryStartAdditionalEnabledHint answers from
 * these two, so it has to be called after it. HasEnabledSwap is a separate yes-or-no search which
 * also works on a trial grid that differs from the board.
 */
#include "match3/rules/FieldHints.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/items/suns/FieldSuns.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/M3Cross.h"

namespace Games {

// The two colours are exchanged in the grid itself and put back before the return, so the caller's
// grid must be writable though it ends unchanged. With 1 in from and 2 in to, a is 2 after the
// swap, and the shape around from is looked up for colour 2.
ItemType FieldHints::CalcMatchTypeAfterSwap(Grid<int>& colors, const Cell* from, const Cell* to) {
    int &a = colors[from->Index], &b = colors[to->Index];
    // Equal colours leave the grid as it was, so the swap can make nothing new.
    if (a == b) return ItemType::None;
    std::swap(a, b);
    auto made = [&](const Cell* cell, int color) {
        // Zero and negative values are no colours that can match, so such a cell yields None.
        return color > 0 ? M3Cross::CalcCross(colors, cell->Col, cell->Row, color, color).CalcType() : ItemType::None;
    };
    ItemType strongest = BonusChip::GetMax(made(from, a), made(to, b));
    std::swap(a, b);
    return strongest;
}

// Two chips without a bonus are Simple, and one such chip beside a cell without a chip is
// WithEmpty. A bonus needs a second chip and no sun in the pair to count as WithBonus; everything
// else is NoKind and gets no hint.
FieldHints::Kind FieldHints::CalcKind(const Cell* from, const Cell* to) {
    auto bonus = [](const Chip* chip) { return chip && BonusChip::IsBonus(chip->Type); };
    auto sun = [](const Chip* chip) { return chip && chip->Type == ItemType::Sun; };
    const bool anyBonus = bonus(from->Chip) || bonus(to->Chip);
    if (from->Chip && to->Chip) return !anyBonus ? Simple : sun(from->Chip) || sun(to->Chip) ? NoKind : WithBonus;
    return (from->Chip || to->Chip) && !anyBonus ? WithEmpty : NoKind;
}

static bool IsSun(const Cell* cell) { return cell->HittingItemType == ItemType::Sun; }

/// Keeps the swap if it makes something, by what that is.
void FieldHints::Try(Cell* from, Cell* to, Found& found) {
    if (!Field->Swaps->CanExecute(from, to)) return;
    const ItemType made = CalcMatchTypeAfterSwap(Field->Cells->MatchColors, from, to);
    if (made == ItemType::None) {
        // Two suns that make no shape are kept aside, as they serve for the additional hint.
        if (IsSun(from) && IsSun(to)) sunsPair = {from, to};
        return;
    }
    const Kind kind = CalcKind(from, to);
    if (kind == NoKind) return;
    const Class rank = made == ItemType::Sun                   ? Sun
        : made == ItemType::Bomb                               ? Bomb
        : made == ItemType::LightH || made == ItemType::LightV ? Light
        : made == ItemType::Spinner                            ? Spinner
                                                               : Any;
    // A swap that makes a bomb fills both the Bomb slot and Any, so Any is set whenever its kind
    // has some swap. Later finds overwrite earlier ones, and the shuffled order varies which one
    // stays.
    found[kind][rank] = found[kind][Any] = {from, to};
}

FieldHints::Pair FieldHints::ChooseBest(const Found& found) {
    // Strength goes before kind: a bomb made with an empty cell wins over a light made by two
    // chips. Swaps that use up a bonus are looked at last, when neither other kind has any.
    for (int rank = Sun; rank < ClassesCount; rank++)
        for (Kind kind : {Simple, WithEmpty})
            if (found[kind][rank].from) return found[kind][rank];
    for (const Pair& pair : found[WithBonus])
        if (pair.from) return pair;
    return {};
}

bool FieldHints::TryStartEnabledHint() {
    FieldCells& cells = *Field->Cells;
    hasSun = false;
    sunsPair = {};
    bool hasBonus = false;
    Found found;
    ListUtils::Shuffle(cells.Shuffled);
    for (Cell* cell : cells.Shuffled) {
        if (cell->Locked() || !cell->Items.Has(ItemType::Bg)) continue;
        // Looking right and down is enough, since the left and upper pairs come up from the other
        // cell.
        for (Direction side : {Direction::Right, Direction::Bottom}) Try(cell, cell->Neighbors[int(side)], found);
        hasBonus |= BonusChip::IsBonusNotSun(cell->HittingItemType);
        hasSun |= IsSun(cell);
    }
    if (hasSun) {  // alone it can't be fired while no chip shows its colour
        Field->Suns->UpdateCountsOnField();
        hasSun = !Field->Suns->NoColorsToHit();
    }
    const Pair best = ChooseBest(found);
    if (best.from) hint.Play(best.from, best.to);
    // With a bonus but no swap this is true although no hint plays.
    return best.from || hasBonus;
}

bool FieldHints::TryStartAdditionalEnabledHint() {
    if (!sunsPair.from) return hasSun;
    hint.Play(sunsPair.from, sunsPair.to);
    return true;
}

// Each cell is compared with the previous column and the previous row, so no pair is tried twice.
// Neighbours are also asked for beyond the edge, which is why takesPart checks for null. Cells
// hold the rules about swapping, while the colours come from the grid passed in.
bool FieldHints::HasEnabledSwap(Grid<int>& colors, bool enabledSunsToSwap) const {
    const FieldCells& cells = *Field->Cells;
    auto takesPart = [&](const Cell* cell) {
        return cell && cell->Cans().Swap() && (enabledSunsToSwap || cell->HittingItemType != ItemType::Sun);
    };
    for (int col = 0; col < FieldCells::Cols; col++)
        for (int row = 0; row < FieldCells::Rows; row++) {
            const Cell* cell = cells.Find(col, row);
            if (!takesPart(cell)) continue;
            for (const Cell* other : {cells.Find(col - 1, row), cells.Find(col, row - 1)})
                if (takesPart(other) && CalcMatchTypeAfterSwap(colors, cell, other) != ItemType::None) return true;
        }
    return false;
}

bool FieldHints::HasEnabledBonuses() const {
    const auto& cells = Field->Cells->List;
    return std::ranges::any_of(
        cells, [](const Cell* cell) { return !cell->Locked() && cell->Cans().HitByDoubleClick(); });
}

void FieldHints::Clear() {
    hint.Clear();
    hasSun = afterReShuffle = false;
    sunsPair = {};
}

}  // namespace Games
