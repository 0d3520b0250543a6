/*
 * Opens popups for scripts by name, and sets how the local ad layer and the local billing behave
 * when the game next turns to them. The word "popup" empties the answer and runs the matching
 * opener; most openers hand the popup callbacks that write into that answer. A script reads it
 * later through the state "popup", together with the number of open popups. Ads and Store only
 * change settings and open nothing. Popups that need level data take it from the M3 location,
 * whatever screen is shown.
 */
#include "devtools/PopupWords.h"
#include "core/Game.h"
#include "core/state/GameStateSaver.h"
#include "devtools/ShowcasePopup.h"
#include "engine/Camera.h"
#include "engine/Driver.h"
#include "engine/Enum.h"
#include "engine/Static.h"
#include "interface/PopupsManager.h"
#include "interface/effects/GiftFlyAnim.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldTasks.h"
#include "popups/AboutGamePopup.h"
#include "popups/AppRatingPopup.h"
#include "popups/ChooseSavingPopup.h"
#include "popups/DownloadContentManager.h"
#include "popups/LevelExitPopup.h"
#include "popups/LevelLoseNoSwapPopup.h"
#include "popups/LevelLosePopup.h"
#include "popups/LevelReplayPopup.h"
#include "popups/LevelWinPopup.h"
#include "popups/LoadErrorPopup.h"
#include "popups/OtherGamesPopup.h"
#include "popups/RewardPopupV2.h"
#include "store/PurchasesManagerMobile.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <map>

