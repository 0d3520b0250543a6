#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/BtnOnOff.h"
#include "interface/tooltips/TooltipManager.h"
#include "locations/Homescreen.h"
#include "locations/LevelFixture.h"
#include "locations/M3Location.h"
#include "locations/home/BtnPlayPanel.h"
#include "match3/Finger.h"
#include "match3/board/CellBg.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/SpriteView.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldExitLogic.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldWinningLogic.h"
#include "match3/rules/boosters/M3Booster.h"
#include "match3/rules/tasks/TaskDestroyColors.h"
#include "popups/AboutGamePopup.h"
#include "popups/AppRatingManager.h"
#include "popups/LevelExitPopup.h"
#include "popups/LevelLosePopup.h"
#include "popups/LevelReplayPopup.h"
#include "popups/LevelStartPopup.h"
#include "popups/LevelWinPopup.h"
#include "popups/OptionsPopup.h"
#include "store/ShopPopupController.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/TimestampsManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <map>

using namespace Games;

/// Levels with their panels, popups and books.
class LevelTest : public LevelFixture {
protected:
    void SetUp() override {
        LevelFixture::SetUp();
        Game::Coins->SetCount(1000);
        level->Data.Reset(3);
        Game::Locations->Goto(LocationId::M3);
        Until([this] { return IsPlaying(); });
    }
    static bool IsOpen(const char* name) {
        return Game::Popups->CountOpened() == 1 && Game::Popups->LastOpenedName() == name && !Game::Mouse->Locked();
    }
    static bool IsHome() { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); }
    static YarButton& Button(const std::string& path) {
        Engine::SceneObject* button = Engine::Scene::Find(path);
        if (!button) throw std::runtime_error("there is no " + path);
        return *button->Get<YarButton>();
    }
    static void Press(const std::string& path) { Button(path).Click(); }
    static std::string Read(const char* where, const char* text) {
        return std::string(Engine::Scene::Find(where)->FindDeep(text)->Get<Engine::Text>()->GetText());
    }
    void TapAt(Engine::Vec2 at) {
        for (auto phase : {Engine::TouchPhase::Began, Engine::TouchPhase::Ended}) {
            Engine::Input::Push({0, phase, at});
            Frame();
        }
    }
    void Tap(const std::string& path) {
        TapAt(Engine::Camera::WorldToScreen(Engine::Scene::Find(path)->GetTransform().GetPosition().XY()));
    }
    static void AddPhotos() {
        Game::Albums->ReadSettings(Engine::Files::ReadShipped("settings/album_photos_settings.json").value());
        Game::Albums->ChooseSettings();
    }
    void AddVideos() {
        Game::Levels->SetNumCompleted(20);
        Game::VideoAdvertise->ReadSettings(Engine::Files::ReadShipped("settings/video_advertise.json").value());
        Game::VideoAdvertise->Init();
        Pass(.3f);
    }
    /// An event that collects strawberries and gives 50 coins for the first ten.
    static void StartHarvest(const std::string& trigger = "StartGame") {
        YarEventsManager& events = *Game::YarEvents;
        events.Settings.ReadEventSettings(R"({"List": [{"EventType": "PickingRubies", "EventId": 1,
            "Match3": {"ItemType": "SimpleChip", "ItemColor": 1}, "Rewards": [
            {"Id": 1, "Amount": 10, "Reward": {"Items": [{"Type": "Coins", "Count": 50}]}}, {"Id": 2, "Amount": 10}]}]})");
        events.Settings.SetLoaded();
        events.Starters.Read(R"({"List": [{"Event": "PickingRubies.1", "Triggers": [")" + trigger +
            R"("], "EndTime": {"Type": "FromStartTime", "Duration": 1000}}]})");
        events.Starters.StartByStartGame();
    }
    void BlastChip(int color) {
        const auto chips = level->Field->Items->Find(ItemType::SimpleChip);
        const auto chip = std::ranges::find(chips, color, &Item::Color);
        ASSERT_NE(chip, chips.end());
        (*chip)->Cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
        Until([this] { return IsPlaying(); });
    }
    void MeetGoals() {
        for (Task* task : level->Field->Tasks->List)
            while (!task->Completed) task->DecCount();
    }
    void GoHome() {
        Game::Locations->Goto(LocationId::Homescreen);
        Until(IsHome);
    }
    void BeginAnew() {
        level->Stop();
        level->Start();
        Until([this] { return IsPlaying(); });
    }
    void Lose() {
        level->Field->Steps->SetLeft(0);
        level->Field->SetUnstable();
        Until([] { return IsOpen("LevelLosePopup"); });
    }
    void Win() {
        MeetGoals();
        Until([] { return IsOpen("LevelWinPopup"); }, 120);
    }
};

TEST_F(LevelTest, AWinPaysAndLeadsHome) {
    EXPECT_TRUE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Game::Levels->GetAttempts(3), 1);
    EXPECT_EQ(level->Field->Settings.Help, HelpType::Good) << "as for every beginner";
    EXPECT_EQ(Game::Music->Name(), "match3_music");
    Win();
    EXPECT_FALSE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Game::Lives->Count(), 5);
    EXPECT_EQ(Game::Levels->NumCompleted(), 3);
    auto* coins = level->LastWinReward.FindFirst<RewardCoins>();
    ASSERT_TRUE(coins);
    EXPECT_EQ(Game::Coins->Count(), 1000 + coins->Count);
    EXPECT_GE(coins->Count, 10);
    EXPECT_EQ(Read("LevelWinPopup", "RewardCounter"), std::to_string(coins->Count));
    Game::Texts->Read(R"({"List": [{"Id": "BtnPlayPanel_BtnText", "Text": "[number]"}]})");
    Press("LevelWinPopup/BtnOk");
    Until(IsHome);
    EXPECT_EQ(Game::Music->Name(), "home_music");
    EXPECT_EQ(Button("BtnPlay").Text()->TextField()->GetText(), "4");
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelTest, ALevelAlsoPaysWhatOnlyItPromises) {
    Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 5, "Levels": [
        {"Number": 3, "Reward": {"Items": [{"Type": "Gems", "Count": 2}]}}]}]})");
    Game::Levels->ChooseSettings();
    level->OnLevelStartWin();
    EXPECT_EQ(Game::Gems->Count(), 2);
}

