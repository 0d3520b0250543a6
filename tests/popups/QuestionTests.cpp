/*
 * Opens the game's question popups in a test level, acts on them as a player would and checks what
 * they show, change and leave behind. The helpers find popups and their parts by name in the
 * scene. Popups work over time, so a test opens one, lets time pass, presses something, lets time
 * pass again and then looks. Results arrive through callbacks into local variables, through log
 * lines, and through managers shared by way of Game, such as the lives and the popup count.
 */
#include "core/Localization.h"
#include "core/PlayerManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "core/state/GameState.h"
#include "engine/Assets.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "locations/LevelFixture.h"
#include "popups/AboutGamePopup.h"
#include "popups/AlbumPhotosPopup.h"
#include "popups/AppRatingPopup.h"
#include "popups/BuyLivesPopup.h"
#include "popups/ChooseSavingPopup.h"
#include "popups/LevelReplayPopup.h"
#include "popups/LevelStartPopup.h"
#include "popups/LoadErrorPopup.h"
#include "popups/OptionsPopup.h"
#include "popups/OtherGamesPopup.h"
#include "popups/PrivacyPolicyPopup.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/GameSettings.h"
#include "wealth/rewards/RewardCount.h"
#include <SDL.h>

using namespace Games;
using Engine::Json;

/// Popups that ask the player something.
class QuestionTests : public LevelFixture {
protected:
    std::vector<std::string> pages;  // that opened in the browser

    // Must be called before the first press that should count, as pages are gathered from log
    // lines written afterwards. Cutting six characters drops the prefix: "Opens terms/RU" is kept
    // as "terms/RU".
    void WatchPages() {
        Engine::Log::Listen([this](Engine::LogLevel, const std::string& line) {
            if (line.starts_with("Opens ")) pages.push_back(line.substr(6));
        });
    }
    void SetUp() override {
        LoadPictures();
        LevelFixture::SetUp();
    }
    // Throws when the popup or the part is missing, so callers can use the result without a null
    // check and the failure names both.
    static Engine::SceneObject& Part(const char* popup, const char* name) {
        Engine::SceneObject* view = Engine::Scene::Find(popup);
        Engine::SceneObject* part = view ? view->FindDeep(name) : nullptr;
        if (!part) throw std::runtime_error(std::string("there is no ") + popup + "/" + name);
        return *part;
    }
    static std::string Read(const char* popup, const char* name) {
        return std::string(Part(popup, name).Get<Engine::Text>()->GetText());
    }
    // A disabled button gets ClickDisabled, so a press that comes too early takes the popup's own
    // path for it. Time passes afterwards, so callers can check at once.
    void Press(const char* popup, const char* name) {
        YarButton& button = *Part(popup, name).Get<YarButton>();
        button.IsDisabled() ? button.ClickDisabled() : button.Click();
        Pass(1);
    }
    /// Beside the popup, and the back key.
    void TryToAvoid() {
        Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();
        Game::KeysManager->OnBackListeners();
        Pass(1);
    }
};

