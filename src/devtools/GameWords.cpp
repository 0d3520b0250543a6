/*
 * Lets scripts read and change the game around the board: screens, wealth, events, tutorials,
 * sounds and typed text. Add registers the handlers with the driver. A handler for a word gets the
 * script's line as JSON and answers with null when it is done, or with an object that has an
 * "error"; a handler for a state answers with what it describes. They keep nothing themselves and
 * work on the managers reached through Game. Add also brings in the words for popups, and those
 * for the board whenever a level's location starts.
 */
#include "devtools/GameWords.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/MouseLocker.h"
#include "core/MusicManager.h"
#include "core/PlayerManager.h"
#include "core/SoundsManager.h"
#include "core/state/GameStateSaver.h"
#include "devtools/BoardWords.h"
#include "devtools/PopupWords.h"
#include "engine/Camera.h"
#include "engine/Driver.h"
#include "engine/Enum.h"
#include "engine/Typing.h"
#include "events/YarEventsManager.h"
#include "interface/InterfacesManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "locations/panels/GlintmereM3OptionsPanel.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardCount.h"
#include <map>

namespace Games {

using Engine::Json;

static Json NotBegun() { return Json::Object().Set("error", "play hasn't begun: wait, and accept the terms"); }

static Json Goto(const Json& line) {
    // The load screen must not go before all is loaded, nor the first level that waits behind it.
    if (!Game::Canvas) return NotBegun();
    // The name is checked before anything is touched, so a misspelt screen doesn't give back a
    // life.
    auto id = Engine::EnumParse<LocationId>(line["screen"].Text());
    if (!id) return Json::Object().Set("error", "there is no screen " + line["screen"].Text());
    // A level that it leaves is neither won nor lost; its life would stay taken, and the next level not count.
    if (Game::Lives->LevelWasStartedButNotCompleted()) Game::Lives->ReturnOccupied();
    Game::Locations->Goto(*id);
    return {};
}

// The ids come from the settings, not from what the player has, so boosters of both kinds get this
// count even where there were none.
static void SetBoosters(int count) {
    for (const auto& [id, settings] : Game::Boosters->Settings.GetAll()) Game::Boosters->SetCount(id, count);
    for (const auto& [id, settings] : Game::PrestartBoosters->Settings.GetAll())
        Game::PrestartBoosters->SetCount(id, count);
}

static Json Player(const Json& line) {
    // Before, settings are missing and the save may still replace what is set.
    if (!Game::Canvas) return NotBegun();
    // The key is the name a script uses. The values are plain function pointers, so a lambda here
    // can't capture anything. A new part needs its line here and its name in the error text below.
    static const std::map<std::string_view, void (*)(int)> parts = {
        {"levels", [](int count) { Game::Levels->SetNumCompleted(count); }},
        {"coins", [](int count) { Game::Coins->SetCount(count); }},
        {"gems", [](int count) { Game::Gems->SetCount(count); }},
        {"lives", [](int count) { Game::Lives->SetCount(count); }},
        {"boosters", &SetBoosters},
    };
    // Parts are set as they are come upon. An error ends the loop, but what was set before it
    // stays set.
    for (const auto& [name, count] : line.Entries()) {
        // The line's own word, "player", stands among the entries and is no part.
        if (name == "do") continue;
        const auto part = parts.find(name);
        // Text is refused even if it looks like a number: "coins":"5" is an error, "coins":5 is
        // not.
        if (part == parts.end() || !count.IsNumber())
            return Json::Object().Set(
                "error", "a player has numbers of levels, coins, gems, lives and boosters: " + name);
        part->second(int(count.Int()));
    }
    return {};
}

/// Gives something as if it had been won: {"do":"loot","reward":{"Items":[{"Type":"Coins","Count":120}]}}. With
/// "times":2 event points as a double period pays them.
static Json Loot(const Json& line) {
    Reward reward;
    reward.Init(line["reward"]);
    if (reward.Items.empty()) return Json::Object().Set("error", "the reward has no Items");
    // Only items of the multiplied kind heed "times"; others in the same reward keep their count.
    // Without "times" nothing is multiplied.
    for (auto& item : reward.Items)
        if (auto* points = dynamic_cast<RewardCountWithMultiply*>(item.get()); points && line.Has("times"))
            points->Multiply(line["times"].Int());
    reward.TakeLoot();
    return {};
}

static Json Notch(const Json& line) {
    Engine::Vec2 size = Engine::Screen::GetSize();
    // Counted from the whole screen each time, so calls don't add up: 100 pixels on a screen 2000
    // high leave 1900, and 0 gives the full height back.
    Engine::Screen::SetSafeArea({0, 0, size.x, size.y - line["pixels"].Float()});
    Game::Interfaces->SafeArea.Update();
    return {};
}

// A state of its own is prepared here, so that a look at the save neither calls PrepareNewSaving
// on the live one nor writes a file.
static Json Save() {
    GameState state(GameStateSaver::DeviceId());
    state.Read(*Game::Saver->LocalState);
    state.PrepareNewSaving();
    return state.States;
}

// "started" has the start time of each sound listed, "playing" only the names that still sound. A
// short one that ended between two questions can thus still be found in "started".
static Json Sounds() {
    Json playing = Json::Array(), started = Json::Object();
    for (const auto& [name, time] : Game::Sounds->StartTimes()) {
        if (Game::Sounds->IsPlaying(name)) playing.Add(name);
        started.Set(name, time);
    }
    return Json::Object().Set("playing", playing).Set("started", started).Set("music", Game::Music->Name());
}

// Worth asking when the "screen" condition doesn't come true, since that one also wants the mouse
// unlocked.
static Json Locks() {
    Json names = Json::Array();
    for (const std::string& name : MouseLocker::Holders()) names.Add(name);
    return names;
}

/// {"do":"tutorials","on":false}: scripts that play levels don't wait for the guide.
static Json Tutorials(const Json& line) {
    // The manager's flag is the reverse of the script's. A line without "on" turns the tutorials
    // on.
    Game::Tutorial->SetDisabled(!line["on"].Bool(true));
    return {};
}

/// Starts or ends timed events: {"do":"event","start":"PickingRubies.1"}, {"do":"event","complete":"PickingRubies.1"}.
static Json Event(const Json& line) {
    // One line may have both: the start is done first, and if it fails the other isn't tried. If
    // only the completing fails, the started event goes on.
    auto& events = Game::YarEvents->Cheats;
    const std::string &start = line["start"].Text(), &complete = line["complete"].Text();
    if (start.empty() && complete.empty()) return Json::Object().Set("error", "tell what to \"start\" or \"complete\"");
    if (!start.empty() && !events.StartEvent(YarEventSharedId::Parse(start)))
        return Json::Object().Set("error", "nothing starts " + start);
    if (!complete.empty() && !events.Complete(YarEventSharedId::Parse(complete)))
        return Json::Object().Set("error", complete + " doesn't run");
    return {};
}

/// The keyboard: {"do":"type","text":"12"}; "\n" ends a line.
static Json Type(const Json& line) {
    const std::string& text = line["text"].Text();
    // Listeners get one char per call, like single keystrokes: "12" comes as "1" and then "2".
    for (std::size_t i = 0; i < text.size(); i++) Engine::Typing::OnText()(std::string_view(text).substr(i, 1));
    return {};
}

/// The cheats' key works on every screen; a build without them has nothing to open.
static void OnLetter(std::string_view letter) {
    if (letter == "`" && GlintmereM3OptionsPanel::OnDebugs) GlintmereM3OptionsPanel::OnDebugs();
}

void GameWords::Add() {
    if (PlayerManager::Cheater()) Engine::Typing::OnText().Add(&OnLetter);
    PopupWords::Add();
    // The board's words hold a bare pointer to the field, so they are given the present one at
    // each start of M3; otherwise they would go on with that of an earlier level.
    Game::Locations->OnStartLocation.Add([](LocationId id) {
        if (id == LocationId::M3) BoardWords::Add(Game::Locations->M3().Field.get());
    });
    Engine::Driver::AddState("save", &Save);
    Engine::Driver::AddState("sounds", &Sounds);
    Engine::Driver::AddState("locks", &Locks);
    Engine::Driver::AddWord("goto", &Goto);
    Engine::Driver::AddWord("loot", &Loot);
    Engine::Driver::AddWord("notch", &Notch);
    Engine::Driver::AddWord("type", &Type);
    Engine::Driver::AddWord("event", &Event);
    Engine::Driver::AddWord("player", &Player);
    Engine::Driver::AddWord("tutorials", &Tutorials);
    Engine::Driver::AddState("tutorial",
        [] { return Json::Object().Set("id", Game::Tutorial->ActiveId()).Set("fading", Game::Tutorial->IsFading()); });
    Engine::Driver::AddCondition("screen", [](std::string_view name) {
        return Engine::EnumName(Game::Locations->CurrentId()) == name && !Game::Mouse->Locked();
    });
}

}  // namespace Games
