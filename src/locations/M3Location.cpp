/*
 * Plays a level with the common assets and settles its result on the spot: rewards are taken as
 * the win is counted, and a loss spends a life and goes to the statistics.
 */
#include "locations/M3Location.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "locations/panels/M3Panels.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldPreBoosters.h"
#include "match3/rules/FieldTasks.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

static const M3ResBridge commonAssets;

M3Location::M3Location(LocationId id)
    : GlintmereM3Location(id, "M3Location", std::make_unique<M3Panels>(), commonAssets) {}

void M3Location::Start() {
    // Before the board is drawn, which begins to place them.
    Field->PreBoosters->Add(Data.HatPreBoosters, Data.HatPreBoosters);
    GlintmereM3Location::Start();
}

void M3Location::OnLevelStartWin() {
    if (CountWin()) LastWinReward.Take();
}

void M3Location::OnLevelWin(int totalCoins) {
    // Level 0 is neither paid nor left here.
    if (Data.LevelNumber == 0) return;
    Reward coins;
    coins.AddRewardItem(std::make_unique<RewardCoins>(totalCoins));
    // The coins join LastWinReward for the record, but only they are taken here. The rest was
    // taken in OnLevelStartWin and would be paid twice.
    LastWinReward.Merge(coins);
    coins.Take();
    LeaveWon();
}

void M3Location::LoseOrExit(bool lose, bool countLoss) {
    if (!Counts()) return;
    // Without countLoss the life is still spent and the loss still tracked.
    if (countLoss) Game::Levels->Lose();
    Game::Lives->SpendOccupied();
    Game::Statistics->TrackLoseLevel(Data, Field->Tasks->List, lose);
}

}  // namespace Games
