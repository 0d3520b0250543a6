#include "match3/rules/FieldHints.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/items/suns/FieldSuns.h"
#include "match3/rules/M3Cross.h"

namespace Games {

ItemType FieldHints::CalcMatchTypeAfterSwap(Grid<int>& colors, const Cell* from, const Cell* to) {
    int &a = colors[from->Index], &b = colors[to->Index];
    if (a == b) return ItemType::None;
    std::swap(a, b);
    auto made = [&](const Cell* cell, int color) {
        return color > 0 ? M3Cross::CalcCross(colors, cell->Col, cell->Row, color, color).CalcType() : ItemType::None;
    };
    ItemType strongest = BonusChip::GetMax(made(from, a), made(to, b));
    std::swap(a, b);
    return strongest;
}

FieldHints::Kind FieldHints::CalcKind(const Cell* from, const Cell* to) {
    auto bonus = [](const Chip* chip) { return chip && BonusChip::IsBonus(chip->Type); };
    auto sun = [](const Chip* chip) { return chip && chip->Type == ItemType::Sun; };
    const bool anyBonus = bonus(from->Chip) || bonus(to->Chip);
    if (from->Chip && to->Chip) return !anyBonus ? Simple : sun(from->Chip) || sun(to->Chip) ? NoKind : WithBonus;
    return (from->Chip || to->Chip) && !anyBonus ? WithEmpty : NoKind;
}

bool FieldHints::TryStartEnabledHint() {
    FieldCells& cells = *Field->Cells;
    hasSun = false;
    sunsPair = {};
    bool hasBonus = false;
    Pair found[NoKind][ClassesCount];
    auto isSun = [](const Cell* cell) { return cell->HittingItemType == ItemType::Sun; };
    auto look = [&](Cell* from, Cell* to) {
        if (!to || to->Locked()) return;
        ItemType made = to->Cans().Swap() ? CalcMatchTypeAfterSwap(cells.MatchColors, from, to) : ItemType::None;
        if (made == ItemType::None) {
            if (isSun(from) && isSun(to)) sunsPair = {from, to};
            return;
        }
        Kind kind = CalcKind(from, to);
        if (kind == NoKind) return;
        Class rank = made == ItemType::Sun                         ? Sun
            : made == ItemType::Bomb                               ? Bomb
            : made == ItemType::LightH || made == ItemType::LightV ? Light
            : made == ItemType::Spinner                            ? Spinner
                                                                   : Any;
        found[kind][rank] = found[kind][Any] = {from, to};
    };
    ListUtils::Shuffle(cells.Shuffled);
    for (Cell* cell : cells.Shuffled) {
        if (cell->Locked()) continue;
        if (cell->Cans().Swap()) {
            look(cell, cells.Find(cell->Col + 1, cell->Row));
            look(cell, cells.Find(cell->Col, cell->Row + 1));
        }
        hasBonus |= BonusChip::IsBonusNotSun(cell->HittingItemType);
        hasSun |= isSun(cell);
    }
    if (hasSun) {  // alone it can't be fired while no chip shows its colour
        Field->Suns->UpdateCountsOnField();
        hasSun = !Field->Suns->NoColorsToHit();
    }

    auto play = [this](const Pair& pair) {
        if (pair.from) hint.Play(pair.from, pair.to);
        return pair.from != nullptr;
    };
    for (int rank = Sun; rank < ClassesCount; rank++)
        if (play(found[Simple][rank]) || play(found[WithEmpty][rank])) return true;
    for (const Pair& pair : found[WithBonus])
        if (play(pair)) return true;
    return hasBonus;
}

bool FieldHints::TryStartAdditionalEnabledHint() {
    if (!sunsPair.from) return hasSun;
    hint.Play(sunsPair.from, sunsPair.to);
    return true;
}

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
    hint.Stop();
    hasSun = afterReShuffle = false;
    sunsPair = {};
}

}  // namespace Games
