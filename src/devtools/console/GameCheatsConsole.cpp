#include "devtools/console/GameCheatsConsole.h"
#include "analytics/StatisticsManager.h"
#include "core/ABCampaignsManager.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/state/GameStateSaver.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResCache.h"
#include "foundation/utils/Numbers.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "popups/BuyLivesPopup.h"
#include "popups/DownloadContentManager.h"
#include "popups/LevelExitPopup.h"
#include "popups/PrivacyPolicyPopup.h"
#include "store/PurchasesManager.h"
#include "store/ShopPopupController.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include <optional>
#include <stdexcept>

namespace Games {

using Engine::Format;
using Replies = GameCheatsConsole::Replies;

namespace {

struct Arguments {
    std::vector<std::string> texts;
    std::vector<int> numbers;
    bool IsEmpty() const { return texts.empty(); }
    int Number() const { return numbers.at(0); }
};

struct Command {
    const char *name, *help;
    int least, most;
    bool numbers;
    Replies (*run)(const Arguments&);
};

}  // namespace

static Replies NotAvailable(const Arguments&) { return {"Not available"}; }

static Replies SetLives(const Arguments& a) {
    if (a.Number() < 0 || a.Number() > 5) return {"Lives count cannot be below 0 and above 5"};
    Game::Lives->SetCount(a.Number());
    return {Format("Lives added: {0}. Current balance: {1}", a.Number(), Game::Lives->Count())};
}

static Replies SetLevel(const Arguments& a) {
    if (a.Number() < 1) return {"Levels count from 1"};
    Game::Levels->SetNumCompleted(a.Number() - 1);
    Game::Albums->CheatUpdate();
    Game::Levels->PreloadLevels();
    return {Format("Set current user level {0}", a.Number())};
}

static Replies SetVariant(const Arguments& a) {
    const int level = Game::Levels->GetCurrLevelNumber(), variant = a.Number();
    if (variant == 0) return Game::Levels->States.SetFixedLevelName(level, ""), Replies{"Level Cleared"};
    const LevelSettings* settings = Game::Levels->Settings().Find(level);
    if (variant < 0 || !settings || std::size_t(variant) > settings->FileNames.size())
        return {"The level has no such variant"};
    Game::Levels->States.SetFixedLevelName(level, settings->FileNames[std::size_t(variant) - 1]);
    return {Format("Level name set to variant {0}", variant)};
}

static Replies ClearExtendedLevels(const Arguments& a) {
    if (a.IsEmpty()) {
        Game::Levels->ExtendedLevels.ClearCache(Game::Levels->NumExtended());
        return {"Total cache cleared"};
    }
    Game::Levels->ExtendedLevels.ClearLevelCache(a.Number());
    return {Format("Cache cleared for lvl: {0}", a.Number())};
}

static Replies LoseLevel(const Arguments&) {
    Field* field = Game::Locations->CurrentId() == LocationId::M3 ? Game::Locations->M3().Field.get() : nullptr;
    if (!field || !field->UserPlaying() || !field->IsStable()) return {"No level is being played"};
    field->Lose(FieldStatus::NoSteps);
    return {"Losing current match3-level."};
}

static Replies SaveState(const Arguments&) {
    Game::Saver->Save();
    return {GameStateServerStorage::IsAvailableSync() ? "Game state saved in server:..."
                                                      : "Saved on this device only: no server can be reached"};
}

static Replies Buy(const Arguments& a) {
    if (!Game::Purchases->ReadyToExecute()) return {"The store isn't ready"};
    Game::Purchases->Execute(
        a.texts[0], [](bool paid) { Engine::Log::Info("Complete payment with result: {0}", paid ? "True" : "False"); });
    return {Format("Start process payment for item: {0}", a.texts[0])};
}

static Replies GetCampaigns(const Arguments&) {
    Replies replies;
    const Engine::Json campaigns = Game::AbCampaigns->GetStates();
    for (const auto& [id, campaign] : campaigns.Entries())
        replies.push_back(Format("Campaign: {0}. Group: {1}", id, campaign["group"].Int()));
    replies.push_back("----------------------");
    return replies;
}

/// Takes over the save that the server keeps for another device. Nothing changes unless it is a whole record.
static Engine::Async<> TransferState(std::string deviceId) {
    try {
        const UserSaveInfoResponse response = co_await GameStateServerStorage::Get(deviceId);
        std::string error;
        if (response.StateHash.empty()) {
            Engine::Log::Info(
                "Loading game state finished with status: Нет состояния игрового процесса на сервере для устройства: "
                "{0}",
                deviceId);
        } else if (!GameState::IsRecord(Engine::Json::Parse(response.StateHash, &error))) {
            Engine::Log::Error("Loading game state finished with status: no save: {0}", error);
        } else {
            GameState state(GameStateSaver::DeviceId());
            state.Read(response.StateHash);
            state.ApplyToGameManagers();
            Game::Saver->SaveLocal();
        }
    } catch (const std::exception& e) {
        Engine::Log::Error("Loading game state finished with status: {0}", e.what());
    }
}

static Replies GetGameState(const Arguments& a) {
    if (!GameStateServerStorage::IsAvailableSync()) return {"No server can be reached"};
    TransferState(a.texts[0]).Forget();
    return {"Loading game state from device: " + a.texts[0] + " ..."};
}

/// Commands whose operation the game hasn't got say so, and change nothing.
constexpr Command Commands[] = {
    {"coins", "Add coins", 1, 1, true,
        [](const Arguments& a) {
            if (a.Number() < 0) return Replies{"Coins cannot be below 0"};
            Game::Coins->SetCount(a.Number());
            return Replies{Format("Coins added: {0}. Current balance: {1}", a.Number(), Game::Coins->Count())};
        }},
    {"gem", "Add gems", 1, 1, true,
        [](const Arguments& a) {
            if (a.Number() < 0) return Replies{"Gems cannot be below 0"};
            Game::Gems->SetCount(a.Number());
            return Replies{Format("Gems added: {0}. Current balance: {1}", a.Number(), Game::Gems->Count())};
        }},
    {"life", "Add lives", 1, 1, true, SetLives},
    {"tutorial", "Show tutorial", 1, 1, true,
        [](const Arguments& a) {
            Game::Tutorial->Show(a.Number());
            return Replies{Format("Showing tutorial: {0}", a.Number())};
        }},
    {"skipTutorial", "Skip tutorial", 1, 1, true,
        [](const Arguments& a) {
            if (Game::Tutorial->ActiveId() != a.Number()) return Replies{"That tutorial isn't running"};
            Game::Tutorial->SkipCurrent();
            return Replies{Format("Skipping tutorial: {0}", a.Number())};
        }},
    {"finishTutorial", "Finish tutorial", 1, 1, true,
        [](const Arguments& a) {
            if (Game::Tutorial->ActiveId() != a.Number()) return Replies{"That tutorial isn't running"};
            Game::Tutorial->FinishCurrentTutorial();
            return Replies{Format("Finishing tutorial: {0}", a.Number())};
        }},
    {"removeTutorial", "Remove tutorial", 1, 1, true, NotAvailable},
    {"lvl", "Set current level", 1, 1, true, SetLevel},
    {"winLevel", "Win level", 0, 0, false, NotAvailable},
    {"loseLevel", "Lose level", 0, 0, false, LoseLevel},
    {"MultiLevel", "Set Level variant, 0 = random/defolt", 1, 1, true, SetVariant},
    {"losesCount", "Set current loses count", 1, 1, true,
        [](const Arguments& a) {
            Game::Levels->States.LosesTotal = std::max(0, a.Number());
            return Replies{Format("Set total loses count: {0}", Game::Levels->LosesTotal())};
        }},
    {"getLosesCount", "Get current loses count", 0, 0, false,
        [](const Arguments&) { return Replies{Format("Total loses count: {0}", Game::Levels->LosesTotal())}; }},
    {"clearUser", "Clear user save", 0, 0, false,
        [](const Arguments&) {
            Game::ClearUser();
            return Replies{"User cleared. Refresh application"};
        }},
    {"saveState", "Save game state on server", 0, 0, false, SaveState},
    {"getGameState", "Transfer game state from another device", 1, 1, false, GetGameState},
    {"breakSync", "Make out of sync", 0, 0, false,
        [](const Arguments&) {
            Game::Player->DecSessionNum();
            Game::Player->DecSessionNum();
            return Replies{};
        }},
    {"buy", "Buy item from store", 1, 1, false, Buy},
    {"showShop", "Show shop popup", 0, 0, false,
        [](const Arguments&) { return ShopPopupController::Instance().Open(), Replies{}; }},
    {"showLevelExit", "Show level exit popup", 0, 0, false,
        [](const Arguments&) { return LevelExitPopupController::Open(1, {}, {}, {}), Replies{}; }},
    {"showBuyLives", "Show buy lives popup", 0, 0, false,
        [](const Arguments&) { return BuyLivesPopup::Open(), Replies{}; }},
    {"showSafe", "Show Safe popup", 0, 0, false, NotAvailable},
    {"showPolicyPopup", "Show privacy policy popup", 0, 0, false,
        [](const Arguments&) { return PrivacyPolicyPopup::Open({}), Replies{}; }},
    {"showDownloadContentPopup", "Show download content popup", 0, 1, false,
        [](const Arguments& a) {
            Game::DownloadContent->Open(a.IsEmpty() ? "chapter_5" : a.texts[0]);
            return Replies{};
        }},
    {"t", "Show Tutorial", 1, 1, true, [](const Arguments& a) { return Game::Tutorial->Show(a.Number()), Replies{}; }},
    {"campaign", "Set campaign group", 2, 2, true,
        [](const Arguments& a) {
            Game::AbCampaigns->SetGroup(a.numbers[0], a.numbers[1]);
            return Replies{Format("Campaign: {0}. Group: {1}", a.numbers[0], a.numbers[1])};
        }},
    {"remove_campaign", "Remove campaign group", 1, 1, true,
        [](const Arguments& a) {
            Game::AbCampaigns->RemoveCampaign(a.Number());
            return Replies{Format("Campaign: {0}. Removed", a.Number())};
        }},
    {"get_campaigns", "Get campaign info", 0, 0, false, GetCampaigns},
    {"clearCache", "Clear downloaded cache", 0, 0, false,
        [](const Arguments&) {
            return Replies{Format("Cache reset result : {0}", Res::Cache->Reset() ? "true" : "false")};
        }},
    {"clearBundleCache", "Clear bundle cache", 1, 1, false,
        [](const Arguments& a) { return Res::Cache->ClearBundle(a.texts[0]), Replies{}; }},
    {"triggerError", "Trigger error", 0, 0, false,
        [](const Arguments&) -> Replies { throw std::runtime_error("Test console error"); }},
    {"triggerLowMemoryWarning", "Trigger LowMemory-Warning on statistics", 0, 0, false,
        [](const Arguments&) {
            Game::Statistics->SimulateLowMemory();
            return Replies{"Event was sent to dev2dev-statistics."};
        }},
    {"clearExtLevelCache", "Clear extended levels cache for level", 0, 1, true, ClearExtendedLevels},
    {"ftue", "Show FTUE log", 0, 0, false,
        [](const Arguments&) { return Replies(Game::Statistics->GetFTUEeventsList()); }},
    {"enable_afpv", "Enable AppsFlyer purchase validation", 0, 0, false,
        [](const Arguments&) {
            Game::Statistics->EnableAFPurchaseValidation();
            return Replies{"AppsFlyer purchase validation Enabled."};
        }},
    {"videoDebugger", "Show advertise debugger popup", 0, 0, false, NotAvailable},
};

static std::vector<std::string> Split(std::string_view line) {
    std::vector<std::string> words;
    while (true) {
        const auto begin = line.find_first_not_of(' ');
        if (begin == std::string_view::npos) return words;
        line.remove_prefix(begin);
        words.emplace_back(line.substr(0, line.find(' ')));
        line.remove_prefix(words.back().size());
    }
}

Replies GameCheatsConsole::Run(std::string_view line) {
    Arguments arguments{Split(line), {}};
    if (arguments.IsEmpty()) return {};
    const std::string name = arguments.texts.front();
    arguments.texts.erase(arguments.texts.begin());
    for (const Command& command : Commands) {
        if (name != command.name) continue;
        const int count = int(arguments.texts.size());
        if (count < command.least || count > command.most)
            return {Format("{0} takes {1} arguments", name, command.most)};
        for (const std::string& text : arguments.texts) {
            if (!command.numbers) break;
            const auto number = Numbers::TryParse<int>(text);
            if (!number) return {Format("{0} is no number", text)};
            arguments.numbers.push_back(*number);
        }
        return command.run(arguments);
    }
    return {Format("There is no command {0}", name)};
}

Replies GameCheatsConsole::GetHelp() {
    Replies lines;
    for (const Command& command : Commands) lines.push_back(Format("{0}: {1}", command.name, command.help));
    return lines;
}

}  // namespace Games