TEST_F(QuestionTests, OfTwoSavesTheTickedOneIsTaken) {
    Game::Texts->Read(R"({"List": [{"Id": "ChooseSavingPopup_ItemLevel", "Text": "[level]"},
        {"Id": "ChooseSavingPopup_ItemTitleLocal", "Text": "here"}, {"Id": "ChooseSavingPopup_ItemTitleServer", "Text": "there"}]})");
    GameState here("a"), there("a");
    here.States.Set("levels", Json::Object().Set("num_completed", 11));
    there.States.Set("levels", Json::Object().Set("num_completed", 20));
    there.States.Set("diamonds", Json::Object().Set("count", 700));
    // Only this save gets a time; the other keeps its default, so its Time label must be hidden.
    there.Time = utc;
    std::string chosen;
    // The callbacks append, so if both ran, or one ran twice, the comparison with "there" at the
    // end would fail.
    ChooseSavingPopup::Open({ChooseSavingType::Local, &here, [&chosen] { chosen += "here"; }, {}},
        {ChooseSavingType::Server, &there, [&chosen] { chosen += "there"; }, {}});
    Pass(1);
    EXPECT_EQ(Part("ChooseSavingPopup", "Item1").Need<Engine::Text>("DescLevel")->GetText(), "12")
        << "the level that comes next";
    EXPECT_TRUE(Part("ChooseSavingPopup", "Item2").Need<Engine::Text>("DescCoins")->GetText().ends_with(" 700"));
    EXPECT_EQ(Part("ChooseSavingPopup", "Item1").Need<Engine::Text>("Title")->GetText(), "here");
    EXPECT_EQ(Part("ChooseSavingPopup", "Item2").Need<Engine::Text>("Title")->GetText(), "there");
    EXPECT_EQ(
        Part("ChooseSavingPopup", "Item2").Need<Engine::Text>("Time")->GetText(), ServerTime::UnixToLocalStr(utc));
    EXPECT_FALSE(Part("ChooseSavingPopup", "Item1").Need("Time")->IsActive()) << "nobody knows when it was saved";
    TryToAvoid();
    Press("ChooseSavingPopup", "BtnOk");
    // The second press takes off the tick that the first one set, so BtnOk has nothing to take:
    // the popup stays open, and the list of errors stays empty.
    Press("ChooseSavingPopup", "Item2");
    Press("ChooseSavingPopup", "Item2");
    Press("ChooseSavingPopup", "BtnOk");
    EXPECT_EQ(Game::Popups->CountOpened(), 1) << "none is ticked";
    EXPECT_EQ(errors, std::vector<std::string>());
    Press("ChooseSavingPopup", "Item1");
    // Ticks exclude each other: this press must also clear the mark on Item1.
    Press("ChooseSavingPopup", "Item2");
    EXPECT_TRUE(Part("ChooseSavingPopup", "Item2").FindDeep("Mark")->IsActive());
    EXPECT_FALSE(Part("ChooseSavingPopup", "Item1").FindDeep("Mark")->IsActive());
    Press("ChooseSavingPopup", "BtnOk");
    EXPECT_EQ(chosen, "there");
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(QuestionTests, TheTermsAreReadInThePlayersLanguageAndMustBeAccepted) {
    Game::Settings->Read(R"({"PolicyUrl": "policy/[lang]", "TermsUrl": "terms/[lang]"})");
    WatchPages();
    bool accepted = false;
    PrivacyPolicyPopup::Open([&accepted] { accepted = true; });
    Pass(1);
    // The language changes while the popup is open, so the address must be worked out at the
    // press: "terms/[lang]" gives "terms/RU", then "terms/EN".
    for (Language language : {Language::Ru, Language::En}) {
        Game::Localization->Init(language);
        Press("PrivacyPolicyPopup", "TermsUse");
        Press("PrivacyPolicyPopup", "PrivacyPolicy");
    }
    EXPECT_EQ(pages, (std::vector<std::string>{"terms/RU", "policy/RU", "terms/EN", "policy/EN"}));
    TryToAvoid();
    EXPECT_FALSE(accepted || Game::Player->IsAcceptedPolicy);
    Press("PrivacyPolicyPopup", "BtnOk");
    EXPECT_TRUE(accepted && Game::Player->IsAcceptedPolicy);
}

