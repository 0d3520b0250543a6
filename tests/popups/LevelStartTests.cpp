/*
 * Opens the popups shown before a level and before another try, and checks which boosters, goals
 * and videos they offer and what then reaches the board. Helpers find a popup's parts by its name,
 * since both popups share one component type. A typical test sets stock, lives or a video offer,
 * opens the popup, clicks, waits until the level is being played, and counts items on the field
 * and boosters left in stock. Endless boosters and lives run on game time, so tests pass seconds
 * to let them expire.
 */
#include "analytics/FTUEStatistics.h"
#include "analytics/StatisticsManager.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Text.h"
#include "interface/PopupsManager.h"
#include "interface/tooltips/TooltipManager.h"
#include "locations/LevelFixture.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldTasks.h"
#include "popups/LevelReplayPopup.h"
#include "popups/LevelStartPopup.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/PrestartBoostersManager.h"

using namespace Games;

/// The popup before a level, and what the player takes along.
class LevelStartTests : public LevelFixture {
protected:
    void SetUp() override {
        LoadPictures();
        LevelFixture::SetUp();
        Balance::ReadBoosters();
        // With 11 levels completed, the current level that Open() shows is 12.
        Game::Levels->SetNumCompleted(11);
    }
    static LevelStartPopupComponents& Parts(const char* name = "LevelStartPopup") {
        return *Engine::Scene::Find(name)->Get<LevelStartPopupComponents>();
    }
    // Throws when no button has the id, so a wrong id ends the test with a message instead of
    // going on with a null pointer.
    static BtnPrestartBooster& Button(PrestartBoosterId id, const char* popup = "LevelStartPopup") {
        for (auto& button : Parts(popup).BtnPrestartBoosters)
            if (button->Id() == id) return *button;
        throw std::runtime_error("there is no such button");
    }
    // With no lives left this shows the popup that sells them instead of the level's, which
    // ALevelNeedsALifeUnlessTheyAreEndless relies on.
    void Open() {
        LevelStartPopupController::OpenCurrentLevel();
        Pass(2);
    }
    /// It pays a pumpkin.
    void OpenWithAVideo() {
        // The offer pays one Bomb booster and the local ad layer is told to end as watched. This
        // is in place before the popup opens, so the popup finds it.
        Game::VideoAdvertise->ReadSettings(R"({"List": [{"Id": 1, "Placement": "LevelStartPopup",
            "Reward": {"Items": [{"Type": "PrestartBooster", "Id": "Bomb", "Count": 1}]}}]})");
        Game::VideoAdvertise->Init();
        Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
        Open();
    }
    /// What a booster's button tells by its looks.
    static std::string Look(PrestartBoosterId id) {
        // Joins a word for each active part in the order of the list, so an unlocked booster that
        // has to be bought reads "plain for sale" and a chosen one "lit chosen". Reordering the
        // list changes the strings the tests compare.
        std::string look;
        // The first pair is spelled out because it fixes the type of the list; the bare braces
        // after it couldn't be deduced alone.
        for (auto [part, tells] : {std::pair("Image/Background/Common", "plain"), {"Image/Background/Selected", "lit"},
                 {"Lock", " locked"}, {"Mark/Plus", " for sale"}, {"Mark/Counter", " in stock"},
                 {"Mark/Selected", " chosen"}, {"Mark/Infin", " endless"}})
            if (Button(id).GetObject().Need(part)->IsActive()) look += tells;
        return look;
    }
    int CountOf(ItemType type) const { return int(level->Field->Items->Find(type).size()); }
};

