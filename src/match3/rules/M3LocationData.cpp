/*
 * Prepares what the next level starts from. Reset wipes the last level's choices and notes the
 * time and the state of the lives; SetPreBoosters then adds to the lists, so it belongs after
 * Reset.
 */
#include "match3/rules/M3LocationData.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"

namespace Games {

M3LocationData& M3LocationData::Reset(int levelNumber) {
    Json.reset();
    FromEditor = false;
    ResetTime = Game::ServerTime->Now();
    LivesIsInfin = Game::Lives->IsInfin();
    CollectItems.clear();
    KeysMaxNumOnField = 0;
    for (auto* list : {&PreBoosters, &PreBoostersByUser, &PreBoostersByAmulets, &HatPreBoosters}) list->clear();
    LevelNumber = levelNumber;
    LevelName = Game::Levels->GetLevelName(levelNumber);
    LevelFileName = Game::Levels->GetFileToPlay(levelNumber);
    return *this;
}

M3LocationData& M3LocationData::SetPreBoosters(std::span<const PrestartBoosterId> ids) {
    for (PrestartBoosterId id : ids) {
        // The full list gets the id in either case, and one of the two partial lists gets it as
        // well, by whether it is free at this moment.
        PreBoosters.push_back(id);
        (Game::PrestartBoosters->IsInfin(id) ? PreBoostersByAmulets : PreBoostersByUser).push_back(id);
    }
    return *this;
}

}  // namespace Games
