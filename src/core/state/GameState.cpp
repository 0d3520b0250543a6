/*
 * Keeps a player's record as one JSON object, with id, version, time and lock also held in fields.
 * PrepareNewSaving gathers the record from the managers that Game::Saver lists, and
 * ApplyToGameManagers hands it back to them. SetStates takes in a record from elsewhere and sets
 * the fields from it. Numbers are read with a fallback and kept within limits, so that damaged
 * values don't stop a save from opening. Compare tells which of two records can replace the other.
 */
#include "core/state/GameState.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/state/GameStateCrypto.h"
#include "core/state/GameStateSaver.h"
#include "engine/Log.h"
#include "foundation/utils/DictUtils.h"
#include <algorithm>

namespace Games {

using Engine::Json;

// Stands for a missing part. GetData returns a reference to it, so it has to outlive every call.
const Json none;

/// A save that was damaged somehow still has to open.
template <class T>
static T ReadSoundly(
    std::string_view what, T otherwise, T (*read)(const Json&, std::string_view, T), const Json& from) {
    try {
        return read(from, what, otherwise);
    } catch (const std::exception& e) {
        Engine::Log::Warning("GameState: {0}", e.what());
        return otherwise;
    }
}

/// Within what a sound save can hold.
static std::int64_t ReadNumber(std::string_view key, std::int64_t max, const Json& from) {
    // A missing or unreadable number gives 0, a negative one is raised to 0, and one above max
    // becomes max.
    return std::clamp<std::int64_t>(ReadSoundly<std::int64_t>(key, 0, DictUtils::ReadLong, from), 0, max);
}

void GameState::PrepareNewSaving() {
    // Raised before the record is built, as the new number is written into it: version 7 is saved
    // as 8.
    Version++;
    Time = Game::ServerTime->Now();
    Json states = Json::Object();
    states.Set("save_id", Id).Set("version", Version).Set("time", Time);
    if (const std::int64_t behind = Game::ServerTime->GetBehind()) states.Set("clock_behind", behind);
    states.Set("lock", LockState.GetStates());
    for (const SavedManager& manager : Game::Saver->Managers) states.Set(manager.key, manager.get());
    // The record is built aside, so if a manager throws while giving its state, the old States
    // stay as they were.
    States = std::move(states);
}

bool GameState::ApplyToGameManagers() const {
    // All managers are cleared before the first one reads, so none reads while another still holds
    // the state of the former record.
    for (const SavedManager& manager : Game::Saver->Managers)
        if (manager.clear) manager.clear();
    // An empty record is a new player's and counts as good. Any other needs all the basic parts.
    bool good = States.Entries().empty() || IsWhole();
    Game::ServerTime->CompareWithSave(Time, ReadNumber("clock_behind", ServerTime::Latest, States));
    for (const SavedManager& manager : Game::Saver->Managers) {
        try {
            manager.read(manager.readsWholeRecord ? States : GetData(manager.key, States));
        } catch (const PartlyRead& e) {
            Engine::Log::Error("Of the saved \"{0}\" {1}", manager.key, e.what());
            good = false;
        } catch (const std::exception& e) {
            Engine::Log::Error("The saved \"{0}\" can't be read and starts afresh: {1}", manager.key, e.what());
            // The manager must accept an empty state without throwing, because nothing catches an
            // exception from this call. After PartlyRead, by contrast, the manager keeps what it
            // has read.
            manager.read(none);
            good = false;
        }
    }
    CheckSyncTime();
    return good;
}

void GameState::CheckSyncTime() const {
    std::int64_t now = Game::ServerTime->Now();
    if (now >= Time) return;
    Game::Statistics->TrackOutOfSyncTime();
    Engine::Log::Warning(
        "!! OutOfSyncTime: now {0} < saving {1}", ServerTime::UnixToLocalStr(now), ServerTime::UnixToLocalStr(Time));
}

void GameState::Read(std::string_view text) { SetStates(GameStateCrypto::Decode(text)); }

void GameState::SetStates(Json states) {
    // Id and LockState keep their values here; only the states, version and time start anew.
    if (states.IsNull()) {
        States = Json::Object();
        Version = 1;
        Time = Game::ServerTime->Now();
        return;
    }
    States = std::move(states);
    if (States["save_id"].IsText()) Id = States["save_id"].Text();
    Time = ReadNumber("time", ServerTime::Latest, States);
    // The limit also leaves room for PrepareNewSaving to add to the version without overflow.
    Version = ReadNumber("version", std::int64_t(1) << 53, States);
    LockState.ReadStates(GetData("lock", States));
}

void GameState::SetStateId(std::string_view id) {
    Id = id;
    // A record without an id in it is left alone, so an empty one stays empty and still counts as
    // a new player's.
    if (States.Find("save_id")) States.Set("save_id", Id);
}

void GameState::SetLocked(std::string_view deviceId, bool on) {
    LockState.SetLocked(deviceId, on);
    // The lock is held twice, and GetHash writes only States, so both must change together.
    States.Set("lock", LockState.GetStates());
}

// The result refers into the given states, so they must outlive it; don't pass a temporary.
const Json& GameState::GetData(std::string_view key, const Json& states) {
    const Json& data = states[key];
    if (data.IsObject()) return data;
    Engine::Log::Warning("Not implemented field in GameState : {0}", key);
    return none;
}

int GameState::ReadCount(std::string_view manager, std::string_view key) const {
    return std::clamp(ReadSoundly(key, 0, DictUtils::ReadInt, GetData(manager, States)), 0, DictUtils::MaxCount);
}

// A part counts only when it is an object. {"player": {}} is a record but not whole, and
// {"player": 5} is neither.
static constexpr std::string_view basics[] = {"player", "lives", "levels", "diamonds", "boosters"};
static bool HasPart(const Json& states, std::string_view key) { return states[key].IsObject(); }
bool GameState::IsWhole() const {
    return std::ranges::all_of(basics, [this](auto key) { return HasPart(States, key); });
}
bool GameState::IsRecord(const Json& states) {
    return std::ranges::any_of(basics, [&states](auto key) { return HasPart(states, key); });
}

/// It holds a payment that the other record has never seen.
static bool HasPaidApart(const Json& mine, const Json& theirs) {
    // Only the last payment of mine is looked for. With mine [a, b] and theirs [a] the answer is
    // true; with mine [a] and theirs [a, b], or with none of mine, it is false.
    const auto ids = mine["purchases"]["taken"].Items(), known = theirs["purchases"]["taken"].Items();
    return !ids.empty() && std::ranges::none_of(known, [&](const Json& id) { return id.Text() == ids.back().Text(); });
}

// Older means that this record is ahead and Younger that it is behind. Version 8 against 7, with
// equal levels and more sessions, gives Older; with fewer levels it gives OutOfSync. So does a
// payment that only the record behind holds, since replacing that record would lose it.
GameStateEquality GameState::Compare(const GameState& other) const {
    auto levels = GetNumLevelsCompleted() <=> other.GetNumLevelsCompleted();
    auto sessions = GetSessionNum() <=> other.GetSessionNum();
    auto versions = Version <=> other.Version;
    if (levels == 0 && sessions == 0 && versions == 0) return GameStateEquality::Equal;
    // Who has paid for something is asked before it is given up.
    if (levels >= 0 && sessions >= 0 && versions > 0 && !HasPaidApart(other.States, States))
        return GameStateEquality::Older;
    if (levels <= 0 && sessions <= 0 && versions < 0 && !HasPaidApart(States, other.States))
        return GameStateEquality::Younger;
    return GameStateEquality::OutOfSync;
}

std::string GameState::GetHash() const { return GameStateCrypto::Encode(States); }

}  // namespace Games
