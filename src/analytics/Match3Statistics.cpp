#include "analytics/Match3Statistics.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldStatistics.h"

namespace Games {

using Engine::Json;

void Match3Statistics::StartLevel() {
    Spent.clear();
    Earned.clear();
    Actions.clear();
    StartTime = Game::ServerTime->Now();
    EndTime = 0;
}

void Match3Statistics::EndLevel(int coinsSpentOnBoosters) {
    EndTime = Game::ServerTime->Now();
    Spend(CoinsSpentOnBoosters, coinsSpentOnBoosters);
}

void Match3Statistics::BuyMoves(int coins) {
    if (Field) Field->Statistics->OnBuyMoves();
    Spend(CoinsSpentOnMoves, coins);
}

int Match3Statistics::GetWatchVideoAds() const {
    auto found = Spent.find(WatchVideoAds);
    return found == Spent.end() ? 0 : found->second;
}

int Match3Statistics::CalcCoinsSpentOnBoosters() const {
    return Field ? Field->Statistics->CalcCoinsSpentOnBoosters() : 0;
}
int Match3Statistics::GetNumUsingBooster(BoosterId id) const {
    return Field ? Field->Statistics->GetNumUsingBooster(id) : 0;
}
int Match3Statistics::MovesSpent() const { return Field ? Field->Statistics->MovesSpent() : 0; }
int Match3Statistics::NumBuyingMoves() const { return Field ? Field->Statistics->NumBuyingMoves : 0; }
int Match3Statistics::TasksLeft() const { return Field ? Field->Statistics->Current().TasksLeft : -1; }
bool Match3Statistics::UsedCheats() const { return Field && Field->Statistics->UsedCheats; }

Json Match3Statistics::GetActions() const {
    Json all = Json::Array();
    bool reached = false;
    for (const Match3StatisticsAction& action : Actions) {
        Json values;
        if (!reached)
            for (int value : action.ToArray()) values.Add(value);
        reached |= action.TasksLeft < 1;
        all.Add(std::move(values));
    }
    return all;
}

void Match3Statistics::Add(Amounts& to, std::string_view name, int count) {
    auto found = to.find(name);
    if (found == to.end()) to.emplace(name, count);
    else found->second += count;
}

}  // namespace Games
