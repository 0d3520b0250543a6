#pragma once
#include "analytics/Match3StatisticsAction.h"
#include <vector>

namespace Games {

/// The record of the level that is being played.
class Match3Statistics {
public:
    std::vector<Match3StatisticsAction> Actions;  // the oldest first

    void StartLevel() { Actions.clear(); }
    void AddAction(const Match3StatisticsAction& action, int etalon) { Actions.push_back(action); }
};

}  // namespace Games