TEST_F(LevelTest, AWinPaysAnEventsPointsTwiceWhileRewardsDouble) {
    StartHarvest();
    Game::YarEvents->X2.Add(1000);
    level->OnLevelLoseOrExit(false);  // the next one counts for the event
    LevelStartPopupController::OpenCurrentLevel();
    Pass(2);
    LevelStartPopupController::OnBtnOkClick();
    Pass(2);
    Until([this] { return IsPlaying(); });
    EXPECT_FALSE(level->Field->CollectInfo->GetAll().empty()) << "strawberries count";
    GiveUp();
    EXPECT_TRUE(LevelReplayPopupController::Replay());
    Pass(2);
    Until([this] { return IsPlaying(); });
    BlastChip(1);  // a strawberry
    const int collected = level->Field->CollectInfo->GetAll()[0].Count;
    Win();
    const auto* points = level->LastWinReward.FindFirst<RewardYarEventPickingRubies>();
    ASSERT_TRUE(points);
    EXPECT_EQ(points->Count, 2 * collected) << "what the last blast takes doesn't count";
}

TEST_F(LevelTest, AnEventComesAtHomeGivesItsGiftsThereAndEndsAfterItsLastLevel) {
    StartHarvest("OnMap");
    level->OnLevelLoseOrExit(false);
    Game::Locations->Goto(LocationId::Homescreen);
    ASSERT_NO_FATAL_FAILURE(Until([] { return IsOpen("PickingRubiesInfoPopup"); }));
    Game::KeysManager->OnBackListeners();
    RewardYarEventPickingRubies(10).Take();
    Until([] { return Game::Coins->Count() == 1050; });

    Game::Locations->Goto(LocationId::M3);
    Pass(2);
    Until([this] { return IsPlaying(); });
    Engine::Time::PassAway(1000);
    Pass(2);
    auto runs = [] { return Game::YarEvents->Storage.FindFirst<PickingRubies>() != nullptr; };
    EXPECT_TRUE(runs()) << "its last level is still played";
    level->OnLevelLoseOrExit(true);
    Pass(2);
    EXPECT_FALSE(runs());
}

/// A phone may end a sleeping game without a word.
TEST_F(LevelTest, APausePaysWhatTheLastBlastWouldHavePaid) {
    for (auto status : {FieldLastBlastStatus::TasksPopupShowing, FieldLastBlastStatus::DropBonuses}) {
        const int coins = Game::Coins->Count();
        MeetGoals();
        Until([&] { return level->Field->WinningLogic->Status() == status; });
        main.Pause(true);
        const int paid = Game::Coins->Count();
        EXPECT_GE(paid, coins + 10);
        main.Pause(false);
        Until([] { return IsOpen("LevelWinPopup"); });
        main.Pause(true);
        main.Pause(false);
        Pass(3);
        EXPECT_EQ(Game::Coins->Count(), paid);
        LevelWinPopupController::OnOkClick();
        Until(IsHome);
        Game::Locations->Goto(LocationId::M3);
        Until([this] { return IsPlaying(); });
    }
}

TEST_F(LevelTest, OptionsDontStayOverTheLastBlast) {
    MeetGoals();
    // Between the still board and the blast touches count again.
    Until([this] { return level->Field->WinningLogic->Status() == FieldLastBlastStatus::TasksPopupShowing; });
    level->Panels.Options.Open();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    EXPECT_FALSE(level->Panels.Options.Opened());
}

TEST_F(LevelTest, AThumbThatStillSwapsDoesntSkipTheLastBlast) {
    MeetGoals();
    const FieldWinningLogic& winning = *level->Field->WinningLogic;
    Until([&] { return winning.LastBlastActive(); });
    for (int i = 0; i < 5; i++) TapAt({100, 100});
    EXPECT_TRUE(winning.LastBlastActive());
    Pass(.5f);
    const Engine::SceneObject* offer = Engine::Scene::Find(M3LastBlastTap::PrefabName);
    ASSERT_TRUE(offer && offer->IsActive());
    TapAt({100, 100});
    EXPECT_FALSE(winning.LastBlastActive());
    EXPECT_FALSE(offer->IsActive()) << "it would darken the popup";
}

TEST_F(LevelTest, TheLastTickIsSeenBeforeCoinsTakeItsPlace) {
    const auto* shown = Engine::Scene::Find("GlintmereM3TasksPanel/Container/Tasks/LevelTasksViews/Grid/Task1")
                            ->Need<Engine::Text>("Count");
    const Task* goal = level->Field->Tasks->List.back();
    MeetGoals();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    EXPECT_TRUE(goal->View);
    Until([goal] { return !goal->View; });
    const FieldWinningLogic& winning = *level->Field->WinningLogic;
    Until([&, before = winning.Coins()] { return winning.Coins() > before; });
    Pass(.4f);
    EXPECT_EQ(shown->GetText(), std::to_string(winning.Coins()));
}

