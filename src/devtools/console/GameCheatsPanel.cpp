#include "devtools/console/GameCheatsPanel.h"
#include "analytics/StatisticsManager.h"
#include "analytics/own/StatisticsServerConnection.h"
#include "core/ABCampaignsManager.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "devtools/ShowcasePopup.h"
#include "devtools/console/GameCheatsConsole.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "events/YarEventsManager.h"
#include "events/x2/RewardYarEventsX2.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResCache.h"
#include "interface/popups/InformationPopups.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "locations/panels/GlintmereM3OptionsPanel.h"
#include "match3/board/Field.h"
#include "match3/rules/DebugsInfo.h"
#include "popups/AppRatingPopup.h"
#include "popups/BuyItemPopup.h"
#include "popups/DownloadContentManager.h"
#include "popups/PrivacyPolicyPopup.h"
#include "popups/RewardPopupV2.h"
#include "store/PurchasesManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <stdexcept>

namespace Games {

static Engine::Static<GameCheatsPanel> shown;
[[maybe_unused]] static const bool bound = (GlintmereM3OptionsPanel::OnDebugs = &GameCheatsPanel::Flip, true);

GameCheatsPanel::GameCheatsPanel() { panels.Add(&panel); }

void GameCheatsPanel::Flip() {
    if (!Game::Player->Cheater() || !Game::Interfaces) return;
    shown->panels.Appeared() ? shown->Close() : shown->Open();
}

void GameCheatsPanel::Open() {
    if (Game::Locations->Created(LocationId::M3) && Game::Locations->M3().Field)
        boardLocker.TryStart(Game::Locations->M3().Field.get());
    panels.Open();
    Fill();
}
void GameCheatsPanel::Close() {
    if (boardLocker.Active()) boardLocker.TryStop(Game::Locations->M3().Field.get());
    panels.Close();
}

void GameCheatsPanel::AddCategory(std::string_view name) {
    panel.StartRow();
    panel.AddText(name, 180);
}

void GameCheatsPanel::AddOption(std::string_view name, Engine::Call<void()> run) {
    panel.AddButton(name, std::max(200.f, 15.f * float(name.size())), std::move(run))->OnClickListeners.Add([this] {
        Close();
    });
}

void GameCheatsPanel::Fill() {
    panel.Clear();
    FillConsole();
    FillCommon();
    FillBoosters();
    FillRewards();
    FillAmulets();
    FillEvents();
    FillStatistics();
    FillPopups();
    FillDebugs();
    FillCache();
}

// ---- The console

void GameCheatsPanel::FillConsole() {
    panel.AddText("Console", 150);
    InputField* field = panel.AddField(line, 560);
    field->OnChangeListeners.Add([this](const std::string& text) { line = text; });
    field->OnReturnListeners.Add(this, &GameCheatsPanel::Run);
    panel.AddButton("Run", 100, {this, &GameCheatsPanel::Run}, true);
    panel.AddButton("Help", 90, [this] {
        log = GameCheatsConsole::GetHelp();
        Fill();
    });
    panel.AddButton("x", 56, [this] { Close(); });
    for (const std::string& reply : log) {
        panel.StartRow();
        panel.AddText(reply, 1000);
    }
}

void GameCheatsPanel::Run() {
    const int lesson = Game::Tutorial->ActiveId();
    try {
        log = GameCheatsConsole::Run(std::exchange(line, {}));
    } catch (const std::exception& failure) {
        log = {failure.what()};
    }
    for (const std::string& reply : log) Engine::Log::Info("{0}", reply);
    Fill();
    // A lesson comes in front: the touch that closes the panel would end it.
    if (Game::Tutorial->IsActive() && Game::Tutorial->ActiveId() != lesson) Close();
}

// ---- Options

void GameCheatsPanel::FillCommon() {
    constexpr int most = 1000000;
    AddCategory("Common");
    panel.AddNumber("Coins", Game::Coins->Count(), 0, most, [](int to) { Game::Coins->SetCount(to); }, 10);
    panel.AddNumber("Gems", Game::Gems->Count(), 0, most, [](int to) { Game::Gems->SetCount(to); }, 10);
    panel.AddNumber("Lives", Game::Lives->Count(), 0, 5, [](int to) { Game::Lives->SetCount(to); });
    panel.AddNumber("LevelsCompleted", Game::Levels->NumCompleted(), 0, Game::Levels->NumTotal(), [](int to) {
        Game::Levels->SetNumCompleted(to);
        Game::Albums->CheatUpdate();
        Game::Levels->PreloadLevels();
    });
    AddOption("ClearUser", &Game::ClearUser);
    AddCategory("Tutorials");
    panel.AddNumber("Tutorial", 0, 0, 9999, [this](int id) {
        Close();
        Game::Tutorial->Show(id);
    });
}

void GameCheatsPanel::FillBoosters() {
    AddCategory("Boosters");
    static constexpr struct {
        const char* name;
        BoosterId id;
    } boosters[] = {{"Shovel", BoosterId::Shovel}, {"GreenRake", BoosterId::Rake}, {"PurpleRake", BoosterId::RakeV},
        {"Glove", BoosterId::Glove}};
    for (const auto& [name, id] : boosters)
        panel.AddNumber(name, Game::Boosters->GetCount(id), 0, 999, [id](int to) { Game::Boosters->SetCount(id, to); });
    AddCategory("PreBoosters");
    static constexpr struct {
        const char* name;
        PrestartBoosterId id;
    } before[] = {
        {"Light", PrestartBoosterId::Light}, {"Bomb", PrestartBoosterId::Bomb}, {"Sun", PrestartBoosterId::Sun}};
    for (const auto& [name, id] : before)
        panel.AddNumber(name, Game::PrestartBoosters->GetCount(id), 0, 999,
            [id](int to) { Game::PrestartBoosters->SetCount(id, to); });
}

/// One of each booster, and all that is free for a time.
static Reward MakeBoosters() {
    Reward reward;
    for (BoosterId id : {BoosterId::Rake, BoosterId::Glove, BoosterId::Shovel}) reward.Merge(RewardBooster(id, 1));
    for (PrestartBoosterId id : {PrestartBoosterId::Light, PrestartBoosterId::Bomb, PrestartBoosterId::Sun}) {
        reward.Merge(RewardPrestartBooster(id, 1));
        reward.Merge(RewardPrestartBoosterInfin(id, 10));
    }
    return reward;
}

void GameCheatsPanel::FillRewards() {
    AddCategory("Rewards");
    AddOption("Rewards5", [] {
        Reward first, vip;
        first.Merge(RewardPrestartBoosterInfin(PrestartBoosterId::Light, 10));
        for (Reward* reward : {&first, &vip}) {
            reward->Merge(RewardPrestartBoosterInfin(PrestartBoosterId::Sun, 10));
            reward->Merge(RewardCoins(10));
        }
        RewardPopup::Create(first)->Add(vip, true)->Open();
    });
    AddOption("Rewards9", [] { RewardPopup::Create(MakeBoosters(), true)->Open(); });
    AddOption("Rewards9_2", [] {
        Reward vip;
        vip.Merge(RewardBooster(BoosterId::Rake, 1));
        vip.Merge(RewardBooster(BoosterId::Glove, 1));
        RewardPopup::Create(MakeBoosters())->Add(vip, true)->Open();
    });
    AddOption("Rewards9_V2", [] { RewardPopupV2::Create(MakeBoosters())->Open(); });
    AddOption("LootGems", [] {
        Reward gems;
        gems.Merge(RewardGems(3));
        gems.TakeLoot();
    });
    AddOption("RewardsLives", [] {
        Reward lives;
        lives.Merge(RewardLives(1));
        lives.Merge(RewardLivesInfin(10));
        RewardPopup::Create(lives)->Add(lives, true)->Open();
    });
    AddOption("RewardsMax", [] {
        Reward all = MakeBoosters();
        all.Merge(RewardCoins(10));
        all.Merge(RewardLivesInfin(10));
        RewardPopup::Create(all)->Add(all, true)->Open();
    });
}

/// Only the shortest period is reported.
static void Track(const Reward& reward, int secs) {
    if (secs <= 30) Game::Statistics->TrackRewardBeforeTake(StatSource::Cheats, reward);
}
static void Give(std::unique_ptr<RewardItem> item, int secs) {
    Reward reward;
    reward.AddRewardItem(std::move(item));
    Track(reward, secs);
    RewardPopup::Create(reward)->Open();
}

void GameCheatsPanel::FillAmulets() {
    AddCategory("Amulets");
    static constexpr struct {
        const char* name;
        int secs;
    } times[] = {{"30s", 30}, {"2m", 120}, {"1h", 3600}};
    static constexpr struct {
        const char* name;
        PrestartBoosterId id;
    } kinds[] = {{"Lives", PrestartBoosterId::None}, {"Lights", PrestartBoosterId::Light},
        {"Bomb", PrestartBoosterId::Bomb}, {"Sun", PrestartBoosterId::Sun}};
    for (const auto& [name, id] : kinds) {
        for (const auto& [length, secs] : times)
            AddOption(std::string(name) + "_" + length, [id, secs] {
                if (id == PrestartBoosterId::None) Give(std::make_unique<RewardLivesInfin>(secs), secs);
                else Give(std::make_unique<RewardPrestartBoosterInfin>(id, secs), secs);
            });
        panel.AddButton(std::string(name) + "_Stop", 200, [id] {
            if (id == PrestartBoosterId::None) Game::Lives->ClearInfin();
            else Game::PrestartBoosters->RemoveInfin(id);
        });
        panel.StartRow();
    }
}

void GameCheatsPanel::FillEvents() {
    AddCategory("Events");
    AddOption("Clear_Events", [] { Game::YarEvents->Cheats.Clear(); });
    AddOption("Show_Active", [] { Game::YarEvents->Cheats.ShowActive(); });
    AddOption("Complete_Events", [] { Game::YarEvents->Cheats.CompleteAll(); });
    AddCategory("Event");
    panel.AddNumber("SELECT_EventType", eventType, 1, 2, [this](int to) { eventType = to; });
    panel.AddNumber("SELECT_EventId", eventId, 1, 999, [this](int to) { eventId = to; });
    panel.StartRow();
    AddOption("START_Event", [this] { Game::YarEvents->Cheats.StartEvent({YarEventType(eventType), eventId}); });
    AddOption("COMPLETE_Event", [this] { Game::YarEvents->Cheats.Complete({YarEventType(eventType), eventId}); });
    panel.AddNumber("ADD_KEYS", 0, 0, 9999, [this](int to) {
        Game::YarEvents->Cheats.AddKeys({YarEventType(eventType), eventId}, to);
        Close();
    });
    AddCategory("Events_X2");
    static constexpr struct {
        const char* name;
        int secs;
    } doubles[] = {{"X2_30s", 30}, {"X2_2m", 120}, {"X2_1h", 3600}};
    for (const auto& [name, secs] : doubles)
        AddOption(name, [secs] {
            Reward reward;
            reward.AddRewardItem(std::make_unique<RewardYarEventsX2>(secs));
            Track(reward, secs);
            reward.TakeLoot();
        });
    AddOption("X2_Stop", [] { Game::YarEvents->X2.Clear(); });
    AddCategory("AbCampaigns");
    panel.AddNumber("Ab_Id", campaign, 0, 9999, [this](int to) { campaign = to; });
    panel.AddNumber("Ab_Group", group, 0, 99, [this](int to) { group = to; });
    panel.AddButton("Ab_Apply", 130, [this] { Game::AbCampaigns->SetGroup(campaign, group); });
}

void GameCheatsPanel::FillDebugs() {
    AddCategory("Log");
    static constexpr struct {
        const char* name;
        bool DebugsInfo::* on;
    } switches[] = {{"CascadeDebug", &DebugsInfo::EnabledAdjDebug}, {"LayerDebug", &DebugsInfo::EnabledLayerDebug},
        {"SwapDebug", &DebugsInfo::EnabledSwapDebug}};
    for (const auto& [name, on] : switches)
        panel.AddButton(
            name, 220,
            [this, on] {
                (*Debugs).*on ^= true;
                Fill();
            },
            (*Debugs).*on);
}

void GameCheatsPanel::FillStatistics() {
    AddCategory("Statistics");
    const bool sends = StatisticsServerConnection::IsAvailable();
    auto flip = [this, sends] {
        StatisticsServerConnection::SetAvailable(!sends);
        Fill();
    };
    panel.AddButton("StatisticsSendToServer", 300, flip, sends);
    AddOption("Crash", [] { throw std::runtime_error("Cheat Exception"); });
    AddCategory("Purchasing");
    const bool loses = Game::Purchases->CheatLoseAllPurchases();
    auto lose = [this, loses] {
        Game::Purchases->SetCheatLoseAllPurchases(!loses);
        Fill();
    };
    panel.AddButton("LoseAllPurchases", 250, lose, loses);
}

void GameCheatsPanel::FillPopups() {
    AddCategory("AboutItemPopups");
    AddOption("OpenAboutPrestartLightPopup", [] { AboutPrestartBoosterPopup::Open(PrestartBoosterId::Light); });
    AddOption("OpenAboutPrestartBombPopup", [] { AboutPrestartBoosterPopup::Open(PrestartBoosterId::Bomb); });
    AddOption("OpenAboutPrestartSunPopup", [] { AboutPrestartBoosterPopup::Open(PrestartBoosterId::Sun); });
    AddOption("OpenAboutShovelPopup", [] { AboutBoosterPopup::Open(BoosterId::Shovel); });
    AddOption("OpenAboutRakePopup", [] { AboutBoosterPopup::Open(BoosterId::Rake); });
    AddOption("OpenAboutGlovePopup", [] { AboutBoosterPopup::Open(BoosterId::Glove); });
    AddCategory("BuyItemPopups");
    AddOption("OpenBuyPrestartLightPopup", [] { BuyPrestartBoosterPopup::Open(PrestartBoosterId::Light); });
    AddOption("OpenBuyPrestartBombPopup", [] { BuyPrestartBoosterPopup::Open(PrestartBoosterId::Bomb); });
    AddOption("OpenBuyPrestartSunPopup", [] { BuyPrestartBoosterPopup::Open(PrestartBoosterId::Sun); });
    AddOption("OpenBuyShovelPopup", [] { BuyBoosterPopup::Open(BoosterId::Shovel); });
    AddOption("OpenBuyRakePopup", [] { BuyBoosterPopup::Open(BoosterId::Rake); });
    AddOption("OpenBuyGlovePopup", [] { BuyBoosterPopup::Open(BoosterId::Glove); });
    AddCategory("Popups");
    AddOption("OpenSetRatingPopup", [] { AppRatingPopup::Open(); });
    AddOption("SetInstallTime7DaysAgo", [] { Game::Player->CheatSetInstallTime(); });
    AddOption("OpenGameExitPopup", &GameExitPopup::Open);
    AddOption("OpenPrivacyPolicyPopup", [] { PrivacyPolicyPopup::Open({}); });
    AddOption("OpenDownloadContentPopup", [] { Game::DownloadContent->Open("chapter_5"); });
    AddOption("Showcase", [] { ShowcasePopup::Open(); });
    AddCategory("Locations");
    AddOption("GotoHomescreen", [] { Game::Locations->Goto(LocationId::Homescreen); });
}

void GameCheatsPanel::FillCache() {
    AddCategory("Cache");
    AddOption("ClearCache", [] { Res::Cache->Reset(); });
    AddOption("ClearLevelsCache", [] { Game::Levels->ExtendedLevels.ClearCache(Game::Levels->NumExtended()); });
    AddOption("ClearLevelsManifest", [] { Game::Levels->ExtendedLevels.ClearLocalManifest(); });
    AddOption("ClearLevelsSettings", [] { Game::Levels->ClearServerSettings(); });
    const bool off = Game::Levels->ExtendedLevels.Disabled();
    auto flip = [this, off] {
        Game::Levels->ExtendedLevels.SetDisabled(!off);
        Fill();
    };
    panel.AddButton("DisableLevelsCache", 220, flip, off);
}

}  // namespace Games
