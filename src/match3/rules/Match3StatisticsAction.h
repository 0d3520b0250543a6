#pragma once
#include <array>
#include <string>

namespace Games {

enum class FieldActionType { Swap = 1, Booster, BuyMoves, PreBoost, PreBoostHat, DoubleClick, None, Complete };

/// The board after something that the player did.
struct Match3StatisticsAction {
    FieldActionType Type = FieldActionType::None;
    int SubType = 0;  // booster, moves bought or how the level ended
    int Help = 0, HelpSuper = 0;
    int Falls = 0, FallsSuper = 0;
    int MovesLeft = 0, MovesTotal = 0;
    int TasksLeft = 0, TasksTotal = 0;
    int ObstaclesLeft = 0, ObstaclesTotal = 0;
    int BonusesOnField = 0, BonusesUsedSimple = 0, BonusesUsedUnion = 0;
    int LayersLeft = 0;
    int TaskEthalon = 0;

    /// As the server reads them.
    std::array<int, 17> ToArray() const;
    std::string ToString(int actionNumber, int tasksEtalon) const;
    std::string ToStringOnCascade() const;
};

}  // namespace Games
