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

namespace Games {

using Engine::Json;

static Engine::Static<std::string> answer;

static Json Open(const Json& line) {
    auto& level = Game::Locations->M3();
    static const std::vector<Task*> none;
    const std::vector<Task*>& tasks = level.Field ? level.Field->Tasks->List : none;
    int number = level.Data.LevelNumber;
    auto closes = [] { *answer = "closed"; };
    auto goesOn = [] { *answer = "goes on"; };

    const std::string& name = line["name"].Text();
    answer->clear();
    if (name == "LevelWinPopup") {
        if (line.Has("coins")) level.LastWinReward.Merge(RewardCoins(line["coins"].Int()));
        LevelWinPopupController::OpenPopup(closes);
    } else if (name == "LevelLosePopup")
        LevelLosePopupController::Open(
            number, tasks, [](int moves) { *answer = std::to_string(moves) + " moves"; }, closes);
    else if (name == "LevelLoseNoSwapPopup") LevelLoseNoSwapPopupController::Open(number, tasks, closes);
    else if (name == "LevelReplayPopup") LevelReplayPopupController::Open(number, goesOn, closes);
    else if (name == "LevelExitPopup") LevelExitPopupController::Open(number, tasks, goesOn, closes);
    else if (name == "AppRatingPopup") AppRatingPopup::Open(closes);
    else if (name == "AboutGamePopup") AboutGamePopup::Open(closes);
    else if (name == "OtherGamesPopup") OtherGamesPopup::Open(closes);
    else if (name == "AboutBoosterPopup")
        AboutBoosterPopup::Open(Engine::EnumParse<BoosterId>(line["id"].Text()).value_or(BoosterId::Shovel), closes);
    else if (name == "AboutPrestartBoosterPopup")
        AboutPrestartBoosterPopup::Open(
            Engine::EnumParse<PrestartBoosterId>(line["id"].Text()).value_or(PrestartBoosterId::Light), closes);
    else if (name == "InfographicPopup") InfographicPopup::Open(closes);
    else if (name == "ShowcasePopup") ShowcasePopup::Open(closes);
    else if (name == "LoadErrorPopup") LoadErrorPopup::Open();
    else if (name == "ChooseSavingPopup") {
        const GameState* state = Game::Saver->LocalState.get();
        ChooseSavingPopup::Open(
            {ChooseSavingType::Local, state, closes, {}}, {ChooseSavingType::Server, state, goesOn, {}});
    } else if (name == "DownloadContentPopup") Game::DownloadContent->Open(line["group"].Text("chapter_5"));
    else if (name.starts_with("RewardPopup")) {
        Reward reward;
        reward.Init(line["reward"]);
        (name == "RewardPopupV2" ? RewardPopupV2::Create(reward) : RewardPopup::Create(reward))->Open(closes);
    } else return Json::Object().Set("error", "there is no popup " + name);
    return {};
}

/// Tells the ad network how to behave: {"do":"ads","filled":false}, {"do":"ads","ends":"Watched"} (or "Closed",
/// "Failed", "Silent").
static Json Ads(const Json& line) {
    LocalAdLayer& layer = Game::VideoAdvertise->AdLayer;
    if (line.Has("filled")) layer.SetFilled(line["filled"].Bool());
    if (line.Has("ends")) layer.SetEnding(Engine::EnumParse<LocalAdLayer::Ending>(line["ends"].Text()));
    return {};
}

/// Tells the store how to answer: {"do":"store","answers":"Paid"} (or "Cancelled", "Late", "BadReceipt", "NoAnswer",
/// "Closed", "Silent").
static Json Store(const Json& line) {
    auto answer = Engine::EnumParse<LocalBilling::Answer>(line["answers"].Text());
    if (!answer) return Json::Object().Set("error", "the store has no answer " + line["answers"].Text());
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
    gift->Kill();
    gift->Start(Engine::Vec3(view.x, view.y, 0), *type, .35f);
    return {};
}

void PopupWords::Add() {
    Engine::Driver::AddWord("gift", &Gift);
    Engine::Driver::AddWord("store", &Store);
    Engine::Driver::AddWord("ads", &Ads);
    Engine::Driver::AddWord("popup", &Open);
    Engine::Driver::AddState(
        "popup", [] { return Json::Object().Set("open", Game::Popups->CountOpened()).Set("answer", *answer); });
}

}  // namespace Games