TEST_F(LevelStartTests, ChosenBoostersComeAlongAndAreSpent) {
    auto& stock = *Game::PrestartBoosters;
    stock.SetCount(PrestartBoosterId::Light, 3);
    stock.SetCount(PrestartBoosterId::Bomb, 2);
    stock.AddInfin(PrestartBoosterId::Sun, 600);
    // Leftovers of an earlier level, here a booster and an item to collect. Starting the new level
    // has to clear them, which the checks on the field's CollectInfo and on the stock of Light
    // look at.
    level->Data.SetPreBoosters(std::array{PrestartBoosterId::Light});  // in the level before
    level->Data.CollectItems = {{ItemType::SimpleChip, 1, "icon_coin"}};
    Open();
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    Open();  // the player thought better of it

    const Engine::SceneObject& goal = Engine::Scene::Find("LevelStartPopup")->GetBelow<LevelTaskView>()->GetObject();
    EXPECT_EQ(goal.Need<Engine::Image>("Icon")->GetSprite()->name, "level_task_icon_box_x4");
    // Copied into a string of its own, since it is compared with the level's first task after the
    // popup has closed.
    const std::string toDo(goal.Need<Engine::Text>("Count")->GetText());
    std::size_t goals = 0;
    // Each active sibling adds one, which gives the number of goals shown; hidden places add
    // nothing.
    for (const Engine::SceneObject* place : goal.GetParent()->GetChildren()) goals += place->IsActive();
    // A click on an endless booster doesn't turn it off, unlike one on a booster from the stock.
    Button(PrestartBoosterId::Sun).Click();
    EXPECT_TRUE(Button(PrestartBoosterId::Sun).Selected()) << "what is free for a time comes by itself";
    // Each accepted tap flips the choice, so three leave Bomb chosen: on, off, on. If a tap were
    // dropped or doubled, Bomb would miss from the board.
    for (int i = 0; i < 3; i++) {
        TapOn(Button(PrestartBoosterId::Bomb).GetObject());
        Pass(.8f);  // a second tap soon after the first is none
    }
    // Two clicks put Light on and off again, so its stock must stay 3. Click() is called directly
    // here and needs no pause between calls.
    for (int i = 0; i < 2; i++) Button(PrestartBoosterId::Light).Click();
    Parts().BtnOk->Click();
    Until([this] { return IsPlaying(); });

    EXPECT_EQ(level->Data.LevelNumber, 12);
    EXPECT_EQ(toDo, std::to_string(level->Field->Tasks->List[0]->Count));
    EXPECT_EQ(goals, level->Field->Tasks->List.size());
    EXPECT_EQ(CountOf(ItemType::Bomb), 1);
    EXPECT_EQ(CountOf(ItemType::Sun), 1);
    // Of two Bombs one was spent on the level.
    EXPECT_EQ(stock.GetCount(PrestartBoosterId::Bomb), 1);
    EXPECT_EQ(stock.GetCount(PrestartBoosterId::Light), 3) << "it was chosen and left";
    // Sun reached the board out of its endless time, so its stock stays at 0 and doesn't drop
    // below.
    EXPECT_EQ(stock.GetCount(PrestartBoosterId::Sun), 0);
    EXPECT_TRUE(level->Field->CollectInfo->GetAll().empty()) << "that event is over";
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelStartTests, TheTitleNamesTheLevelAndHowHardItIs) {
    Game::Texts->Read(R"({"List": [{"Id": "LevelStartPopup_Title", "Text": "[number]"},
        {"Id": "Levels_Hard1", "Text": "hard"}, {"Id": "Levels_Hard2", "Text": "very hard"},
        {"Id": "Levels_Hard1_Long", "Text": "a hard level"}]})");
    std::set<std::string> frames;
    // Levels 12, 20 and 40 stand for the plain, hard and very hard kind. Each visible text adds
    // itself and a space, hence the space that ends each wanted title.
    for (auto [number, title] : {std::pair(12, "12 "), {20, "20 hard "}, {40, "40 very hard "}}) {
        LevelStartPopupController::Open(number);
        Pass(2);
        std::string shown;
        Engine::Scene::Find("LevelStartPopup/PopupBg/Bg/Head")->Each<Engine::Text>([&shown](Engine::Text& text) {
            // Texts that are switched off in the scene are left out, or the words of a layout not
            // in use would join the title.
            if (text.GetObject().IsActiveInScene()) shown.append(text.GetText()) += ' ';
        });
        EXPECT_EQ(shown, title);
        // Builds the level on a separate board, so the goal's icon can be compared without playing
        // the level.
        Field board;
        board.Constructor->ConstructLevel(*Game::Levels->GetLevelJson(number));
        const Engine::SceneObject& goal =
            Engine::Scene::Find("LevelStartPopup")->GetBelow<LevelTaskView>()->GetObject();
        EXPECT_EQ(goal.Need<Engine::Image>("Icon")->GetSprite()->name, board.Tasks->List[0]->GetIcon()) << number;
        // A set keeps equal names once, so three entries at the end mean three different frames.
        frames.insert(Engine::Scene::Find("LevelStartPopup/PopupBg/Bg")->Need<Engine::Image>()->GetSprite()->name);
    }
    EXPECT_EQ(frames.size(), 3u) << "hard levels have frames of their own";
    LevelReplayPopupController::Open(20, {}, {});
    Pass(2);
    const Engine::SceneObject* head = Engine::Scene::Find("LevelReplayPopup/PopupBg/Bg/Head");
    EXPECT_EQ(head->Find("Double/SubTitle")->Get<Engine::Text>()->GetText(), "a hard level") << "it comforts who lost";
}