TEST_F(LevelTest, ThePanelCountsMovesAndGoalsDownToATick) {
    const Engine::SceneObject* panel = Engine::Scene::Find("GlintmereM3TasksPanel/Container");
    const Engine::SceneObject* second = panel->Need("Tasks/LevelTasksViews/Grid/Task2");
    const auto *moves = panel->Need<Engine::Text>("Moves/Counter"), *chips = second->Need<Engine::Text>("Count");
    Field& field = *level->Field;
    Task& goal = *field.Tasks->List[1];
    const int asked = goal.Count;
    EXPECT_EQ(second->Need<Engine::Image>("Icon")->GetSprite()->name, goal.GetIcon());
    EXPECT_FALSE(panel->Need("Btn1Step")->IsActive()) << "only testers see these buttons";

    EXPECT_TRUE(SwapsByFinger(field));
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(moves->GetText(), std::to_string(field.Steps->Left()));
    field.AddStepsAndResume(5);
    EXPECT_EQ(moves->GetText(), std::to_string(field.Steps->Left()));

    BlastChip(static_cast<TaskDestroyColors&>(goal).Color);
    Pass(.5f);
    ASSERT_LT(goal.Count, asked);
    EXPECT_EQ(chips->GetText(), std::to_string(goal.Count));
    while (goal.Count > 1) goal.DecCount();
    const int flight = goal.DecCountWithEffect();
    EXPECT_FALSE(second->Need("MarkCompleted")->IsActive()) << "the last one is still on its way";
    goal.StopCollectingEffect(flight);
    EXPECT_TRUE(second->Need("MarkCompleted")->IsActive());
}

TEST_F(LevelTest, APopupThatComesAfterTheLastGoalCanBeClosed) {
    MeetGoals();
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    Pass(2);
    EXPECT_FALSE(level->Field->WinningLogic->LastBlastActive()) << "nobody would see it";
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("LevelWinPopup"); }, 120);
}

TEST_F(LevelTest, ALossWaitsUntilAnotherPopupIsClosed) {
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    level->Field->Steps->SetLeft(0);
    level->Field->SetUnstable();
    Pass(2);
    EXPECT_TRUE(IsOpen("AboutGamePopup"));
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("LevelLosePopup"); });
    LevelLosePopupController::OnBtnCloseClick();
    Until([] { return IsOpen("LevelReplayPopup"); });
    LevelReplayPopupController::OnBtnCloseClick();
    Until(IsHome);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "it was told already";
}

TEST_F(LevelTest, ALossThatStillWaitsIsForgottenWithItsLevel) {
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    level->Field->Steps->SetLeft(0);
    level->Field->SetUnstable();
    Pass(2);
    Game::Locations->Goto(LocationId::Homescreen);
    Pass(2);
    Game::KeysManager->OnBackListeners();
    Pass(2);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelFixture, TheGameCanCloseWhileTheLastGoalFlies) {
    level->Data.Reset(38);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    FieldTasks& goals = *level->Field->Tasks;
    Task* fireflies = goals.FindDestroyItems(ItemType::Fireflies);
    for (Task* goal : goals.List)
        while (goal != fireflies && !goal->Completed) goal->DecCount();
    Until([&] {
        const Hitting blast = Hitting::Create(HittingType::ByBonus);
        for (Cell* cell : level->Field->Cells->List) cell->HitByBonus(blast);
        return goals.AllCompleted();
    });
    EXPECT_FALSE(fireflies->Items.empty());
}

TEST_F(LevelTest, AHintHidesWhileAToolIsAimed) {
    auto shows = [this] {
        bool found = false;
        level->Field->View->SceneObject->Each<Engine::SpriteRenderer>([&](Engine::SpriteRenderer& picture) {
            found |= picture.GetSprite() && picture.GetSprite()->name == "m3_hint_pair" && picture.GetAlpha() > 0;
        });
        return found;
    };
    Until(shows);
    const Engine::RectTransform* button = Engine::Scene::Find("GlintmereM3BoostersPanel/Shovel")->GetRect();
    const Engine::Vec2 place = button->GetAnchoredPosition();
    level->Field->Boosters->OnUserSelectBooster(BoosterId::Shovel);
    Pass(1);
    Engine::Screen::SetSize({1536, 2048});
    for (int i = 0; i < 30 * 60; i++) {
        Frame();
        ASSERT_FALSE(shows());
    }
    level->Field->Boosters->TryCompleteFaster();
    Until(shows);
    EXPECT_EQ(button->GetAnchoredPosition(), place) << "it went along with the screen";
}

TEST_F(LevelTest, NeitherAFingerNorAToolReachesTheBoardThroughAPopup) {
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    EXPECT_FALSE(SwapsByFinger(*level->Field));
    level->Field->Boosters->OnUserSelectBooster(BoosterId::Shovel);
    for (const Cell* cell : level->Field->Cells->List)
        Game::Mouse->OnMouseDownListeners(Engine::Camera::WorldToScreen(cell->PosGlobal().XY()));
    ASSERT_TRUE(level->Field->Boosters->Current());
    EXPECT_FALSE(level->Field->Boosters->Current()->Executing());
}

TEST_F(LevelTest, AHeldChipSettlesUnderAPopup) {
    const Cell* cell = level->Field->Cells->Find(4, 4);
    Game::Mouse->OnMouseDownListeners(Engine::Camera::WorldToScreen(cell->PosGlobal().XY()));
    EXPECT_TRUE(cell->Chip->Deformation->Active());
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    Pass(1);
    EXPECT_FALSE(cell->Chip->Deformation->Active()) << "a finger that lifts while the popup comes isn't heard";
}

TEST_F(LevelTest, ADoubleTapThatClosesTheOptionsTouchesNoChip) {
    const Cell* cell = level->Field->Cells->Find(4, 4);
    auto touch = [&](Engine::TouchPhase phase) {
        Engine::Input::Push({0, phase, Engine::Camera::WorldToScreen(cell->PosGlobal().XY())});
        Frame();
    };
    level->Panels.Options.Open();
    Pass(1);
    for (bool reaches : {false, true}) {
        touch(Engine::TouchPhase::Began);
        touch(Engine::TouchPhase::Ended);
        Pass(reaches ? 1 : .2f);
        EXPECT_FALSE(level->Panels.Options.Opened());
        touch(Engine::TouchPhase::Began);
        EXPECT_EQ(cell->Chip->Deformation->Active(), reaches);
        touch(Engine::TouchPhase::Ended);
        Pass(1);
    }
}

