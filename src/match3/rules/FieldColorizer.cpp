/*
 * Gives colours to chips that have none, on the whole board at the level's start and then for what
 * each planned fall brings. A pass first fills two grids, the colours and the emitter rules of the
 * cells. CalcColors then replaces the zeros by the wave's type, perhaps after planting a match,
 * and the results go back to the chips. Colorize reads the faller's plan, so the paths must be
 * filled before it.
 */
#include "match3/rules/FieldColorizer.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/rules/ColorizingTypeChooser.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldLayers.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/M3Cross.h"

namespace Games {

static constexpr int Cols = FieldCells::Cols, Rows = FieldCells::Rows, Count = FieldCells::Count;

void FieldColorizer::Clear() {
    firstType = lastType = ColorizingType::None;
    cascadeNum = 0;
}

void FieldColorizer::ResetCascadeNum() {
    cascadeNum = 0;
    firstType = lastType = ColorizingType::Random;
}

static constexpr int EndlessCascade = 30;  // no level with colours to choose from comes near

const EmitterRule* FieldColorizer::GetRule(int col, int row) const {
    if (const EmitterRule* rule = rules(col, row)) return rule;
    Engine::Log::Error("Rule is empty! At: ({0}, {1})", col, row);
    return Field->Emitters->DefaultRule();
}

/// The colour that a chip brings into the grids, with the rule that governs it.
static int Take(const Chip* chip, const FieldEmitters& emitters, const EmitterRule*& rule) {
    rule = nullptr;
    if (!chip || !chip->Cans().Match()) return -1;
    rule = chip->Path->Rule ? chip->Path->Rule : emitters.FindRule(0);
    return chip->Color;
}

// ---- The level's start

void FieldColorizer::ColorizeAtStartLevel() {
    firstType = lastType = ColorizingType::NoMatchesSoft;
    for (int i = 0; i < Count; i++) colors[i] = Take(Field->Cells->List[i]->Chip, *Field->Emitters, rules[i]);
    // Keeps the zeros, so that a swap can be planted among them and the rest coloured anew.
    colorsBeforeColorizing = colors;
    CalcColors(lastType);
    if (!Field->Hints->HasEnabledSwap(colors, true)) {
        if (TryCreateSwap()) {
            // TryCreateSwap has painted its match into this copy; the second pass colours only the
            // zeros left around it.
            colors = colorsBeforeColorizing;
            CalcColors(lastType);
        } else if (!Field->Hints->HasEnabledBonuses()) {
            Engine::Log::Error("Cant create first Swap at level!!!");
        }
    }
    for (int i = 0; i < Count; i++)
        if (colors[i] > 0) Field->Cells->List[i]->Chip->SetColor(colors[i]);
    ResetCascadeNum();
    OnRecolorize();
}

bool FieldColorizer::TryCreateSwap() {
    FieldCells& cells = *Field->Cells;
    // A new order each time, so that the planted swap has no favourite place.
    ListUtils::Shuffle(cells.Shuffled);
    for (const Cell* from : cells.Shuffled) {
        if (!from->Cans().Swap() || colorsBeforeColorizing[from->Index] < 0) continue;
        for (const Cell* to : from->GetNeighborsShuffled())
            if (to && to->Cans().Swap() && TryCreateSwap(from, to)) return true;
    }
    return false;
}

/// As much of the cross as makes a match with its middle: two cells in a line, or a square. Nothing when there is none.
static M3Cross TakeMatch(const M3Cross& cross) {
    M3Cross taken;
    // Takes both cells from one side if it has them, else one from each; the two sides together
    // must have at least two. Left 1 and Right 3 give 0 and 2, Left 1 and Right 1 give 1 and 1.
    auto two = [](int first, int second) { return std::uint8_t(first >= 2 ? 2 : second >= 2 ? 0 : 1); };
    if (cross.Horizontal() >= 2) {
        taken.Left = two(cross.Left, cross.Right);
        taken.Right = 2 - taken.Left;
        return taken;
    }
    if (cross.Vertical() >= 2) {
        taken.Top = two(cross.Top, cross.Bot);
        taken.Bot = 2 - taken.Top;
        return taken;
    }
    static constexpr struct {
        Corners corner;
        std::uint8_t M3Cross::*side, M3Cross::*end;
    } squares[] = {{Corners::TopLeft, &M3Cross::Left, &M3Cross::Top},
        {Corners::TopRight, &M3Cross::Right, &M3Cross::Top}, {Corners::BotLeft, &M3Cross::Left, &M3Cross::Bot},
        {Corners::BotRight, &M3Cross::Right, &M3Cross::Bot}};
    // A corner alone makes no square: the two cells between it and the middle must be in the cross
    // as well.
    for (const auto& [corner, side, end] : squares)
        if (HasAny(cross.Corners, corner) && cross.*side && cross.*end) {
            taken.*side = taken.*end = 1;
            taken.Corners = corner;
            break;
        }
    return taken;
}

bool FieldColorizer::TryCreateSwap(const Cell* from, const Cell* to) {
    Grid<int>& grid = colorsBeforeColorizing;
    int a = grid[from->Index];
    const int b = grid[to->Index];
    std::swap(grid[from->Index], grid[to->Index]);
    M3Cross cross = M3Cross::CalcCross(grid, to->Col, to->Row, a, 0);
    // The arm that begins at from is cut, as that cell gives its chip away in the swap. With to on
    // the right of from it is the left arm. Squares on that side fall out too, since TakeMatch
    // asks for their side cell.
    if (to->Col > from->Col) cross.Left = 0;
    if (to->Col < from->Col) cross.Right = 0;
    if (to->Row > from->Row) cross.Top = 0;
    if (to->Row < from->Row) cross.Bot = 0;

    const M3Cross taken = TakeMatch(cross);
    if (taken == M3Cross()) {
        // Undone, so that the next pair is tried on an unchanged grid.
        std::swap(grid[from->Index], grid[to->Index]);
        return false;
    }
    // Chosen here and not in ColorizeCross, because from must get the same colour as the match.
    if (a == 0) a = GetRule(from->Col, from->Row)->GetColorRandom();
    ColorizeCross(taken, to->Col, to->Row, grid, a);
    // Puts the pair back as it stands before the swap: the match now lacks only its middle, which
    // the player brings over from from.
    grid[from->Index] = a;
    grid[to->Index] = b;
    return true;
}

// ---- Waves during play

void FieldColorizer::Colorize() {
    bool emitted = false;
    for (int i = 0; i < Count; i++) {
        // CalcColors will fill the zeros in colors; fallerColors keeps them, to tell afterwards
        // which chips are to be painted.
        colors[i] = fallerColors[i] = Take(Field->Faller->Chips[i], *Field->Emitters, rules[i]);
        emitted |= colors[i] == 0;
    }
    // A fall that only moves coloured chips is no wave: it neither counts nor changes the type.
    if (!emitted) return;
    const float now = Engine::Time::Frame();
    // Chips that come sooner than this after a wave began belong to it and take its type. They
    // don't move lastTime, so a long run of them still opens a new wave.
    if (now - lastTime >= Field->Settings.ChipDestroyDuration) StartWave(now);
    CalcColors(lastType);
    for (int i = 0; i < Count; i++)
        if (fallerColors[i] == 0) Field->Faller->Chips[i]->SetColor(colors[i]);
}

void FieldColorizer::StartWave(float now) {
    Field->Layers->CalcCountsLeftAndTotal();
    Field->Statistics->OnCascade();
    cascadeNum++;
    // The order matters: the choice goes by the number just raised, and for the second wave by the
    // previous lastType, which is replaced only here.
    lastType = ChooseColorizingType();
    lastTime = now;
    if (cascadeNum == 1) firstType = lastType;
    // Listeners can read the new number and type, but the wave's chips have no colours yet.
    OnRecolorize();
}

ColorizingType FieldColorizer::ChooseColorizingType() const {
    const HelpType help = Field->Settings.Help;
    auto harder = [](ColorizingType type) {
        return type == ColorizingType::NoMatchesHard || type == ColorizingType::NoMatchesSoft ||
            type == ColorizingType::NoBonusMatches;
    };
    // From the third wave on, and when the player isn't playing, ready matches are avoided so that
    // the cascade can run out.
    if (!Field->UserPlaying() || cascadeNum > 2) return ColorizingType::NoMatchesHard;
    // The second wave inherits only a type that holds matches back; help given to the first wave
    // turns into Random.
    if (cascadeNum == 2) return harder(lastType) ? lastType : ColorizingType::Random;
    if (help == HelpType::None || help == HelpType::Random || Field->Statistics->NumBuyingMoves > 0)
        return ColorizingType::Random;
    if (help == HelpType::Bad) return ColorizingType::NoMatchesHard;
    ColorizingType chosen = ColorizingTypeChooser::ChooseByCurve(*Field, help);
    // With Good the curve can't make the wave harder than Random; the other kinds of help that get
    // here take its choice as it is.
    return help == HelpType::Good && harder(chosen) ? ColorizingType::Random : chosen;
}

// ---- Colours by type

void FieldColorizer::CalcColors(ColorizingType type) {
    // A planted four is the whole gift, and the rest then avoids matches. Where no four fits, a
    // three is tried, and the rest is random whether or not it was planted.
    if (type == ColorizingType::WithBonusMatches && TryCreateMatch(4))
        return CalcColorsSimple(ColorizingType::NoMatchesSoft);
    if (type == ColorizingType::WithBonusMatches || type == ColorizingType::WithMatches) {
        TryCreateMatch(3);
        type = ColorizingType::Random;
    }
    CalcColorsSimple(type);
}

void FieldColorizer::CalcColorsSimple(ColorizingType type) {
    // Each colour is written into the grid at once, so the rules that avoid matches see it when
    // they choose for later cells.
    for (int col = 0; col < Cols; col++)
        for (int row = 0; row < Rows; row++)
            if (colors(col, row) == 0) colors(col, row) = GetColor(type, col, row);
}

int FieldColorizer::GetColor(ColorizingType type, int col, int row) const {
    // Chips of one colour would match for ever.
    const EmitterRule* rule = cascadeNum > EndlessCascade ? &Field->Emitters->AllColors() : GetRule(col, row);
    switch (type) {
        case ColorizingType::None:
        case ColorizingType::Random:
            return rule->GetColorRandom();
        case ColorizingType::NoMatchesHard:
            return rule->GetColorNoMatchesHard(colors, col, row);
        case ColorizingType::NoMatchesSoft:
            return rule->GetColorNoMatchesSoft(colors, col, row);
        case ColorizingType::NoBonusMatches:
            return rule->GetColorNoBonus(colors, col, row);
        // The two types that plant matches don't get here, as CalcColors has already turned them
        // into others.
        default:
            throw std::invalid_argument(Engine::Format("Unknown ColorizingType {0}", int(type)));
    }
}

bool FieldColorizer::TryCreateMatch(int length) {
    // The first fit wins, searched from the last column and from the bottom up.
    for (int col = Cols - 1; col >= 0; col--)
        for (int row = Rows - 1; row >= 0; row--)
            if (TryCreateMatch(length, col, row)) return true;
    return false;
}

bool FieldColorizer::TryCreateMatch(int length, int col, int row) {
    const int color = colors(col, row);
    const auto& allowed = Field->Emitters->DefaultRule()->Colors;
    // A match grows only from a chip that already has a colour, and only if the default rule lists
    // that colour.
    if (color <= 0 || std::ranges::find(allowed, color) == allowed.end()) return false;
    const M3Cross cross = M3Cross::CalcCross(colors, col, row, color, 0);
    M3Cross taken;
    if (cross.Horizontal() + 1 >= length) {
        // Trims the line to exactly length cells with the middle. For length 4, Left 2 and Right 3
        // give 2 and 1; Left 5 gives 3 and leaves 0 for the right.
        taken.Left = std::uint8_t(std::min<int>(cross.Left, length - 1));
        taken.Right = std::uint8_t(std::min<int>(cross.Right, length - 1 - taken.Left));
    } else if (cross.Vertical() + 1 >= length) {
        taken.Bot = std::uint8_t(std::min<int>(cross.Bot, length - 1));
        taken.Top = std::uint8_t(std::min<int>(cross.Top, length - 1 - taken.Bot));
    } else {
        return false;
    }
    ColorizeCross(taken, col, row, colors, color);
    return true;
}

void FieldColorizer::ColorizeCross(const M3Cross& cross, int col, int row, Grid<int>& grid, int color) const {
    if (color == 0) color = GetRule(col, row)->GetColorRandom();
    cross.GetCells(col, row, [&](int c, int r) { grid(c, r) = color; });
}

}  // namespace Games