TEST_F(LevelStartTests, ABoosterIsLockedThenSoldAndChosenWithThat) {
    Game::Coins->SetCount(5000);
    // With 5 completed the popup is for level 6, where Bomb is still locked. One more makes it
    // level 7, where it is open.
    Game::Levels->SetNumCompleted(5);
    Open();
    ASSERT_TRUE(Button(PrestartBoosterId::Bomb).IsDisabled());
    EXPECT_EQ(Look(PrestartBoosterId::Bomb), "plain locked");
    Button(PrestartBoosterId::Bomb).ClickDisabled();
    EXPECT_EQ(Game::Tooltip->CountOpened(), 1) << "it tells when it opens";

    Game::Levels->SetNumCompleted(6);
    Open();
    ASSERT_FALSE(Button(PrestartBoosterId::Bomb).IsDisabled());
    EXPECT_EQ(Look(PrestartBoosterId::Bomb), "plain for sale");
    EXPECT_EQ(Button(PrestartBoosterId::Sun).GetObject().Need<Engine::Image>("Image/Icon")->GetSprite()->name,
        "icon_prestart_booster_3");
    // The stock changes under the open popup and no frame runs before the look is read, so the
    // button has to follow the change by itself.
    Game::PrestartBoosters->SetCount(PrestartBoosterId::Light, 1);
    EXPECT_EQ(Look(PrestartBoosterId::Light), "plain in stock") << "the shop over the popup may have sold it";
    Button(PrestartBoosterId::Light).Click();
    EXPECT_EQ(Look(PrestartBoosterId::Light), "lit chosen");
    // There is no Bomb in stock, so the click opens the popup that sells it. Buying also chooses
    // the booster, with no second click.
    Button(PrestartBoosterId::Bomb).Click();
    Pass(1);
    Engine::Scene::Find("BuyPrestartBoosterPopup/BtnBuy")->Get<YarButton>()->Click();
    Pass(1);
    EXPECT_TRUE(Button(PrestartBoosterId::Bomb).Selected());
    EXPECT_TRUE(Button(PrestartBoosterId::Light).Selected()) << "what was chosen before stays so";
    const auto& steps = Game::Statistics->FTUE->GetEvents();
    // Asking an empty list for its last entry is undefined, so a missing step is compared as an
    // empty name and fails the test in the ordinary way.
    EXPECT_EQ(steps.empty() ? "" : steps.back().Name, "Level7_PreBombOn") << "those who read of first steps";
}

