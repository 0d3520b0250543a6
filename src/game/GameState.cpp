/*
 * Turns the running managers into one JSON record and back, and compares two such records.
 * PrepareNewSaving gathers the managers' states into States; Read and SetStates fill States from a
 * save without touching the managers, and ApplyToGameManagers then hands each its part. Damaged
 * parts fall back to defaults one by one, so that the rest of a save still counts. The managers in
 * Game must exist before most of this is called.
 */
#include "game/GameState.h"
#include "analytics/StatisticsManager.h"
#include "core/ABCampaignsManager.h"
#include "core/Game.h"
#include "core/MigrationsManager.h"
#include "core/MusicManager.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "core/SoundsManager.h"
#include "core/state/GameStateCrypto.h"
#include "engine/Log.h"
#include "events/YarEventsManager.h"
#include "store/PurchasesManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"

namespace Games {

using Engine::Json;

namespace {

// Ties a key in the save to the functions that write and read its part. Both are plain function
// pointers, so the table below can be a constant.
struct Saved {
    std::string_view key;
    Json (*get)();
    void (*read)(const Json& states);
};
// The parameter is the address of the static field, not of the manager, and the field is read at
// each call. The table therefore still holds after the managers have been made anew.
template <auto* Manager> constexpr Saved Of(std::string_view key) {
    return {key, [] { return (*Manager)->GetStates(); }, [](const Json& states) { (*Manager)->ReadStates(states); }};
}

// In the order in which they stand in a save.
constexpr Saved managers[] = {
    Of<&Game::Player>("player"),
    Of<&Game::Lives>("lives"),
    Of<&Game::Levels>("levels"),
    Of<&Game::Coins>("diamonds"),
    Of<&Game::Boosters>("boosters"),
    Of<&Game::PrestartBoosters>("prestart_boosters"),
    Of<&Game::Gems>("gems"),
    Of<&Game::Tutorial>("tutorials"),
    Of<&Game::Timestamps>("timestamps"),
    Of<&Game::Music>("music"),
    Of<&Game::Sounds>("sounds"),
    Of<&Game::AbCampaigns>("abcampaigns"),
    Of<&Game::Purchases>("purchases"),
    Of<&Game::Migrations>("migrations"),
    Of<&Game::VideoAdvertise>("video_advertise"),
    Of<&Game::Albums>("albums"),
};
constexpr std::string_view events = "yar_events";  // they read the whole record: older ones kept theirs elsewhere

// GetData returns this by reference, so it has to live as long as the program.
const Json none;

/// A save that was damaged somehow still has to open.
template <class T>
T ReadSoundly(std::string_view what, T otherwise, T (*read)(const Json&, std::string_view, T), const Json& from) {
    // A value that can't be read costs only itself: it is logged and the default takes its place.
    try {
        return read(from, what, otherwise);
    } catch (const std::exception& e) {
        Engine::Log::Warning("GameState: {0}", e.what());
        return otherwise;
    }
}

}  // namespace

// Each call raises Version, which Compare relies on to tell which of two states went further. The
// record is built aside and put into States at the end, so an exception from a manager leaves the
// old States, though Version and Time have moved on.
void GameState::PrepareNewSaving() {
    Version++;
    Time = Game::ServerTime->Now();
    Json states = Json::Object();
    states.Set("save_id", Id).Set("version", Version).Set("time", Time).Set("lock", LockState.GetStates());
    for (const Saved& manager : managers) states.Set(manager.key, manager.get());
    states.Set(events, Game::YarEvents->States.GetStates());
    States = std::move(states);
}

// Returns false when at least one part had to start afresh; the other parts are applied all the
// same.
bool GameState::ApplyToGameManagers() const {
    Game::VideoAdvertise->Clear();
    Game::YarEvents->Clear();
    bool good = true;
    auto apply = [&](std::string_view key, void (*read)(const Json&), const Json& states) {
        try {
            read(states);
        } catch (const std::exception& e) {
            Engine::Log::Error("The saved \"{0}\" can't be read and starts afresh: {1}", key, e.what());
            // This call stands outside the try, so a reader that throws on a null Json as well
            // would break off the whole loading.
            read(none);
            good = false;
        }
    };
    for (const Saved& manager : managers) apply(manager.key, manager.read, GetData(manager.key, States));
    apply(events, [](const Json& states) { Game::YarEvents->States.ReadStates(states); }, States);
    CheckSyncTime();
    return good;
}

// Reports a clock that stands before the time of the save, but changes nothing. With a save from
// 1000, a now of 940 is reported and a now of 1000 isn't.
void GameState::CheckSyncTime() const {
    std::int64_t now = Game::ServerTime->Now();
    if (now >= Time) return;
    Game::Statistics->TrackOutOfSyncTime();
    Engine::Log::Warning(
        "!! OutOfSyncTime: now {0} < saving {1}", ServerTime::UnixToLocalStr(now), ServerTime::UnixToLocalStr(Time));
}

void GameState::Read(std::string_view text) { SetStates(GameStateCrypto::Decode(text)); }

void GameState::SetStates(const Json& states) {
    // No save at all starts a new record at version 1; Id and LockState stay as they were.
    if (states.IsNull()) {
        States = Json::Object();
        Version = 1;
        Time = Game::ServerTime->Now();
        return;
    }
    States = states;
    if (States["save_id"].IsText()) Id = States["save_id"].Text();
    // An unreadable time or version becomes 0, which counts as the earliest in later comparisons.
    Time = ReadSoundly<std::int64_t>("time", 0, DictUtils::ReadLong, States);
    Version = ReadSoundly<std::int64_t>("version", 0, DictUtils::ReadLong, States);
    LockState.ReadStates(GetData("lock", States));
}

void GameState::SetLocked(std::string_view deviceId, bool on) {
    LockState.SetLocked(deviceId, on);
    // The record is updated too, so that GetHash shows the lock without a new PrepareNewSaving;
    // Version stays the same.
    States.Set("lock", LockState.GetStates());
}

// Returns a reference into `states`, or to the shared null, so the record must outlive its use.
const Json& GameState::GetData(std::string_view key, const Json& states) {
    const Json& data = states[key];
    if (data.IsObject()) return data;
    Engine::Log::Warning("Not implemented field in GameState : {0}", key);
    return none;
}

// Reads the record, not the running manager, so progress made since the last PrepareNewSaving
// isn't counted. What is absent or unreadable gives 0.
int GameState::ReadCount(std::string_view manager, std::string_view key) const {
    return ReadSoundly(key, 0, DictUtils::ReadInt, GetData(manager, States));
}

// Older means that this state is ahead of the other. With levels 12 to 10, sessions 5 to 5 and
// versions 40 to 38 it is Older; with versions 38 to 40 instead, the measures disagree and it is
// OutOfSync. Equal versions with different levels or sessions are OutOfSync too.
GameStateEquality GameState::Compare(const GameState& other) const {
    auto levels = GetNumLevelsCompleted() <=> other.GetNumLevelsCompleted();
    auto sessions = GetSessionNum() <=> other.GetSessionNum();
    auto versions = Version <=> other.Version;
    if (levels == 0 && sessions == 0 && versions == 0) return GameStateEquality::Equal;
    if (levels >= 0 && sessions >= 0 && versions > 0) return GameStateEquality::Older;
    if (levels <= 0 && sessions <= 0 && versions < 0) return GameStateEquality::Younger;
    return GameStateEquality::OutOfSync;
}

// This is the whole record encoded, not a short digest, so its length grows with the save.
std::string GameState::GetHash() const { return GameStateCrypto::Encode(States); }

}  // namespace Games