TEST_F(QuestionTests, ButtonsOpenThePagesTheyName) {
    Game::Settings->Read(R"({"PolicyUrl": "policy", "TermsUrl": "terms", "OtherGameUrl": "other"})");
    WatchPages();
    AboutGamePopup::Open();
    Pass(1);
    OtherGamesPopup::Open();
    Pass(1);
    for (const char* button : {"BtnOk", "BtnClose"}) Press("OtherGamesPopup", button);
    for (const char* button : {"BtnPolicy", "BtnTerms", "BtnClose"}) Press("AboutGamePopup", button);
    EXPECT_EQ(pages, (std::vector<std::string>{"other", "policy", "terms"}));
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(QuestionTests, LeavingAHardLevelIsAskedInItsColour) {
    level->Data.Reset(20);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    Game::KeysManager->OnBackListeners();
    Pass(1);
    ASSERT_EQ(Game::Popups->LastOpenedName(), "LevelExitPopup");
    // An ordinary popup opened over the question supplies a frame to compare with. Only a
    // difference is checked, no particular colour.
    AboutGamePopup::Open();
    Pass(1);
    auto frame = [](const char* popup) { return Part(popup, "Bg").Get<Engine::Image>()->GetSprite()->name; };
    EXPECT_NE(frame("LevelExitPopup"), frame("AboutGamePopup"));
    // The game ends with the question open.
}

TEST_F(QuestionTests, AGameThatCantStartEndsByItsOnlyButton) {
    Engine::AppOptions options;
    options.driven = options.headless = true;
    options.script = "/dev/null";
    // Set in the callback and read after Run has returned; starting as false, it also fails the
    // test if the callback never runs.
    bool ends = false;
    Engine::App::Run(options, {.start = [&] {
        LoadErrorPopup::Open();
        Pass(1);
        TryToAvoid();
        EXPECT_FALSE(Engine::App::IsQuitting());
        Press("LoadErrorPopup", "BtnOk");
        ends = Engine::App::IsQuitting();
    }});
    EXPECT_TRUE(ends);
}

TEST_F(QuestionTests, TermsThatCantBeShownKeepNobodyFromPlaying) {
    // With an empty list for a template the popup can't be built, yet its callback must run, or
    // the caller would wait for an answer that can't come.
    Engine::Templates::Load("PrivacyPolicyPopup", "[]");
    bool goesOn = false;
    PrivacyPolicyPopup::Open([&goesOn] { goesOn = true; });
    Pass(1);
    // Templates are kept by name outside this fixture, so the empty one is removed before another
    // test can meet it.
    Engine::Templates::Unload("PrivacyPolicyPopup");
    EXPECT_TRUE(goesOn);
    EXPECT_FALSE(Game::Player->IsAcceptedPolicy) << "they come at the next start";
}

TEST_F(QuestionTests, WhoWaitsForALifeSeesTheTimeRunAndNeedNotBuyAllOfThem) {
    // One life short of full, so a single recovery period fills the rest and the popup has to
    // close by itself.
    Game::Lives->SetCount(4);
    BuyLivesPopup::Open();
    Pass(1);
    const std::string before = Read("BuyLivesPopup", "TimerValue");
    Pass(3);
    EXPECT_NE(Read("BuyLivesPopup", "TimerValue"), before);
    Engine::Time::PassAway(double(Game::Lives->GetRecoverSecsLeft()));
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "there is nothing left to buy";
}

TEST_F(QuestionTests, LivesThatCostAVideoComeOnlyWhenItWasWatched) {
    Game::Lives->ReadSettings(R"({"MaxCount": 5, "RecoverDuration": 1800, "Buying": {"Price": {"Type": "Ads"},
        "Reward": {"Items": [{"Type": "LivesRefill"}]}}})");
    Game::Lives->SetCount(3);
    Game::VideoAdvertise->Init();
    Pass(1);
    BuyLivesPopup::Open();
    Pass(1);
    int flying = 0;
    Game::Rewards->OnBoughtListeners.Add(
        [&flying](const RewardItem& lives, Engine::Vec2) { flying += static_cast<const RewardCount&>(lives).Count; });
    using enum LocalAdLayer::Ending;
    // The closed video comes first: lives stay at 3, none fly and the popup remains for the second
    // round. The watched one refills to 5, so 5 - 3 = 2 fly.
    for (auto [ending, lives] : {std::pair(Closed, 3), {Watched, 5}}) {
        EXPECT_EQ(Game::Popups->CountOpened(), 1) << "the player may try again";
        Game::VideoAdvertise->AdLayer.SetEnding(ending);
        // Clicked directly because Press lets time pass, and the touch on the next line must come
        // while the video still loads.
        Part("BuyLivesPopup", "BtnBuy").Get<YarButton>()->Click();
        Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();  // while the video loads
        Pass(1);
        EXPECT_EQ(Game::Lives->Count(), lives);
        EXPECT_EQ(flying, lives - 3) << "they leave the popup for their counter";
    }
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(QuestionTests, TheOptionsNameTheDeviceToThoseWhoHelp) {
    Game::Texts->Read(R"({"List": [{"Id": "OptionsPopup_Uid", "Text": "[ID]"},
        {"Id": "OptionsPopup_Copied", "Text": "done"}]})");
    OptionsPopupController::Open();
    Pass(1);
    EXPECT_EQ(Read("OptionsPopup", "UidTextField"), Engine::App::GetDeviceId());
    EXPECT_FALSE(Part("OptionsPopup", "AppearingTextField").IsActive());
    Game::Sounds->SetEnabled(true);
    // The hint is read when the video subsystem starts, so it has to be set first.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");  // which has a clipboard of its own
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    // Options are handed out as const, so a cast is needed to switch driven off. It is switched
    // back right after the click, because the whole app shares this object.
    auto& options = const_cast<Engine::AppOptions&>(Engine::App::Options());
    options.driven = false;  // scripts leave the clipboard alone
    Part("OptionsPopup", "TapToCopyArea").Get<InteractiveObject>()->Click();
    options.driven = true;
    // SDL returns a copy that the caller must free. It is fetched before the subsystem is shut
    // down, since the clipboard belongs to the video driver.
    char* copied = SDL_GetClipboardText();
    EXPECT_EQ(copied, Engine::App::GetDeviceId());
    SDL_free(copied);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    EXPECT_TRUE(Heard("click_sound"));
    Pass(.7f);
    EXPECT_TRUE(Part("OptionsPopup", "AppearingTextField").IsActive()) << "it says that it is copied";
    EXPECT_EQ(Read("OptionsPopup", "AppearingTextField"), "done");
    EXPECT_EQ(Part("OptionsPopup", "AppearingTextField").Get<Engine::Text>()->GetAlpha(), 1);
    Pass(2);
    EXPECT_FALSE(Part("OptionsPopup", "AppearingTextField").IsActive());
}