TEST_F(LevelStartTests, AnEndlessBoosterIsCountedDownAndThenNoLongerChosen) {
    // Looked up at each use, because the popup is closed and opened again between the rounds.
    auto signs = [] { return Button(PrestartBoosterId::Light).GetObject().Need("Mark/Infin"); };
    // The first round gives the endless time before the popup opens, the second while it is open.
    // The booster is expected to come chosen just in the first.
    for (bool boughtOverThePopup : {false, true}) {
        if (boughtOverThePopup) Open();
        Game::PrestartBoosters->AddInfin(PrestartBoosterId::Light, 60);
        if (!boughtOverThePopup) Open();
        Pass(30);
        ASSERT_TRUE(signs()->IsActive());
        EXPECT_EQ(signs()->Need<Engine::Text>("Text")->GetText(),
            ServerTime::SecsToText(Game::PrestartBoosters->CalcInfinLeftSecs(PrestartBoosterId::Light)));
        if (!boughtOverThePopup) EXPECT_TRUE(Button(PrestartBoosterId::Light).Selected());
        // The 60 seconds are over by now: 2 + 30 + 31 = 63 have passed in the first round, where
        // opening took two of them, and 30 + 31 = 61 in the second.
        Pass(31);
        EXPECT_FALSE(signs()->IsActive() || Button(PrestartBoosterId::Light).Selected());
        LevelStartPopupController::HidePopup();
        Pass(1);
    }
}

TEST_F(LevelStartTests, WhatBecomesEndlessWhileThePopupIsOpenComesAlong) {
    Open();
    // Nobody clicks the Sun button, so the Sun found on the board must come from a look at the
    // stock when the level starts.
    Game::PrestartBoosters->AddInfin(PrestartBoosterId::Sun, 600);
    Parts().BtnOk->Click();
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(CountOf(ItemType::Sun), 1);

    GiveUp();
    Game::PrestartBoosters->AddInfin(PrestartBoosterId::Bomb, 600);
    Parts("LevelReplayPopup").BtnOk->Click();
    Pass(2);
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(CountOf(ItemType::Bomb), 1) << "also before another try";
}

TEST_F(LevelStartTests, ALevelNeedsALifeUnlessTheyAreEndless) {
    // The count stays 0 in both rounds. The first ends by adding endless lives, and that alone
    // lets the second reach the level's popup.
    Game::Lives->SetCount(0);
    for (const char* opens : {"BuyLivesPopup", "LevelStartPopup"}) {
        Open();
        EXPECT_EQ(Game::Popups->LastOpenedName(), opens);
        Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
        Pass(1);
        Game::Lives->AddInfin(600);
    }
}

TEST_F(LevelStartTests, TheLastLevelCanBePlayedAndNoneAfterIt) {
    const int last = Game::Levels->NumTotal();
    // The number past the end goes first, so the count of 0 shows that it opened nothing.
    LevelStartPopupController::Open(last + 1);
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    LevelStartPopupController::Open(last);
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
}

TEST_F(LevelStartTests, AnotherTryNeedsALifeAndBringsWhatWasChosen) {
    Game::PrestartBoosters->SetCount(PrestartBoosterId::Bomb, 2);
    // Goes into level 12 without its start popup, so no booster has been chosen before the replay
    // popup appears.
    level->Data.Reset(12);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    Game::Texts->Read(R"({"List": [{"Id": "LevelReplayPopup_Title", "Text": "[number]"}]})");
    GiveUp();
    bool named = false;
    // One match anywhere in the head is enough, since each text is joined with "or"; the head may
    // hold others beside the number.
    Engine::Scene::Find("LevelReplayPopup/PopupBg/Bg/Head")->Each<Engine::Text>([&named](Engine::Text& text) {
        named |= text.GetText() == "12";
    });
    EXPECT_TRUE(named) << "it is the same level";
    Button(PrestartBoosterId::Bomb, "LevelReplayPopup").Click();
    auto& again = Parts("LevelReplayPopup").BtnOk;
    // Without a life the button leads to the popup that sells them and starts nothing. Once there
    // are lives, the same button is clicked again and the Bomb chosen earlier must still come
    // along.
    Game::Lives->SetCount(0);
    again->Click();
    Pass(1);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "BuyLivesPopup");
    Game::Lives->SetCount(5);
    Pass(1);
    again->Click();
    Pass(2);
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(CountOf(ItemType::Bomb), 1);
}