namespace Games {

using Engine::Json;

// Shared by all popups opened from here: the last callback wins, and an empty text means that none
// has called since the last Open.
static Engine::Static<std::string> answer;

static void Closes() { *answer = "closed"; }
// Scripts compare these texts, so a change of wording here breaks them.
static void GoesOn() { *answer = "goes on"; }
static int Number() { return Game::Locations->M3().Data.LevelNumber; }
// Gives a reference, so the empty list for a location without a field has to be static to outlive
// the call.
static const std::vector<Task*>& Tasks() {
    static const std::vector<Task*> none;
    auto& level = Game::Locations->M3();
    return level.Field ? level.Field->Tasks->List : none;
}
// A template, because each of its instances is a plain function that fits the table below.
template <class Popup> static void OpenReward(const Json& line) {
    Reward reward;
    reward.Init(line["reward"]);
    Popup::Create(reward)->Open(&Closes);
}

// The openers are function pointers, so they can't capture and use the static functions above
// instead. The map is sorted, which puts the names in Open's error text in alphabetical order.
static const std::map<std::string_view, void (*)(const Json&)> popups = {
    {"LevelWinPopup",
        [](const Json& line) {
            // This changes the location's own LastWinReward and not a copy, so the coins are still
            // in it after the popup. Without "coins" it is left as it stands.
            if (line.Has("coins")) Game::Locations->M3().LastWinReward.Merge(RewardCoins(line["coins"].Int()));
            LevelWinPopupController::OpenPopup(&Closes);
        }},
    {"LevelLosePopup",
        [](const Json&) {
            // The number of moves handed to the callback goes into the answer: 5 gives "5 moves".
            LevelLosePopupController::Open(
                Number(), Tasks(), [](int moves) { *answer = std::to_string(moves) + " moves"; }, &Closes);
        }},
    {"LevelLoseNoSwapPopup", [](const Json&) { LevelLoseNoSwapPopupController::Open(Number(), Tasks(), &Closes); }},
    {"LevelReplayPopup", [](const Json&) { LevelReplayPopupController::Open(Number(), &GoesOn, &Closes); }},
    {"LevelExitPopup", [](const Json&) { LevelExitPopupController::Open(Number(), Tasks(), &GoesOn, &Closes); }},
    {"AppRatingPopup", [](const Json&) { AppRatingPopup::Open(&Closes); }},
    {"AboutGamePopup", [](const Json&) { AboutGamePopup::Open(&Closes); }},
    {"OtherGamesPopup", [](const Json&) { OtherGamesPopup::Open(&Closes); }},
    {"AboutBoosterPopup",
        [](const Json& line) {
            // A missing or unknown id is no error here: the popup opens for the Shovel.
            auto id = Engine::EnumParse<BoosterId>(line["id"].Text());
            AboutBoosterPopup::Open(id.value_or(BoosterId::Shovel), &Closes);
        }},
    {"AboutPrestartBoosterPopup",
        [](const Json& line) {
            auto id = Engine::EnumParse<PrestartBoosterId>(line["id"].Text());
            AboutPrestartBoosterPopup::Open(id.value_or(PrestartBoosterId::Light), &Closes);
        }},
    {"InfographicPopup", [](const Json&) { InfographicPopup::Open(&Closes); }},
    {"ShowcasePopup", [](const Json&) { ShowcasePopup::Open(&Closes); }},
    {"LoadErrorPopup", [](const Json&) { LoadErrorPopup::Open(); }},
    {"ChooseSavingPopup",
        [](const Json&) {
            // The same local save stands on both sides, so no server is needed. The callbacks
            // differ to tell the sides apart: "closed" belongs to the local one, "goes on" to the
            // server's.
            const GameState* state = Game::Saver->LocalState.get();
            ChooseSavingPopup::Open(
                {ChooseSavingType::Local, state, &Closes, {}}, {ChooseSavingType::Server, state, &GoesOn, {}});
        }},
    {"DownloadContentPopup", [](const Json& line) { Game::DownloadContent->Open(line["group"].Text("chapter_5")); }},
    {"RewardPopup", &OpenReward<RewardPopup>},
    {"RewardPopupV2", &OpenReward<RewardPopupV2>},
};

static Json Open(const Json& line) {
    const std::string& name = line["name"].Text();
    // Emptied before the popup opens, so that a script can't take the last popup's answer for this
    // one's. An unknown name empties it too.
    answer->clear();
    // The comma runs the opener first and then returns null, which means done.
    if (auto found = popups.find(name); found != popups.end()) return found->second(line), Json();
    std::string error = "there is no popup " + name + ", only";
    for (const auto& [known, open] : popups) error.append(" ").append(known);
    return Json::Object().Set("error", error);
}

/// Tells the ad network how to behave: {"do":"ads","filled":false}, {"do":"ads","ends":"Watched"} (or "Closed",
/// "Failed", "Silent").
static Json Ads(const Json& line) {
    LocalAdLayer& layer = Game::VideoAdvertise->AdLayer;
    // Applied at once, so it holds even if "ends" in the same line turns out to be wrong.
    if (line.Has("filled")) layer.SetFilled(line["filled"].Bool());
    if (!line.Has("ends")) return {};
    auto ending = Engine::EnumParse<LocalAdLayer::Ending>(line["ends"].Text());
    // Only a name that isn't known is an error. An empty text goes through, and SetEnding then
    // gets no ending at all.
    if (const std::string& name = line["ends"].Text(); !ending && !name.empty())
        return Json::Object().Set("error", "no ad ends by " + name);
    layer.SetEnding(ending);
    return {};
}

/// Tells the store how to answer: {"do":"store","answers":"Paid"} (or "Cancelled", "Late", "BadReceipt", "NoAnswer",
/// "Closed", "Silent").
static Json Store(const Json& line) {
    // This local answer hides the popups' one, which stays untouched.
    auto answer = Engine::EnumParse<LocalBilling::Answer>(line["answers"].Text());
    if (!answer) return Json::Object().Set("error", "the store has no answer " + line["answers"].Text());
    // Purchases can be of another kind, which has no billing to set.
    auto* mobile = dynamic_cast<PurchasesManagerMobile*>(Game::Purchases);
    if (!mobile) return Json::Object().Set("error", "purchases go without a store");
    mobile->Billing.SetAnswer(*answer);
    return {};
}

/// Lets a gift box fly from the screen's lower left corner and open: {"do":"gift","type":"Red"}.
static Json Gift(const Json& line) {
    static Engine::Static<GiftFlyAnim> gift;
    auto type = Engine::EnumParse<GiftFlyType>(line["type"].Text("Pink"));
    if (!type) return Json::Object().Set("error", "there is no gift " + line["type"].Text());
    const Engine::Rect view = Engine::Camera::GetView();
    // There is one gift for all calls, so one that is still on its way is ended before the next
    // starts.
    gift->Kill();
    gift->Start(Engine::Vec3(view.x, view.y, 0), *type, .35f);
    return {};
}

void PopupWords::Add() {
    Engine::Driver::AddWord("gift", &Gift);
    Engine::Driver::AddWord("store", &Store);
    Engine::Driver::AddWord("ads", &Ads);
    Engine::Driver::AddWord("popup", &Open);
    // A state may have the same name as a word: "do":"popup" opens one, while "do":"state" with
    // "of":"popup" asks about it.
    Engine::Driver::AddState(
        "popup", [] { return Json::Object().Set("open", Game::Popups->CountOpened()).Set("answer", *answer); });
}

}  // namespace Games
