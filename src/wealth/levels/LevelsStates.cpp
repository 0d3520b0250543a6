/*
 * Keeps the count of completed levels and lost games, together with the attempts and drawn file of
 * one level, the last. Whatever writes to a level goes through StartLevel, which drops the state
 * of the previous one. ReadStates takes both the present form of the save and the older one with a
 * state for each level; GetStates writes the present form.
 */
#include "wealth/levels/LevelsStates.h"
#include "engine/Log.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/Numbers.h"
#include <limits>

namespace Games {

using Engine::Json;

void LevelsStates::StartLevel(int level) {
    // Starting the same level again keeps its attempts and its file name.
    if (level == lastLevelId && lastLevelState) return;
    lastLevelId = level;
    lastLevelState.emplace();
}

void LevelsStates::IncAttempts(int level) {
    StartLevel(level);
    lastLevelState->Attempts++;
}

int LevelsStates::GetAttempts(int level) const {
    return level == lastLevelId && lastLevelState ? lastLevelState->Attempts : 0;
}

std::string LevelsStates::GetFixedLevelName(int level) const {
    if (!lastLevelState) return {};
    if (level == lastLevelId) return lastLevelState->FixedLevelName;
    Engine::Log::Warning("Last LevelState is not found. Requested id: {0}, saved id : {1}", level, lastLevelId);
    return {};
}

void LevelsStates::SetFixedLevelName(int level, std::string name) {
    StartLevel(level);
    lastLevelState->FixedLevelName = std::move(name);
}

// The comparison adds 1 or 0, so the count stops at the largest int instead of overflowing.
void LevelsStates::IncLosesTotal() { LosesTotal += LosesTotal < std::numeric_limits<int>::max(); }

static LevelStates ReadLevel(const Json& data) {
    if (!data.IsObject()) return {};
    return {DictUtils::ReadCount(data, "attempts"), data["fixed_level_name"].Text()};
}

void LevelsStates::ReadStates(const Json& data) {
    *this = {};
    NumCompleted = DictUtils::ReadCount(data, "num_completed");
    LosesTotal = DictUtils::ReadCount(data, "loses_total", std::numeric_limits<int>::max());
    lastLevelId = DictUtils::ReadInt(data, "last_level_id");
    // The present form wins. GetStates writes "items" empty, so a save without a last state
    // doesn't end up in ReadItems.
    if (data["last_level_state"].IsObject()) lastLevelState = ReadLevel(data["last_level_state"]);
    else if (data["items"].IsObject() && data["items"].Size()) ReadItems(data["items"]);
}

/// Older saves kept every level by its number. What they lost follows from their attempts.
void LevelsStates::ReadItems(const Json& items) {
    // The total is counted anew from the items, whatever was read before.
    LosesTotal = 0;
    for (const auto& [key, level] : items.Entries()) {
        // The entry that comes last stays as the last level; a key that is no number counts as 0.
        lastLevelId = Numbers::TryParse<int>(key).value_or(0);
        lastLevelState = ReadLevel(level);
        // With 5 completed, level 6 is current and its 3 attempts count as 3 losses. Level 4 with
        // 3 attempts adds 2, as one of them was the win. Level 9 adds none.
        const int attempts = lastLevelState->Attempts, current = NumCompleted + 1;
        if (lastLevelId == current) LosesTotal += attempts;
        else if (lastLevelId < current && attempts > 1) LosesTotal += attempts - 1;
    }
}

Json LevelsStates::GetStates() const {
    Json last;
    if (lastLevelState) {
        const std::string& name = lastLevelState->FixedLevelName;
        last = Json::Object()
                   .Set("attempts", lastLevelState->Attempts)
                   .Set("fixed_level_name", name.empty() ? Json() : Json(name));
    }
    Json states = Json::Object();
    states.Set("num_completed", NumCompleted).Set("items", Json::Object()).Set("loses_total", LosesTotal);
    states.Set("last_level_id", lastLevelId).Set("last_level_state", std::move(last));
    return states;
}

}  // namespace Games