static bool CoinsFly() {
    Engine::SceneObject* screen = Engine::Scene::Find("LootDropScreen");
    return screen && screen->IsActive();
}
/// The new photo is the reward; what it pays must not cover it.
TEST_F(LevelTest, CoinsWaitUntilANewPhotoHasBeenSeen) {
    AddPhotos();
    EXPECT_FALSE(Game::Albums->HasNotOpenedPhoto());
    Win();
    ASSERT_TRUE(Game::Albums->HasNotOpenedPhoto());
    LevelWinPopupController::OnOkClick();
    Until([] { return Game::Popups->CountOpened() == 1 && Game::Popups->LastOpenedName() == "AlbumPhotosPopup"; });
    const int coins = Game::Coins->Count();
    Until([] { return Game::Popups->CountOpened() == 0; });
    EXPECT_EQ(Game::Coins->Count(), coins + 100) << "each new photo pays";
    float seen = 0;
    auto* photo = Engine::Scene::Find("HomeScreenSectionPhoto")->Need<Engine::SpriteRenderer>("Border/Image");
    Until([&] {
        if (photo->GetSprite()->name == "album_photo_2" && photo->GetAlpha() == 1) seen += 1 / 60.f;
        return CoinsFly();
    });
    EXPECT_GT(seen, 1.5f);
}
TEST_F(LevelTest, WhatWasWonFliesByKindsFasterForATapAndThenPlayIsHeard) {
    GoHome();
    int frames[2] = {};
    for (bool hurries : {true, false}) {
        Reward reward;
        reward.Init(Engine::Json::Parse(
            R"({"Items": [{"Type": "Coins", "Count": 5}, {"Type": "Lives", "Count": 2}, {"Type": "LivesInfin", "Count": 60}]})"));
        reward.TakeLoot();
        Until(CoinsFly);
        Until([&] {
            if (!CoinsFly()) return true;
            if (hurries) Engine::Scene::Find("LootDropScreen")->Get<InteractiveObject>()->Click();
            frames[hurries]++;
            return false;
        });
        EXPECT_EQ(Game::Coins->CountVisible(), Game::Coins->Count());
        EXPECT_EQ(Game::Lives->CountVisible(), Game::Lives->Count());
        EXPECT_TRUE(Game::Lives->IsInfin()) << "the last one has landed, too";
        EXPECT_EQ(Game::Mouse->Locked(), hurries) << "a thumb that hurries would press what lies there";
        Game::Lives->ClearInfin();
    }
    EXPECT_LT(frames[true], frames[false] / 2);
}
/// They wait for their turn where the screen's middle was.
TEST_F(LevelTest, CoinsThatWaitDontLeapAfterThePhoneIsUnfolded) {
    Win();
    LevelWinPopupController::OnOkClick();
    Until([] { return CoinsFly() && Game::Coins->CountVisible() == Game::Coins->Count(); });  // the first has landed
    Engine::Screen::SetSize({1080, 2640});
    Pass(.05f);
    Engine::SceneObject& canvas = Game::Interfaces->CanvasLoot()->GetObject();
    struct Sample {
        Engine::Vec2 place;
        float step = 1;  // not known to stand still
    };
    std::map<const Engine::SceneObject*, Sample> coins;
    int flown = 0;
    for (int i = 0; i < 90; i++, Frame())
        for (const Engine::SceneObject* coin : canvas.GetChildren()) {
            if (!coin->IsActive() || !coin->GetName().starts_with("LootFlyingCoinView")) continue;
            const Engine::Vec2 place = coin->GetTransform().GetPosition().XY();
            auto [known, isNew] = coins.try_emplace(coin, Sample{place});
            if (isNew) continue;
            const float step = (place - known->second.place).Length();
            if (known->second.step < .01f) EXPECT_LT(step, .3f);
            flown += step > .3f;
            known->second = {place, step};
        }
    EXPECT_GT(flown, 3);
}
TEST_F(LevelTest, PlayDuringAPhotosCelebrationLetsTheCoinsFlyFirst) {
    AddPhotos();
    Win();
    LevelWinPopupController::OnOkClick();
    Until([] { return Game::Popups->CountOpened() == 1; });
    Until([] { return Game::Popups->CountOpened() == 0; });
    Until([] { return BtnPlayPanel::AnyShowed() != nullptr; });
    BtnPlayPanel::AnyShowed()->OnPlayListeners(4);
    EXPECT_TRUE(CoinsFly());
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    Until([] { return !CoinsFly(); });
    Until([] { return Game::Popups->CountOpened() == 1; });
}

TEST_F(LevelTest, ANewPhotoThatStillFadesInIsWholeBehindTheNextTab) {
    AddPhotos();
    Win();
    LevelWinPopupController::OnOkClick();
    Until([] { return Game::Popups->CountOpened() == 1; });
    Until([] { return BtnPlayPanel::AnyShowed() != nullptr; });
    Pass(.1f);
    auto* photo = Engine::Scene::Find("HomeScreenSectionPhoto")->Need<Engine::SpriteRenderer>("Border/Image");
    ASSERT_LT(photo->GetAlpha(), .9f);
    static_cast<Homescreen*>(Game::Locations->Current())->NavigationSystem.NavigateTo(HomeScreenSectionType::Cards);
    EXPECT_EQ(photo->GetAlpha(), 1);
}

TEST_F(LevelTest, WinningAnEarlierLevelAgainTakesNoneAway) {
    Game::Levels->SetNumCompleted(7);
    level->Data.LevelNumber = 5;
    level->OnLevelStartWin();
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    EXPECT_EQ(Game::Coins->Count(), 1100) << "its own reward; other coins come with the last blast";
}

