#include "core/AppPauseManager.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "locations/Homescreen.h"
#include "locations/LevelFixture.h"
#include "locations/M3Location.h"
#include "locations/home/BtnPlayPanel.h"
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
#include "popups/AboutGamePopup.h"
#include "popups/LevelExitPopup.h"
#include "popups/LevelLosePopup.h"
#include "popups/LevelReplayPopup.h"
#include "popups/LevelStartPopup.h"
#include "popups/LevelWinPopup.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/CoinsManager.h"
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
    void Lose() {
        level->Field->Steps->SetLeft(0);
        level->Field->SetUnstable();
        Until([] { return IsOpen("LevelLosePopup"); });
    }
    void Win() {
        for (Task* task : level->Field->Tasks->List)
            while (!task->Completed) task->DecCount();
        Until([] { return IsOpen("LevelWinPopup"); }, 120);
    }
};

TEST_F(LevelTest, AWinPaysAndLeadsHome) {
    EXPECT_TRUE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Game::Levels->GetAttempts(3), 1);
    Win();
    EXPECT_FALSE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Game::Lives->Count(), 5);
    EXPECT_EQ(Game::Levels->NumCompleted(), 3);
    auto* coins = level->LastWinReward.FindFirst<RewardCoins>();
    ASSERT_TRUE(coins);
    EXPECT_EQ(Game::Coins->Count(), 1000 + coins->Count);
    EXPECT_GE(coins->Count, 10);
    LevelWinPopupController::OnOkClick();
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelTest, AWinPaysAnEventsPointsTwiceWhileRewardsDouble) {
    YarEventsManager& events = *Game::YarEvents;
    events.Settings.ReadEventSettings(R"({"List": [{"EventType": "PickingRubies", "EventId": 1,
        "Match3": {"ItemType": "SimpleChip", "ItemColor": 1}, "Rewards": [{"Id": 1, "Amount": 10}]}]})");
    events.Settings.SetLoaded();
    events.Starters.Read(R"({"List": [{"Event": "PickingRubies.1", "Triggers": ["StartGame"],
        "EndTime": {"Type": "FromStartTime", "Duration": 1000}}]})");
    events.Starters.StartByStartGame();
    events.X2.Add(1000);
    level->OnLevelLoseOrExit(false);  // the next one counts for the event
    LevelStartPopupController::OpenCurrentLevel();
    Pass(2);
    LevelStartPopupController::OnBtnOkClick();
    Pass(2);
    Until([this] { return IsPlaying(); });
    auto strawberry = std::ranges::find(level->Field->Items->Find(ItemType::SimpleChip), 1, &Item::Color);
    (*strawberry)->Cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
    Until([this] { return IsPlaying(); });
    Win();
    const auto* points = level->LastWinReward.FindFirst<RewardYarEventPickingRubies>();
    ASSERT_TRUE(points);
    EXPECT_EQ(points->Count, 2 * level->Field->CollectInfo->GetAll()[0].Count);
}

/// A phone may end a sleeping game without a word.
TEST_F(LevelTest, APausePaysWhatTheLastBlastWouldHavePaid) {
    for (auto status : {FieldLastBlastStatus::TasksPopupShowing, FieldLastBlastStatus::DropBonuses}) {
        const int coins = Game::Coins->Count();
        for (Task* task : level->Field->Tasks->List)
            while (!task->Completed) task->DecCount();
        Until([&] { return level->Field->WinningLogic->Status() == status; });
        Game::PauseManager->SetStatus(true);
        const int paid = Game::Coins->Count();
        EXPECT_GE(paid, coins + 10);
        Game::PauseManager->SetStatus(false);
        Until([] { return IsOpen("LevelWinPopup"); });
        Game::PauseManager->SetStatus(true);
        Pass(3);
        EXPECT_EQ(Game::Coins->Count(), paid);
        LevelWinPopupController::OnOkClick();
        Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
        Game::Locations->Goto(LocationId::M3);
        Until([this] { return IsPlaying(); });
    }
}

TEST_F(LevelTest, OptionsDontStayOverTheLastBlast) {
    for (Task* task : level->Field->Tasks->List)
        while (!task->Completed) task->DecCount();
    // Between the still board and the blast touches count again.
    Until([this] { return level->Field->WinningLogic->Status() == FieldLastBlastStatus::TasksPopupShowing; });
    level->Panels.Options.Open();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    EXPECT_FALSE(level->Panels.Options.Opened());
}

