/*
 * Writes one statistics record in three forms: a bare array of numbers, and two lines of text for
 * people. They hold no state of their own, but the order of their values is fixed by hand and must
 * be kept in step with the fields.
 */
#include "match3/rules/Match3StatisticsAction.h"
#include "core/HelpType.h"
#include "engine/Log.h"

namespace Games {

std::array<int, 17> Match3StatisticsAction::ToArray() const {
    // The values have no names here, so their order is the format. A value more than 17 won't
    // compile, but one fewer would silently leave a zero at the end.
    return {int(Type), SubType, Help, HelpSuper, Falls, FallsSuper, MovesLeft, MovesTotal, TasksLeft, TasksTotal,
        ObstaclesLeft, ObstaclesTotal, BonusesOnField, BonusesUsedSimple, BonusesUsedUnion, LayersLeft, TaskEthalon};
}

std::string Match3StatisticsAction::ToString(int actionNumber, int tasksEtalon) const {
    // The expected number of tasks comes from the caller here, not from TaskEthalon. Falls is
    // printed as cascades and FallsSuper as matchable cells, while LayersLeft isn't printed.
    return Engine::Format(
        "Action {0}. Type: {1}. SubType: {2}. Help: {3}({4}). Colorizing: {5}({6}). Cascades: {7}. "
        "MatchableCells: {8}. Moves: {9}/{10}. Tasks: {11}/{12}. TasksEtalon: {13}. Obstacles: {14}/{15}. "
        "Bonuses (simple/union/onField): {16}/{17}/{18}",
        actionNumber, Type, SubType, Help, HelpType(Help), HelpSuper, ColorizingType(HelpSuper), Falls, FallsSuper,
        MovesLeft, MovesTotal, TasksLeft, TasksTotal, tasksEtalon, ObstaclesLeft, ObstaclesTotal, BonusesUsedSimple,
        BonusesUsedUnion, BonusesOnField);
}

std::string Match3StatisticsAction::ToStringOnCascade() const {
    return Engine::Format(
        "OnCascade: SubType: {0}. Help: {1}({2}). Colorizing: {3}({4}). Cascades: {5}. MatchableCells: {6}. "
        "Moves: {7}/{8}. Tasks: {9}/{10}. TaskEthalon: {11}. Obstacles: {12}/{13}. "
        "Bonuses (simple/union/onField): {14}/{15}/{16}",
        SubType, Help, HelpType(Help), HelpSuper, ColorizingType(HelpSuper), Falls, FallsSuper, MovesLeft, MovesTotal,
        TasksLeft, TasksTotal, TaskEthalon, ObstaclesLeft, ObstaclesTotal, BonusesUsedSimple, BonusesUsedUnion,
        BonusesOnField);
}

}  // namespace Games