TEST_F(LevelTest, OnlyAWinnerWhoHasComeFarIsAskedForARatingAndNotAgainSoon) {
    auto asksAt = [this](int completed) {
        Game::Levels->SetNumCompleted(completed);
        const bool asks = Game::AppRating->TryOpenPopup();
        Pass(1);
        if (asks) Press("AppRatingPopup/BtnClose");
        Pass(1);
        return asks;
    };
    auto later = [](double days) {
        Engine::Time::PassAway(days * 24 * 3600);
        Game::ServerTime->Update();
    };
    EXPECT_FALSE(asksAt(50)) << "the level isn't won";
    level->OnLevelStartWin();
    EXPECT_FALSE(asksAt(49));
    Game::Levels->SetNumCompleted(50);
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return IsOpen("AppRatingPopup"); });
    Press("AppRatingPopup/BtnClose");
    Pass(1);
    later(4.9);
    EXPECT_FALSE(asksAt(50));
    later(.2);
    EXPECT_TRUE(asksAt(50));
    later(6);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    EXPECT_FALSE(asksAt(50)) << "the next level isn't won yet";
    level->OnLevelStartWin();
    Game::Timestamps->Set(TimestampId::RateFromRatingPopup);
    later(100);
    EXPECT_FALSE(asksAt(50)) << "who has rated isn't asked again";
}

TEST_F(LevelTest, EveryLevelButTheFirstCanBeLeft) {
    auto asks = [this] {
        Pass(1);
        const bool asks = Game::Popups->CountOpened() == 1;
        if (asks) Press("LevelExitPopup/BtnOk");
        Pass(1);
        return asks;
    };
    for (int number : {1, 2}) {
        level->Data.LevelNumber = number;
        BeginAnew();
        level->OnBackKeyClick();
        EXPECT_EQ(asks(), number > 1);
        Press("GlintmereM3OptionsPanel/BtnOptions");
        Pass(1);
        YarButton& quit = Button("GlintmereM3OptionsPanelOpened/BtnQuit");
        quit.IsDisabled() ? quit.ClickDisabled() : quit.Click();
        EXPECT_EQ(asks(), number > 1);
    }
}

TEST_F(LevelTest, AToolIsLockedFreeUsedOrSold) {
    Game::Boosters->Settings.Read(*Engine::Files::ReadShipped("settings/boosters_settings.json"));
    auto answer = [this]() -> std::string {
        if (level->Field->Boosters->Current()) return "aims";
        if (Game::Tooltip->CountOpened()) return "tells when it opens";
        return Game::Popups->LastOpenedName();
    };
    auto sign = []() -> std::string {
        const Engine::SceneObject* button = Engine::Scene::Find("GlintmereM3BoostersPanel/Shovel");
        for (const char* sign : {"Lock", "Mark/Free", "Mark/Counter", "Mark/Plus"})
            if (button->Need(sign)->IsActive()) return sign;
        return "none";
    };
    const struct {
        int completed, owned;
        const char *sign, *expected;
    } cases[] = {{2, 1, "Lock", "tells when it opens"}, {3, 0, "Mark/Free", "aims"}, {5, 1, "Mark/Counter", "aims"},
        {5, 0, "Mark/Plus", "BuyBoosterPopup"}};
    for (const auto& [completed, owned, shown, expected] : cases) {
        SCOPED_TRACE(Engine::Format("{0} levels won, {1} shovels", completed, owned));
        Game::Levels->SetNumCompleted(completed);
        Game::Boosters->SetCount(BoosterId::Shovel, owned);
        BeginAnew();
        EXPECT_EQ(sign(), shown);
        Tap("GlintmereM3BoostersPanel/Shovel");
        Pass(1);
        EXPECT_EQ(answer(), expected);
        EXPECT_EQ(Engine::Scene::Find("Panels/Shovel") != nullptr, answer() == "aims") << "it stands out of the dark";
        level->Field->Boosters->TryCompleteFaster();
    }
    Press("BuyBoosterPopup/BtnBuy");
    Pass(1);
    EXPECT_EQ(Read("GlintmereM3BoostersPanel/Shovel/Mark/Counter", "Text"), "3");
}

TEST_F(LevelTest, SoundAndMusicAreSwitchedInALevelAndAtHome) {
    auto heard = [] { return std::pair(Game::Sounds->Enabled(), Game::Music->Enabled()); };
    Game::Sounds->SetEnabled(true);
    Game::Music->SetEnabled(true);
    Press("BtnOptions");
    EXPECT_TRUE(Game::Sounds->StartTimes().contains("click_sound"));
    Pass(1);
    Press("BtnSound");
    EXPECT_EQ(heard(), std::pair(false, true));
    Press("BtnMusic");
    EXPECT_EQ(heard(), std::pair(false, false));
    level->Panels.Options.Close();
    Pass(1);
    for (bool on : {false, true}) {
        OptionsPopupController::Open();
        Until([] { return IsOpen("OptionsPopup"); });
        for (const char* name : {"BtnSound", "BtnMusic"}) {
            EXPECT_EQ(static_cast<BtnOnOff&>(Button(name)).On(), on) << name;
            Press(name);
        }
        EXPECT_EQ(heard(), std::pair(!on, !on));
    }
}

TEST_F(LevelTest, TheBackKeyLeadsHomeAndAsksBeforeTheGameEnds) {
    GoHome();
    auto& tabs = static_cast<Homescreen*>(Game::Locations->Current())->NavigationSystem;
    for (auto [tab, popup] :
        {std::pair(HomeScreenSectionType::Teams, "ComingSoonPopup"), {HomeScreenSectionType::Shop, "ShopPopup"}}) {
        tabs.NavigateTo(tab);
        Until([popup] { return IsOpen(popup); });
        Game::KeysManager->OnBackListeners();
        Pass(1);
        EXPECT_EQ(tabs.LastChosen()->SectionType, HomeScreenSectionType::Home) << popup;
        EXPECT_EQ(Game::Popups->CountOpened(), 0);
    }
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("GameExitPopup"); });
    Press("GameExitPopup/BtnCancel");
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_FALSE(Engine::App::IsQuitting());
}