TEST_F(LevelTest, AThumbThatStillSwapsDoesntSkipTheLastBlast) {
    for (Task* task : level->Field->Tasks->List)
        while (!task->Completed) task->DecCount();
    const FieldWinningLogic& winning = *level->Field->WinningLogic;
    Until([&] { return winning.LastBlastActive(); });
    auto tap = [this] {
        for (auto phase : {Engine::TouchPhase::Began, Engine::TouchPhase::Ended}) {
            Engine::Input::Push({0, phase, {100, 100}});
            Frame();
        }
    };
    for (int i = 0; i < 5; i++) tap();
    EXPECT_TRUE(winning.LastBlastActive());
    Pass(.5f);
    tap();
    EXPECT_FALSE(winning.LastBlastActive());
}

TEST_F(LevelTest, TheLastTickIsSeenBeforeCoinsTakeItsPlace) {
    const Task* goal = level->Field->Tasks->List.back();
    for (Task* task : level->Field->Tasks->List)
        while (!task->Completed) task->DecCount();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    EXPECT_TRUE(goal->View);
    Until([goal] { return !goal->View; });
}

TEST_F(LevelTest, APopupThatComesAfterTheLastGoalCanBeClosed) {
    for (Task* task : level->Field->Tasks->List)
        while (!task->Completed) task->DecCount();
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("LevelWinPopup"); }, 120);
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

TEST_F(LevelTest, AToolDoesntStrikeThroughAPopup) {
    level->Field->Boosters->OnUserSelectBooster(BoosterId::Shovel);
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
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
    Game::Albums->ReadSettings(Engine::Files::ReadShipped("settings/album_photos_settings.json").value());
    Game::Albums->ChooseSettings();
    EXPECT_FALSE(Game::Albums->HasNotOpenedPhoto());
    Win();
    ASSERT_TRUE(Game::Albums->HasNotOpenedPhoto());
    LevelWinPopupController::OnOkClick();
    Until([] { return Game::Popups->CountOpened() == 1 && Game::Popups->LastOpenedName() == "AlbumPhotosPopup"; });
    Until([] { return Game::Popups->CountOpened() == 0; });
    float seen = 0;
    auto* photo = Engine::Scene::Find("HomeScreenSectionPhoto")->Need<Engine::SpriteRenderer>("Border/Image");
    Until([&] {
        if (photo->GetSprite()->name == "album_photo_2" && photo->GetAlpha() == 1) seen += 1 / 60.f;
        return CoinsFly();
    });
    EXPECT_GT(seen, 1.5f);
}
TEST_F(LevelTest, PlayIsHeardAsCoinsHaveLandedUnlessAThumbHurriedThem) {
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
    for (bool hurries : {true, false}) {
        Reward reward;
        reward.Init(Engine::Json::Parse(R"({"Items": [{"Type": "Coins", "Count": 5}]})"));
        reward.TakeLoot();
        Until(CoinsFly);
        if (hurries) Engine::Scene::Find("LootDropScreen")->Get<InteractiveObject>()->Click();
        Until([] { return !CoinsFly(); });
        EXPECT_EQ(Game::Mouse->Locked(), hurries);
    }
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
    Game::Albums->ReadSettings(Engine::Files::ReadShipped("settings/album_photos_settings.json").value());
    Game::Albums->ChooseSettings();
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
    Game::Albums->ReadSettings(Engine::Files::ReadShipped("settings/album_photos_settings.json").value());
    Game::Albums->ChooseSettings();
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
    level->OnLevelStartWin();
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
}

TEST_F(LevelTest, ALossOffersMovesThenTheLevelAnewThenHome) {
    Lose();
    LevelLosePopupController::OnBtnBuyMovesClick();
    Until([] { return Game::Popups->CountOpened() == 0; });
    Pass(.2f);
    EXPECT_EQ(level->Field->Steps->Left(), 0) << "they are still on their way to the counter";
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(level->Field->Steps->Left(), 5);
    EXPECT_EQ(Game::Coins->Count(), 100);

    Lose();
    LevelLosePopupController::OnBtnCloseClick();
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
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
    EXPECT_EQ(Game::Lives->Count(), 3);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelTest, AThumbThatStillSwapsBuysNoMoves) {
    level->Field->Steps->SetLeft(0);
    level->Field->SetUnstable();
    const Engine::SceneObject* offer = nullptr;
    Until([&offer] { return offer = Engine::Scene::Find("BuyMovesContainer"); });
    auto tap = [&] {
        const Engine::Vec2 place = Engine::Camera::WorldToScreen(offer->GetTransform().GetPosition().XY());
        for (auto phase : {Engine::TouchPhase::Began, Engine::TouchPhase::Ended}) {
            Engine::Input::Push({0, phase, place});
            Frame();
        }
    };
    for (int i = 0; i < 15; i++) tap();
    EXPECT_EQ(Game::Coins->Count(), 1000);
    Pass(.5f);
    tap();
    EXPECT_EQ(Game::Coins->Count(), 100);
}