TEST_F(LevelStartTests, AVideosBoosterComesBesideTheChosenOne) {
    Game::PrestartBoosters->SetCount(PrestartBoosterId::Bomb, 2);
    OpenWithAVideo();
    Button(PrestartBoosterId::Bomb).Click();
    Parts().BtnAds->Click();
    Until([this] { return IsPlaying(); });
    // One Bomb was chosen and one came from the video, but the stock falls just from 2 to 1: the
    // video's Bomb isn't taken from it.
    EXPECT_EQ(CountOf(ItemType::Bomb), 2);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Bomb), 1);

    GiveUp();
    Parts("LevelReplayPopup").BtnAds->Click();
    Pass(2);
    Until([this] { return IsPlaying(); });
    // Nothing was chosen in the replay popup, so this single Bomb is the video's. The choice made
    // for the first try isn't repeated.
    EXPECT_EQ(CountOf(ItemType::Bomb), 1) << "it also comes before another try";
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelStartTests, AVideosBoosterStaysChosenUntilThereIsALife) {
    // In both rounds Bomb must end up chosen: the video chooses it when it wasn't, and doesn't
    // flip it off when it was.
    for (bool chosenBefore : {false, true}) {
        SCOPED_TRACE(chosenBefore);
        // The round before ended with no lives, and the level can't be entered without one.
        Game::Lives->SetCount(5);
        OpenWithAVideo();
        Parts().BtnOk->Click();
        Until([this] { return IsPlaying(); });
        GiveUp();
        Game::PrestartBoosters->SetCount(PrestartBoosterId::Bomb, 1);
        auto& bomb = Button(PrestartBoosterId::Bomb, "LevelReplayPopup");
        if (chosenBefore) bomb.Click();
        Game::Lives->SetCount(0);
        Parts("LevelReplayPopup").BtnAds->Click();
        Pass(2);
        EXPECT_EQ(Game::Popups->LastOpenedName(), "BuyLivesPopup");
        EXPECT_TRUE(bomb.Selected());
        // The first step back closes the offer of lives, the second the replay popup beneath it,
        // so the next round starts with neither open.
        for (int i = 0; i < 2; i++) {
            Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
            Pass(2);
        }
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelStartTests, WithoutVideosTheBoosterWaitsToBeChosen) {
    Game::Texts->Read(R"({"List": [{"Id": "LevelStartPopup_BtnAds", "Text": "watch"}]})");
    OpenWithAVideo();
    EXPECT_EQ(Parts().BtnAds->Text()->TextField()->GetText(), "watch");
    // The status changes after the button was shown. The click then pays the booster into the
    // stock and leaves the popup open, without starting the level.
    Game::VideoAdvertise->SetStatus(VideoAdvertiseStatus::Purchased);  // in the shop, meanwhile
    Parts().BtnAds->Click();
    Pass(2);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Bomb), 1);
    LevelStartPopupController::HidePopup();
    Pass(1);
    Open();
    EXPECT_FALSE(Parts().BtnAds->GetObject().IsActiveInScene()) << "it would give one each time";
}

TEST_F(LevelStartTests, AVideoThatArrivesWhileThePopupIsOpenCanBeWatched) {
    // Set before the offer is read and the popup opens, so the button begins disabled.
    Game::VideoAdvertise->AdLayer.SetFilled(false);
    OpenWithAVideo();
    EXPECT_TRUE(Parts().BtnAds->IsDisabled());
    Game::VideoAdvertise->AdLayer.SetFilled(true);
    // The popup isn't opened again: within this minute the button has to notice the filled ad on
    // its own.
    Pass(60);
    EXPECT_FALSE(Parts().BtnAds->IsDisabled());
}

TEST_F(LevelStartTests, AVideoOfferThatHasEndedShowsNoVideo) {
    OpenWithAVideo();
    // The offer is taken away while its button is still on the screen, so the click itself must
    // find out. No "show" may reach the ad layer, and the button goes.
    Game::VideoAdvertise->ReadSettings(R"({"List": []})");
    Parts().BtnAds->Click();
    Pass(2);
    EXPECT_EQ(std::ranges::count(Game::VideoAdvertise->AdLayer.Told, "show"), 0) << "it would pay nothing";
    EXPECT_FALSE(Parts().BtnAds->GetObject().IsActiveInScene());
}