TEST_F(LevelTest, PlayTellsHowHardTheNextLevelIsAndWhenRewardsDouble) {
    GoHome();
    auto look = [](int number) {
        Game::Levels->SetNumCompleted(number - 1);
        return Button("BtnPlay").Texture();
    };
    const std::string usual = look(12);
    EXPECT_EQ(look(20), "btn_orange_stroke");
    EXPECT_EQ(look(40), "btn_red_stroke");
    Game::YarEvents->X2.Add(60);
    Pass(1);
    EXPECT_EQ(look(12), usual + "_gold");
    Pass(60);
    EXPECT_EQ(Button("BtnPlay").Texture(), usual);
}

TEST_F(LevelTest, AfterTheLastLevelPlayTellsThatAllArePlayed) {
    Game::Levels->SetNumCompleted(Game::Levels->NumTotal());
    GoHome();
    Tap("BtnPlay");
    EXPECT_EQ(Game::Tooltip->CountOpened(), 1);
    LevelStartPopupController::OpenCurrentLevel();  // an event's popup asks for it
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    Game::Locations->Goto(LocationId::M3);
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0) << "what it points at goes";
}

TEST_F(LevelTest, ALossOffersMovesThenTheLevelAnewThenHome) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/level_lose_popup_texts.json").value());
    Lose();
    EXPECT_TRUE(Button("LevelLosePopup/BuyMovesContainer").Text()->TextField()->GetText().ends_with("900"));
    EXPECT_TRUE(Read("LevelLosePopup/BuyMovesContainer", "MovesDesc").starts_with("+5"));
    Press("LevelLosePopup/BuyMovesContainer");
    Until([] { return Game::Popups->CountOpened() == 0; });
    Pass(.2f);
    EXPECT_EQ(level->Field->Steps->Left(), 0) << "they are still on their way to the counter";
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(level->Field->Steps->Left(), 5);
    EXPECT_EQ(Game::Coins->Count(), 100);
    EXPECT_TRUE(SwapsByFinger(*level->Field));

    Lose();
    Press("LevelLosePopup/BuyMovesContainer");
    Pass(2);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "ShopPopup") << "there are too few coins";
    ShopPopupController::Instance().Close();
    Pass(1);
    Press("LevelLosePopup/BtnClose");
    Until([] { return IsOpen("LevelReplayPopup"); });
    EXPECT_EQ(Game::Lives->Count(), 4);
    EXPECT_EQ(Game::Levels->LosesTotal(), 1);
    EXPECT_TRUE(LevelReplayPopupController::Replay());
    Until([] { return Game::Popups->CountOpened() == 0; });
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(Game::Levels->GetAttempts(3), 2);

    Lose();
    LevelLosePopupController::OnBtnCloseClick();
    Until([] { return IsOpen("LevelReplayPopup"); });
    LevelReplayPopupController::OnBtnCloseClick();
    Until(IsHome);
    EXPECT_EQ(Game::Lives->Count(), 3);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelTest, AVideoGivesMovesOnceItWasWatched) {
    AddVideos();
    Game::Texts->Read(R"({"List": [{"Id": "LevelLosePopup_AddMoves_2", "Text": "+[COUNT] хода"}]})");
    for (bool watched : {false, true}) {
        using enum LocalAdLayer::Ending;
        Lose();
        EXPECT_EQ(Read("LevelLosePopup/AdsContainer", "MovesDesc"), "+3 хода");
        Game::VideoAdvertise->AdLayer.SetEnding(watched ? Watched : Closed);
        Press("LevelLosePopup/AdsContainer");
        Pass(2);
        EXPECT_FALSE(Engine::Scene::Find("LevelLosePopup/AdsContainer"));
        if (!watched) Press("LevelLosePopup/BuyMovesContainer");
        Pass(2);
        Until([this] { return IsPlaying(); });
        EXPECT_EQ(level->Field->Steps->Left(), watched ? 3 : 5);
        EXPECT_EQ(Game::Coins->Count(), 100);
    }
}

TEST_F(LevelTest, ABoardWithoutAnyMoveLeftCostsALifeAndSellsNoMoves) {
    level->OnLevelLose(FieldStatus::NoSwapsAndShuffles, {}, {});
    Until([] { return IsOpen("LevelLoseNoSwapPopup"); });
    Press("LevelLoseNoSwapPopup/BtnOk");
    EXPECT_EQ(Game::Lives->Count(), 4);
}

TEST_F(LevelTest, AThumbThatStillSwapsBuysNoMoves) {
    level->Field->Steps->SetLeft(0);
    level->Field->SetUnstable();
    Until([] { return Engine::Scene::Find("BuyMovesContainer") != nullptr; });
    for (int i = 0; i < 15; i++) Tap("BuyMovesContainer");
    EXPECT_EQ(Game::Coins->Count(), 1000);
    Pass(.5f);
    Tap("BuyMovesContainer");
    EXPECT_EQ(Game::Coins->Count(), 100);
}

TEST_F(LevelTest, TheMultipliersArrowWaitsUnderAFingerAndItsNumberIsPaid) {
    AddVideos();
    Game::Texts->Read(R"({"List": [{"Id": "LevelWinPopup_btnAds", "Text": "[INT]"}]})");
    level->LastWinReward.Merge(RewardCoins(50));
    LevelWinPopupController::OpenPopup({});
    Until([] { return IsOpen("LevelWinPopup"); });
    const Engine::SceneObject* popup = Engine::Scene::Find("LevelWinPopup");
    const Engine::Vec3 button = popup->Need("BtnAds")->GetTransform().GetPosition();
    auto touch = [&](Engine::TouchPhase phase, float aside) {
        Engine::Input::Push({0, phase, Engine::Camera::WorldToScreen(button.XY() + Engine::Vec2(0, aside))});
        Frame();
    };
    auto moves = [&] {
        const Engine::Transform& arrow = popup->Need("MultipliersBar")->Need("Area")->Need("Arrow")->GetTransform();
        const float before = arrow.GetLocalPosition().x;
        Pass(.1f);
        return arrow.GetLocalPosition().x != before;
    };
    EXPECT_TRUE(moves());
    touch(Engine::TouchPhase::Began, 0);
    EXPECT_FALSE(moves()) << "or the next number would count";
    touch(Engine::TouchPhase::Moved, 5);
    touch(Engine::TouchPhase::Ended, 5);
    EXPECT_TRUE(moves()) << "the player thought better of it";
    Until([] { return Button("LevelWinPopup/BtnAds").Text()->TextField()->GetText() == "4"; });
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
    Press("LevelWinPopup/BtnAds");
    Pass(2);
    EXPECT_EQ(Game::Coins->Count(), 1000 + 3 * 50) << "the first 50 were paid with the win";
    EXPECT_EQ(Read("LevelWinPopup", "RewardCounter"), "200");
}