TEST_F(LevelTest, TheMultipliersArrowWaitsUnderAFinger) {
    Game::Levels->SetNumCompleted(20);
    Game::VideoAdvertise->ReadSettings(Engine::Files::ReadShipped("settings/video_advertise.json").value());
    Game::VideoAdvertise->Init();
    Pass(.3f);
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
}

TEST_F(LevelTest, TheRaccoonGivesPinwheelsForAVideoOnceInHalfAMinute) {
    Game::Levels->SetNumCompleted(20);
    Game::VideoAdvertise->ReadSettings(Engine::Files::ReadShipped("settings/video_advertise.json").value());
    Game::VideoAdvertise->Init();
    Game::Locations->Goto(LocationId::M3);
    Pass(5);
    Until([this] { return IsPlaying(); });
    auto* hand = Engine::Scene::Find("Hand")->Need<InteractiveObject>("ClickArea");
    auto pinwheelsAfterTap = [&] {
        hand->Click();
        Pass(12);
        return level->Field->Items->Find(ItemType::Spinner).size();
    };
    EXPECT_EQ(pinwheelsAfterTap(), 0u);
    Pass(30);
    EXPECT_EQ(pinwheelsAfterTap(), 3u);
    EXPECT_EQ(pinwheelsAfterTap(), 3u);
    Pass(30);
    EXPECT_EQ(pinwheelsAfterTap(), 6u);

    Pass(30);
    hand->Click();
    Pass(1);
    const Cell* cell = level->Field->Cells->Find(4, 4);
    Game::Mouse->OnMouseDownListeners(Engine::Camera::WorldToScreen(cell->PosGlobal().XY()));
    EXPECT_FALSE(cell->Chip->Deformation->Active()) << "the finger lies on the video";

    Pass(41);
    level->Field->IncActivity(false);  // the last move still falls
    level->Field->Steps->SetLeft(0);
    hand->Click();
    Pass(1);
    EXPECT_EQ(std::ranges::count(Game::VideoAdvertise->AdLayer.Told, "show"), 3) << "a video for nothing";
    level->Field->DecActivity(false);
}

TEST_F(LevelTest, TheBackKeyAsksOnceAndTheBoardWaits) {
    level->Panels.Options.Open();
    Pass(1);
    Game::KeysManager->OnBackListeners();
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("LevelExitPopup"); });
    EXPECT_TRUE(level->Field->ExitLogic->Active());
    EXPECT_FALSE(level->Field->IsStable());
    LevelExitPopupController::OnBtnOkClick();
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(Game::Lives->Count(), 5);
    level->OnBackKeyClick();
    Until([] { return IsOpen("LevelExitPopup"); });
    LevelExitPopupController::OnBtnExitClick();
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
    EXPECT_EQ(Game::Lives->Count(), 4);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelTest, LeavingIsSaidToCostALifeOnlyWhereItDoes) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/level_exit_popup_texts.json").value());
    auto warnsOfALife = [this] {
        level->OnBackKeyClick();
        Until([] { return IsOpen("LevelExitPopup"); });
        const std::string_view text =
            Engine::Scene::Find("LevelExitPopup")->FindDeep("Desc")->Get<Engine::Text>()->GetText();
        const bool namesALife = text.find("жизнь") != text.npos;
        LevelExitPopupController::OnBtnOkClick();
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
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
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

TEST_F(LevelTest, OfTabsThatAreFlippedThroughTheLastOneIsShown) {
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
    Pass(1);
    auto tap = [this](const char* tab) {
        const auto at = Engine::Camera::WorldToScreen(Engine::Scene::Find(tab)->GetTransform().GetPosition().XY());
        for (auto phase : {Engine::TouchPhase::Began, Engine::TouchPhase::Ended}) {
            Engine::Input::Push({0, phase, at});
            Frame();
        }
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
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); });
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
