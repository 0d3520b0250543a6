#pragma once
#include "engine/Json.h"
#include "match3/rules/Match3StatisticsAction.h"
#include "wealth/BoosterId.h"
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class Field;

/// The record of the level that is being played; it can be read until the next one starts.
class Match3Statistics {
public:
    using Amounts = std::map<std::string, int, std::less<>>;
    static constexpr std::string_view CoinsSpentOnBoosters = "SpendBoostersInCoins", CoinsSpentOnMoves = "MovesByCoins",
                                      WatchVideoAds = "MovesByAds";

    Games::Field* Field = nullptr;                // none before the first level
    std::vector<Match3StatisticsAction> Actions;  // the oldest first
    std::int64_t StartTime = 0, EndTime = 0;
    Amounts Spent, Earned;

    void StartLevel();
    void EndLevel(int coinsSpentOnBoosters);
    void AddAction(const Match3StatisticsAction& action, int) { Actions.push_back(action); }
    void BuyMoves(int coins);
    void Spend(std::string_view name, int count) { Add(Spent, name, count); }
    void Earn(std::string_view name, int count) { Add(Earned, name, count); }
    void IncWatchVideoAds() { Spend(WatchVideoAds, 1); }
    int GetWatchVideoAds() const;
    int Duration() const { return int(EndTime - StartTime); }

    // What the board has counted.
    int CalcCoinsSpentOnBoosters() const;
    int GetNumUsingBooster(BoosterId id) const;
    int MovesSpent() const;
    int NumBuyingMoves() const;
    int TasksLeft() const;  // -1 before the first level
    bool UsedCheats() const;

    /// A list of numbers for each action up to the one that reached the goals; those after it are null.
    Engine::Json GetActions() const;

private:
    static void Add(Amounts& to, std::string_view name, int count);
};

}  // namespace Games