TEST_F(QuestionTests, ATouchBesideThePopupItsCrossAndTheBackKeyCloseIt) {
    const std::pair<const char*, void (*)()> popups[] = {
        {"LevelStartPopup", &LevelStartPopupController::OpenCurrentLevel},
        {"LevelReplayPopup", [] { LevelReplayPopupController::Open(3, {}, {}); }},
        {"OptionsPopup", &OptionsPopupController::Open}, {"BuyLivesPopup", &BuyLivesPopup::Open},
        {"AlbumPhotosPopup", [] { AlbumPhotosPopupController::Instance().Open({}); }},
        {"AboutGamePopup", [] { AboutGamePopup::Open(); }}, {"AppRatingPopup", [] { AppRatingPopup::Open(); }}};
    // Seven popups and three ways make 21 rounds. Each must leave nothing open and the mouse
    // unlocked, as the next round starts in the same scene.
    for (auto [name, open] : popups)
        for (const std::string way : {"beside", "cross", "back key"}) {
            // The brackets build a std::string first; name + " " would add two pointers, which
            // doesn't compile.
            SCOPED_TRACE(name + (" " + way));
            open();
            Pass(2);
            ASSERT_EQ(Game::Popups->LastOpenedName(), name);
            if (way == "beside") Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();
            else if (way == "cross") Press(name, "BtnClose");
            else Game::KeysManager->OnBackListeners();
            Pass(2);
            EXPECT_EQ(Game::Popups->CountOpened(), 0);
            EXPECT_FALSE(Game::Mouse->Locked());
            const Engine::SceneObject* mascot = Engine::Scene::Find("RaccoonPanelHappy");
            EXPECT_FALSE(mascot && mascot->IsActiveInScene()) << "it goes with its popup";
        }
}