/// Its hand beside the board holds a video out, half a minute after a level began.
class RaccoonTest : public LevelTest {
protected:
    void SetUp() override {
        LevelTest::SetUp();
        AddVideos();
        BeginAnew();
    }
    static void PressHand() { Engine::Scene::Find("Hand")->Need<InteractiveObject>("ClickArea")->Click(); }
    std::size_t PinwheelsAfterPress() {
        PressHand();
        Pass(12);
        return level->Field->Items->Find(ItemType::Spinner).size();
    }
};

TEST_F(RaccoonTest, GivesPinwheelsForAVideoOnceInHalfAMinute) {
    EXPECT_EQ(PinwheelsAfterPress(), 0u);
    Pass(30);
    EXPECT_EQ(PinwheelsAfterPress(), 3u);
    EXPECT_EQ(PinwheelsAfterPress(), 3u);
    Pass(30);
    EXPECT_EQ(PinwheelsAfterPress(), 6u);
}

TEST_F(RaccoonTest, AFingerOnTheVideoTouchesNoChip) {
    Pass(35);
    PressHand();
    Pass(1);
    const Cell* cell = level->Field->Cells->Find(4, 4);
    Game::Mouse->OnMouseDownListeners(Engine::Camera::WorldToScreen(cell->PosGlobal().XY()));
    EXPECT_FALSE(cell->Chip->Deformation->Active());
}

TEST_F(RaccoonTest, ShowsNoVideoForNothing) {
    Pass(35);
    level->Field->IncActivity(false);  // the last move still falls
    for (int moves : {0, 1}) {
        level->Field->Steps->SetLeft(moves);
        PressHand();
        Pass(1);
        EXPECT_EQ(std::ranges::count(Game::VideoAdvertise->AdLayer.Told, "show"), moves) << "pinwheels need a move";
    }
    level->Field->DecActivity(false);
}

TEST_F(RaccoonTest, WhoHasBoughtVideosOffSeesNone) {
    Game::VideoAdvertise->SetStatus(VideoAdvertiseStatus::Purchased);
    BeginAnew();
    Pass(35);
    EXPECT_EQ(PinwheelsAfterPress(), 0u);
}

TEST_F(LevelTest, TheBackKeyAsksOnceAndTheBoardWaits) {
    GoHome();
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    level->Field->Tasks->List[0]->DecCount();
    level->Panels.Options.Open();
    Pass(1);
    Game::KeysManager->OnBackListeners();
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("LevelExitPopup"); });
    const Engine::SceneObject* popup = Engine::Scene::Find("LevelExitPopup");
    EXPECT_TRUE(popup->FindDeep("Task1")->Need("MarkCompleted")->IsActiveInScene());
    EXPECT_EQ(popup->FindDeep("Task2")->Need<Engine::Text>("Count")->GetText(),
        std::to_string(level->Field->Tasks->List[1]->Count));
    EXPECT_TRUE(level->Field->ExitLogic->Active());
    EXPECT_FALSE(level->Field->IsStable());
    Press("LevelExitPopup/BtnOk");
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(Game::Lives->Count(), 5);
    EXPECT_TRUE(SwapsByFinger(*level->Field));
    level->OnBackKeyClick();
    Until([] { return IsOpen("LevelExitPopup"); });
    Press("LevelExitPopup/BtnExit");
    Until(IsHome);
    EXPECT_EQ(Game::Lives->Count(), 4);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelTest, LeavingIsSaidToCostALifeOnlyWhereItDoes) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/level_exit_popup_texts.json").value());
    auto warnsOfALife = [this] {
        level->OnBackKeyClick();
        Until([] { return IsOpen("LevelExitPopup"); });
        const bool namesALife = Read("LevelExitPopup", "Desc").find("жизнь") != std::string::npos;
        Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();  // a touch beside it stays
        Until([this] { return IsPlaying(); });
        return namesALife;
    };
    EXPECT_TRUE(warnsOfALife());
    Game::Lives->ReturnOccupied();
    Game::Lives->AddInfin(600, false);
    Game::Lives->Occupy();
    Pass(601);
    EXPECT_FALSE(warnsOfALife()) << "lives were endless when the level began";
}

TEST_F(LevelTest, ALastGoalMetWhileThePlayerLeavesStillWins) {
    level->OnBackKeyClick();
    Until([] { return IsOpen("LevelExitPopup"); });
    LevelExitPopupController::OnBtnExitClick();
    Win();  // by what was still flying
    EXPECT_EQ(Game::Levels->NumCompleted(), 3);
    EXPECT_EQ(Game::Lives->Count(), 5);
    EXPECT_EQ(Game::Levels->LosesTotal(), 0);
}

