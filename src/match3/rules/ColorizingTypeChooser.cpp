/*
 * Compares the layers left on the board with a target that falls as moves are spent, and turns the
 * difference into a way of colouring new chips. At or below the target it withholds matches of
 * some kind; further above it, it grants them, provided enough moves have been made.
 */
#include "match3/rules/ColorizingTypeChooser.h"
#include "core/Game.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/rules/FieldLayers.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "wealth/LevelsManager.h"

namespace Games {

static constexpr float PI_05 = 1.5707963f;

int ColorizingTypeChooser::CalcTasksTo(HelpType help, int layersTotal) {
    // A target below zero keeps the curve steeper to the end: for Good, 50 layers give -10 and 200
    // give -20.
    return help == HelpType::Good ? int(std::min(-10.f, -.1f * float(layersTotal))) : 6;
}

int ColorizingTypeChooser::CalcEtalon(HelpType help, int layersTotal, float done) {
    // Each formula takes k from 1 at the start to about 0 after the last move; they differ in the
    // path between. Linear, 100 layers, half the moves: .5 * (100 - 6) + 6 = 53.
    float k;
    if (help == HelpType::CurveSineOld) k = std::sin(done * -PI_05) + 1;
    else if (help == HelpType::CurveLinear) k = 1 - done;
    else k = (1 - done) * 2 + std::sin((done + 1) * -PI_05);
    int to = CalcTasksTo(help, layersTotal);
    return int(k * float(layersTotal - to) + float(to));
}

int ColorizingTypeChooser::CalcBonusesOnField(const Field& field) {
    const auto& cells = field.Cells->List;
    return int(
        std::ranges::count_if(cells, [](const Cell* cell) { return BonusChip::IsBonus(cell->HittingItemType); }));
}

ColorizingType ColorizingTypeChooser::ChooseByCurve(const Field& field, HelpType help) {
    const int movesDone = field.Steps->Done(), movesTotal = field.Steps->Total();
    // Also keeps the division below from a zero total.
    if (movesDone == 0 || movesTotal == 0) return ColorizingType::Random;
    const int left = field.Layers->Left, total = field.Layers->Total;
    const float done = float(movesDone) / float(movesTotal);
    const int etalon = field.Statistics->TasksEtalon = CalcEtalon(help, total, done);
    // The lag as a share of all layers: 60 left against a target of 53, out of 100, is .07.
    const float gap = total ? float(left - etalon) / float(total) : 0;

    if (left < etalon) return ColorizingType::NoMatchesHard;
    if (left == etalon) return ColorizingType::NoBonusMatches;
    const auto& settings = Game::Levels->Settings().ColorizeSettings;
    // In the first quarter of the moves a lag brings no help yet.
    if (done < .25f || gap < settings.WithMatchesCoefficient) return ColorizingType::Random;
    if (gap < settings.WithBonusMatchesCoefficient) return ColorizingType::WithMatches;
    const int bonuses = CalcBonusesOnField(field);
    // A wide lag asks for bonus matches only while bonuses are scarce: none on the board, or fewer
    // than 5 for Good.
    return bonuses <= 0 || (help == HelpType::Good && bonuses < 5) ? ColorizingType::WithBonusMatches
                                                                   : ColorizingType::WithMatches;
}

}  // namespace Games