TEST_F(LevelTest, TheBoardMovesAsideForANotchThatComesInPlay) {
    const Engine::Vec2 screen{1080, 2340};
    auto place = [this] { return level->Field->View->SceneTransform->GetPosition(); };
    Engine::Screen::SetSize(screen);
    Frame();
    const Engine::Vec3 before = place();
    std::vector<float> columns;
    for (const Item* floor : level->Field->Items->Find(ItemType::Bg)) columns.push_back(floor->Cell->PosGlobal().x);
    const auto [left, right] = std::ranges::minmax(columns);
    EXPECT_NEAR(left + right, 0, .01f) << "it stands in the middle";
    const float seen = Engine::Camera::GetView().height;
    level->Field->View->PlayShakeEffect(.2f, .3f);
    Frame();
    Engine::Screen::SetSafeArea({0, 0, screen.x, screen.y - 300});
    Pass(.5f);
    EXPECT_LT(place().y, before.y - 1);
    EXPECT_GT(Engine::Camera::GetView().height, seen);
    Engine::Screen::SetSafeArea({0, 0, screen.x, screen.y});
    Frame();
    EXPECT_EQ(place(), before);
}

TEST_F(LevelTest, WhatBelongsToTheHomeScreensEdgesKeepsToThemOnEveryScreen) {
    GoHome();
    auto gap = [this](float height, float notch) {
        Engine::Screen::SetSize({1080, height});
        Engine::Screen::SetSafeArea({0, 0, 1080, height - notch});
        Pass(.5f);
        auto place = [](const char* name) { return Engine::Scene::Find(name)->GetTransform().GetPosition().y; };
        return (place("Awning") - place("IconsTopLeftPanel")) / Engine::Camera::GetView().width;
    };
    const float usual = gap(1920, 0);
    for (auto [height, notch] : {std::pair(1920.f, 110.f), {2400.f, 0.f}, {2400.f, 110.f}}) {
        EXPECT_NEAR(gap(height, notch), usual, .002f) << height << " with a notch of " << notch;
        const float flowers = Engine::Scene::Find("BottomDecor")->GetTransform().GetPosition().x;
        EXPECT_NEAR(flowers, Engine::Camera::GetView().x, .001f) << height;
    }
}

TEST_F(LevelTest, IconsHangBelowAnEventsSign) {
    StartHarvest();
    GoHome();
    Until([] { return IsOpen("PickingRubiesInfoPopup"); });
    Game::Popups->FindLastOpenedPopup()->Hide();
    Pass(2);
    const Engine::SceneObject* sign = Engine::Scene::Find("PickingRubiesPanel");
    ASSERT_TRUE(sign);
    const float bottom = sign->GetTransform().TransformPoint({0, sign->GetRect()->GetRect().y}).y;
    for (const char* icons : {"IconsTopLeftPanel", "IconsTopRightPanel"})
        EXPECT_LE(Engine::Scene::Find(icons)->GetTransform().GetPosition().y, bottom) << icons;
}

TEST_F(LevelTest, OfTabsThatAreFlippedThroughTheLastOneIsShown) {
    GoHome();
    Pass(1);
    auto tap = [this](const char* tab) {
        Tap(tab);
        Pass(.1f);
    };
    for (const char* tab : {"ShopPanelItem", "CardsPanelItem", "HomePanelItem", "CameraPanelItem"}) tap(tab);
    Until([] { return IsOpen("AlbumPhotosPopup"); });
    for (const char* tab : {"ShopPanelItem", "HomePanelItem"}) tap(tab);
    Pass(2);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(LevelTest, AHiddenFloorIsBackOnTheNextBoard) {
    auto visible = [this] {
        int count = 0;
        for (Item* bg : level->Field->Items->Find(ItemType::Bg))
            count += bg->View && static_cast<SpriteView*>(bg->View)->Icon->GetObject().IsActive();
        return count;
    };
    const int all = visible();
    EXPECT_GT(all, 40);
    for (CellBg* bg : level->Field->Items->Find<CellBg>(ItemType::Bg)) bg->SetVisability(false);
    EXPECT_EQ(visible(), 0);
    level->Stop();
    level->Start();
    EXPECT_EQ(visible(), all);
    EXPECT_FALSE(Engine::Scene::Find("FieldPicture")) << "what stood for the old one is gone";
}

/// Something else shows another screen while a popup of the level is open; its answer comes too late.
TEST_F(LevelTest, PopupsOfALevelThatIsOverChangeNothing) {
    Lose();
    GoHome();
    LevelLosePopupController::OnBtnBuyMovesClick();
    Until([] { return Game::Popups->CountOpened() == 0; });
    Pass(1);
    EXPECT_FALSE(level->Field->UserPlaying());
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::Homescreen);
}

TEST_F(LevelTest, TheDayGoesOnEveryTenLevels) {
    struct Case {
        int level;
        const char* background;
    };
    for (auto [number, background] :
        {Case{10, "bg_level"}, {11, "bg_level_evening"}, {21, "bg_level_night"}, {31, "bg_level"}}) {
        level->OnLevelLoseOrExit(false);
        level->Data.Reset(number);
        Game::Locations->Goto(LocationId::M3);
        Until([this] { return level->Data.Json && IsPlaying(); });
        EXPECT_EQ(Engine::Scene::Find("M3/Bg")->Get<Engine::SpriteRenderer>()->GetSprite()->name, background);
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelFixture, TheOtherLocationPlaysWithItsOwnAssetsAndPaysAtOnce) {
    M3Location other(LocationId::M3);
    EXPECT_STREQ(IM3ResBridge::Current().CoinsTaskIcon, "level_task_icon_coins");
    other.Data.Reset(30);  // a hard one
    other.Data.HatPreBoosters = {PrestartBoosterId::Bomb};
    Game::Locations->Goto(&other);
    auto until = [this](auto&& isSo) {
        for (int frames = 0; frames < 7200 && !isSo(); frames++) Frame();
        ASSERT_TRUE(isSo());
    };
    until([&] { return other.Field && other.Field->UserPlaying() && other.Field->HasRested(); });
    EXPECT_TRUE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Engine::Scene::Find("M3TasksPanel/Container/Bg")->Get<Engine::Image>()->GetSprite()->name,
        "popup_frame_purple");
    for (Task* task : other.Field->Tasks->List)
        while (!task->Completed) task->DecCount();
    until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
    EXPECT_EQ(Game::Levels->NumCompleted(), 30);
    EXPECT_GT(Game::Coins->Count(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}
