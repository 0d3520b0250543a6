/*
 * Brings a level to its end and checks what follows: the pay for a win, the last blast and its
 * skipping, the offers after a loss and the way home. Tests on LevelEndTest find a board in play
 * behind the shared pointer level, while the one on LevelFixture opens its own. A test forces an
 * ending through goals, moves or a direct call, lets frames pass until a popup, a status or a
 * location shows, and compares coins, lives and counters. Popups and flights take frames, so a
 * check placed before its wait would see the old state.
 */
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "interface/tooltips/TooltipManager.h"
#include "locations/PlayedLevel.h"
#include "match3/Finger.h"
#include "match3/board/Chip.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldWinningLogic.h"
#include "popups/AboutGamePopup.h"
#include "popups/LevelLosePopup.h"
#include "popups/LevelReplayPopup.h"
#include "popups/LevelStartPopup.h"
#include "popups/LevelWinPopup.h"
#include "store/ShopPopupController.h"
#include "wealth/GemsManager.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;

/// Wins, the last blast, losses, and what their popups offer.
class LevelEndTest : public LevelTest {
protected:
    /// What was still to do.
    void ExpectGoals(const char* popup) const {
        // Raised before it is used, i names the first goal Task1 and the second Task2: the popup's
        // places count from one, in the order of the field's goal list.
        for (int i = 0; const Task* goal : level->Field->Tasks->List) {
            const Engine::SceneObject* shown = Engine::Scene::Find(popup)->FindDeep("Task" + std::to_string(++i));
            // Inside a helper ASSERT_TRUE ends the helper alone, and the calling test goes on. It
            // still keeps the lines below from reading a place that wasn't found.
            ASSERT_TRUE(shown && shown->IsActiveInScene()) << popup;
            EXPECT_EQ(shown->Need<Engine::Image>("Icon")->GetSprite()->name, goal->GetIcon()) << popup;
            EXPECT_EQ(shown->Need<Engine::Text>("Count")->GetText(), std::to_string(goal->Count)) << popup;
        }
    }
};

TEST_F(LevelEndTest, AWinPaysAndLeadsHome) {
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
    // The player begins with 1000 coins. If the reward held 110, the purse would stand at 1110 and
    // the popup would read 110.
    EXPECT_EQ(Game::Coins->Count(), 1000 + coins->Count);
    EXPECT_GE(coins->Count, 10);
    EXPECT_EQ(Read("LevelWinPopup", "RewardCounter"), std::to_string(coins->Count));
    // With this text the caption is the bare number. Three levels are won by then, so the button
    // at home must read 4.
    Game::Texts->Read(R"({"List": [{"Id": "BtnPlayPanel_BtnText", "Text": "[number]"}]})");
    Press("LevelWinPopup/BtnOk");
    Until(IsHome);
    EXPECT_EQ(Game::Music->Name(), "home_music");
    EXPECT_EQ(Button("BtnPlay").Text()->TextField()->GetText(), "4");
    // The message after << is built when the check fails, and then the list has an entry. With no
    // errors, errors[0] isn't touched.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelEndTest, TheBoardStaysAsItIsUntilTheScreenIsCovered) {
    Win();
    const Engine::Transform& board = *level->Field->View->SceneTransform;
    const Engine::Vec3 place = board.GetPosition(), size = board.GetLocalScale();
    Press("LevelWinPopup/BtnOk");
    // The wait ends as soon as the location has changed, without asking whether home can be used
    // yet: the picture is needed in just that time.
    Until([] { return Game::Locations->CurrentId() == LocationId::Homescreen; });
    ASSERT_TRUE(IsSeen("FieldPicture"));
    const Engine::SceneObject* picture = Engine::Scene::Find("FieldPicture");
    EXPECT_GT(picture->GetChildCount(), 20) << "with all that lies on it";
    EXPECT_EQ(picture->GetTransform().GetPosition(), place);
    EXPECT_EQ(picture->GetTransform().GetLocalScale(), size);
}

TEST_F(LevelEndTest, NothingOfAWonLevelLiesOverTheNext) {
    Win();
    Press("LevelWinPopup/BtnOk");
    Until(IsHome);
    level->Data.Reset(4);
    Game::Locations->Goto(LocationId::M3);
    Pass(2);
    Until([this] { return IsPlaying(); });
    Pass(1);
    // The tap is the proof: something left over from the won level and lying above the button
    // would catch it, and the options would stay shut.
    Tap("GlintmereM3OptionsPanel/BtnOptions");
    EXPECT_TRUE(level->Panels.Options.Opened());
}

TEST_F(LevelEndTest, ALevelAlsoPaysWhatOnlyItPromises) {
    Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 5, "Levels": [
        {"Number": 3, "Reward": {"Items": [{"Type": "Gems", "Count": 2}]}}]}]})");
    Game::Levels->ChooseSettings();
    level->OnLevelStartWin();
    EXPECT_EQ(Game::Gems->Count(), 2);
}

TEST_F(LevelEndTest, AWinPaysAnEventsPointsTwiceWhileRewardsDouble) {
    StartHarvest();
    Game::YarEvents->X2.Add(1000);
    level->OnLevelLoseOrExit(false);  // the next one counts for the event
    LevelStartPopupController::OpenCurrentLevel();
    Pass(2);
    EXPECT_TRUE(IsSeen("YarEventsX2StampRoped")) << "who begins a level knows of it";
    LevelStartPopupController::OnBtnOkClick();
    Pass(2);
    Until([this] { return IsPlaying(); });
    EXPECT_FALSE(level->Field->CollectInfo->GetAll().empty()) << "strawberries count";
    GiveUp();
    EXPECT_TRUE(LevelReplayPopupController::Replay());
    Pass(2);
    Until([this] { return IsPlaying(); });
    BlastChip(1);  // a strawberry
    // Noted before the win, as the last blast may take more strawberries. With 3 noted here the
    // reward must hold 6, and the counter must show +3 and a bonus of +3.
    const int collected = level->Field->CollectInfo->GetAll()[0].Count;
    Win();
    const auto* points = level->LastWinReward.FindFirst<RewardYarEventPickingRubies>();
    ASSERT_TRUE(points);
    EXPECT_EQ(points->Count, 2 * collected) << "what the last blast takes doesn't count";
    LevelWinPopupController::OnOkClick();
    Until([] { return IsSeen("LootCounterView/Container/BonusText"); });
    const bool counts = IsSeen("LootCounterView/Container/Text");  // one alone isn't counted
    // When the plain text isn't shown, +1 is put in its place, so the check passes for a single
    // strawberry and fails for a larger number.
    EXPECT_EQ(counts ? Read("LootCounterView", "Text") : "+1", "+" + std::to_string(collected));
    EXPECT_EQ(Read("LootCounterView", "BonusText"), "+" + std::to_string(collected)) << "what the double time brought";
}

/// A phone may end a sleeping game without a word.
TEST_F(LevelEndTest, APausePaysWhatTheLastBlastWouldHavePaid) {
    // The pause falls once before the blast, while the finished goals are shown, and once in its
    // midst, when bonuses drop. Coins are counted afresh in each round because the first round has
    // already paid.
    for (auto status : {FieldLastBlastStatus::TasksPopupShowing, FieldLastBlastStatus::DropBonuses}) {
        const int coins = Game::Coins->Count();
        MeetGoals();
        Until([&] { return level->Field->WinningLogic->Status() == status; });
        EXPECT_EQ(IsSeen(M3LastBlastTap::PrefabName.data()), status == FieldLastBlastStatus::DropBonuses);
        main.Pause(true);
        const int paid = Game::Coins->Count();
        EXPECT_GE(paid, coins + 10);
        main.Pause(false);
        Until([] { return IsOpen("LevelWinPopup"); });
        // A second pause comes with the win popup open. Three seconds then give a second payment
        // time to show, and the sum must be the same.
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

TEST_F(LevelEndTest, NeitherOptionsNorToolsStayOverTheLastBlast) {
    // The tooltip is there before the goals are met and the options open after it, so the blast
    // has to clear away both old and new.
    Game::Tooltip->Show("", Engine::Scene::Find("GlintmereM3OptionsPanel"), {}, true);
    MeetGoals();
    // Between the still board and the blast touches count again.
    Until([this] { return level->Field->WinningLogic->Status() == FieldLastBlastStatus::TasksPopupShowing; });
    level->Panels.Options.Open();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    EXPECT_FALSE(level->Panels.Options.Opened());
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    Pass(.5f);
    for (const char* panel : {"GlintmereM3BoostersPanel", "GlintmereM3OptionsPanel"})
        EXPECT_FALSE(IsSeen(panel)) << panel;
}

TEST_F(LevelEndTest, TheLastBlastTellsThatATapSkipsIt) {
    Game::Texts->Read(R"({"List": [{"Id": "LastBlast_TapToSkip", "Text": "Tap to skip"}]})");
    MeetGoals();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    Pass(.5f);
    ASSERT_TRUE(IsSeen(M3LastBlastTap::PrefabName.data()));
    const auto* offer = Engine::Scene::Find(M3LastBlastTap::PrefabName)->Get<Engine::Text>();
    EXPECT_EQ(offer->GetText(), "Tap to skip");
    EXPECT_EQ(offer->GetAlpha(), 1);
    // Two opposite corners are enough. If both the lower left and the upper right one fall on the
    // 1080 by 1920 screen, so does everything between them.
    const Engine::Rect words = offer->GetBounds(), screen{0, 0, 1080, 1920};
    EXPECT_TRUE(screen.Contains(Engine::Camera::WorldToScreen({words.x, words.y})));
    EXPECT_TRUE(screen.Contains(Engine::Camera::WorldToScreen({words.Right(), words.Top()})));
}

TEST_F(LevelEndTest, AThumbThatStillSwapsDoesntSkipTheLastBlast) {
    MeetGoals();
    const FieldWinningLogic& winning = *level->Field->WinningLogic;
    Until([&] { return winning.LastBlastActive(); });
    // Five taps straight after the start are ignored, as they may still belong to a swap. Half a
    // second later a single tap ends the blast.
    for (int i = 0; i < 5; i++) TapAt({100, 100});
    EXPECT_TRUE(winning.LastBlastActive());
    Pass(.5f);
    const Engine::SceneObject* offer = Engine::Scene::Find(M3LastBlastTap::PrefabName);
    ASSERT_TRUE(offer && offer->IsActiveInScene());
    TapAt({100, 100});
    EXPECT_FALSE(winning.LastBlastActive());
    EXPECT_FALSE(offer->IsActive()) << "it would darken the popup";
    Until([] {
        const Popup* popup = Game::Popups->FindLastOpenedPopup();
        return popup && popup->Phase() == PopupPhase::Open;
    });
    // This tap falls .15 seconds after the popup stands open, soon enough to belong to the
    // skipping thumb, and a second later a popup must still be there.
    Pass(.15f);
    Tap("LevelWinPopup/BtnOk");
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 1) << "nor does it close unseen what comes then";
}

TEST_F(LevelEndTest, MovesLeftFlyFromTheirCounterToTheLightsTheyBecome) {
    Game::Sounds->SetEnabled(true);
    MeetGoals();
    const Field& field = *level->Field;
    Until([&field] { return field.View->SceneObject->FindDeep("m3_move_spark") != nullptr; });
    const Engine::SceneObject* spark = field.View->SceneObject->FindDeep("m3_move_spark");
    auto place = [spark] { return spark->GetTransform().GetPosition(); };
    const Engine::Vec3 counter = field.Steps->View()->GetTransform().GetPosition();
    EXPECT_LT((place() - counter).XY().Length(), 1);
    // Equal places in two checks in a row mean rest, and last lives on in the lambda between them.
    // The spark also rests on the counter at first, hence the second condition: it must be more
    // than 1 away.
    Until([&, last = counter]() mutable {  // it has left and stands still
        const bool rests = place() == last;
        last = place();
        return rests && (last - counter).XY().Length() > 1;
    });
    const Cell* cell = field.FindCellUnderMouse(Engine::Camera::WorldToScreen(place().XY()));
    ASSERT_TRUE(cell && cell->Chip);
    EXPECT_TRUE(cell->Chip->Type == ItemType::LightH || cell->Chip->Type == ItemType::LightV);
    // StartTimes holds one entry for a sound's name, so different notes are counted, not repeats.
    // More than 3 means at least four.
    EXPECT_GT(std::ranges::count_if(
                  Game::Sounds->StartTimes(), [](const auto& sound) { return sound.first.starts_with("m3_spark_"); }),
        3)
        << "each has its note";
    Until([spark] { return !spark->IsActiveInScene(); }, 5);
}

TEST_F(LevelEndTest, TheLastTickIsSeenBeforeCoinsTakeItsPlace) {
    const auto* shown = Engine::Scene::Find("GlintmereM3TasksPanel/Container/Tasks/LevelTasksViews/Grid/Task1")
                            ->Need<Engine::Text>("Count");
    // The goal's View tells who has the places of the panel: it is set while goals are shown and
    // empty once the coins may take over the first one.
    const Task* goal = level->Field->Tasks->List.back();
    MeetGoals();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    EXPECT_TRUE(goal->View);
    Until([goal] { return !goal->View; });
    const FieldWinningLogic& winning = *level->Field->WinningLogic;
    // The number in before is taken when the wait begins, so it ends at the next coins earned, not
    // at those the blast had already.
    Until([&, before = winning.Coins()] { return winning.Coins() > before; });
    Pass(.4f);
    EXPECT_EQ(shown->GetText(), std::to_string(winning.Coins()));
}

TEST_F(LevelEndTest, APopupThatComesAfterTheLastGoalCanBeClosed) {
    MeetGoals();
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    Pass(2);
    EXPECT_FALSE(level->Field->WinningLogic->LastBlastActive()) << "nobody would see it";
    Game::KeysManager->OnBackListeners();
    // A whole blast has to run between the closed popup and the win popup, so the wait gets the
    // long limit of 120.
    Until([] { return IsOpen("LevelWinPopup"); }, 120);
}

TEST_F(LevelEndTest, ALossWaitsUntilAnotherPopupIsClosed) {
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    // With no moves left, SetUnstable makes the field judge its state again. That brings the loss
    // about without a swap.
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

TEST_F(LevelEndTest, ALossThatStillWaitsIsForgottenWithItsLevel) {
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    level->Field->Steps->SetLeft(0);
    level->Field->SetUnstable();
    Pass(2);
    // The level goes while its loss still waits behind the popup. Closing the popup at home must
    // then bring up nothing.
    Game::Locations->Goto(LocationId::Homescreen);
    Pass(2);
    Game::KeysManager->OnBackListeners();
    Pass(2);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelFixture, TheGameCanCloseWhileTheLastGoalFlies) {
    level->Data.Reset(0);
    level->Data.Json = FieldJson::Load(*Engine::Files::ReadShipped("levels/showcase_fireflies.json"), "fireflies");
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    FieldTasks& goals = *level->Field->Tasks;
    Task* fireflies = goals.FindDestroyItems(ItemType::Fireflies);
    for (Task* goal : goals.List)
        while (goal != fireflies && !goal->Completed) goal->DecCount();
    // The condition does the work: whenever it is asked, it strikes every cell with a fresh hit,
    // until the fireflies too are counted.
    Until([&] {
        const Hitting blast = Hitting::Create(HittingType::ByBonus);
        for (Cell* cell : level->Field->Cells->List) cell->HitByBonus(blast);
        return goals.AllCompleted();
    });
    // The test stops here with fireflies still in flight, and the fixture's teardown closes the
    // game around them.
    EXPECT_FALSE(fireflies->Items.empty());
}

TEST_F(LevelEndTest, WinningAnEarlierLevelAgainTakesNoneAway) {
    // Seven levels are won and the fifth is won again. Taking over the number just won would lower
    // the count from 7 to 5.
    Game::Levels->SetNumCompleted(7);
    level->Data.LevelNumber = 5;
    level->OnLevelStartWin();
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    EXPECT_EQ(Game::Coins->Count(), 1100) << "its own reward; other coins come with the last blast";
}

TEST_F(LevelEndTest, ALossOffersMovesThenTheLevelAnewThenHome) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/level_lose_popup_texts.json").value());
    const Engine::Vec3 goals = PlaceOf("GlintmereM3TasksPanel");
    Lose();
    EXPECT_TRUE(Button("LevelLosePopup/BuyMovesContainer").Text()->TextField()->GetText().ends_with("900"));
    EXPECT_TRUE(Read("LevelLosePopup/BuyMovesContainer", "MovesDesc").starts_with("+5"));
    ExpectGoals("LevelLosePopup");
    EXPECT_TRUE(IsSeen("CoinsPanel_TopLeft")) << "the player sees what there is to pay with";
    Press("LevelLosePopup/BuyMovesContainer");
    Until([] { return Game::Popups->CountOpened() == 0; });
    Pass(.2f);
    EXPECT_EQ(level->Field->Steps->Left(), 0) << "they are still on their way to the counter";
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(level->Field->Steps->Left(), 5);
    EXPECT_EQ(Game::Coins->Count(), 100);
    EXPECT_TRUE(SwapsByFinger(*level->Field));
    EXPECT_EQ(PlaceOf("GlintmereM3TasksPanel"), goals) << "the coins hung there";

    // The second loss finds 100 coins, too few for the 900 asked before, so the same button leads
    // to the shop and the lose popup stays beneath it.
    Lose();
    Press("LevelLosePopup/BuyMovesContainer");
    Pass(2);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "ShopPopup") << "there are too few coins";
    ShopPopupController::Instance().Close();
    Pass(1);
    Press("LevelLosePopup/BtnClose");
    Until([] { return IsOpen("LevelReplayPopup"); });
    // The life goes when the offer of moves is turned down: five become four here, and three after
    // the next loss below.
    EXPECT_EQ(Game::Lives->Count(), 4);
    EXPECT_EQ(Game::Levels->LosesTotal(), 1);
    EXPECT_TRUE(LevelReplayPopupController::Replay());
    Until([] { return Game::Popups->CountOpened() == 0; });
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(Game::Levels->GetAttempts(3), 2);

    Lose();
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("LevelReplayPopup"); });
    Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();
    Until(IsHome);
    EXPECT_EQ(Game::Lives->Count(), 3);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(LevelEndTest, AVideoGivesMovesOnceItWasWatched) {
    AddVideos();
    Game::Texts->Read(R"({"List": [{"Id": "LevelLosePopup_AddMoves_2", "Text": "+[COUNT] хода"}]})");
    // The closed video comes first and the moves are then bought: 1000 - 900 leaves 100. The
    // watched one costs nothing, so 100 is right in both rounds.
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

TEST_F(LevelEndTest, ABoardWithoutAnyMoveLeftCostsALifeAndSellsNoMoves) {
    bool givenUp = false;
    level->OnLevelLose(FieldStatus::NoSwapsAndShuffles, {}, [&givenUp] { givenUp = true; });
    Until([] { return IsOpen("LevelLoseNoSwapPopup"); });
    ExpectGoals("LevelLoseNoSwapPopup");
    Press("LevelLoseNoSwapPopup/BtnOk");
    EXPECT_EQ(Game::Lives->Count(), 4);
    Until([&givenUp] { return givenUp; });
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(LevelEndTest, AThumbThatStillSwapsBuysNoMoves) {
    for (bool hammers : {true, false}) {
        Game::Coins->SetCount(1000);
        level->Field->Steps->SetLeft(0);
        level->Field->SetUnstable();
        Until([] { return Engine::Scene::Find("BuyMovesContainer") != nullptr; });
        if (!hammers) Until([] { return Game::Popups->FindLastOpenedPopup()->Phase() == PopupPhase::Open; });
        if (!hammers) Pass(.2f);
        // In the first round fifteen taps start as soon as the button exists; in the second a
        // single one falls .2 seconds after the popup has opened. Neither may spend a coin.
        for (int i = 0; i < (hammers ? 15 : 1); i++) Tap("BuyMovesContainer");
        EXPECT_EQ(Game::Coins->Count(), 1000);
        Pass(.5f);
        Tap("BuyMovesContainer");
        EXPECT_EQ(Game::Coins->Count(), 100);
        Until([this] { return IsPlaying(); });
    }
}

TEST_F(LevelEndTest, TheMultipliersArrowWaitsUnderAFingerAndItsNumberIsPaid) {
    AddVideos();
    Game::Texts->Read(R"({"List": [{"Id": "LevelWinPopup_btnAds", "Text": "[INT]"}]})");
    // No win has happened here, so LastWinReward is empty and there is nothing a video could
    // multiply.
    LevelWinPopupController::OpenPopup({});
    Until([] { return IsOpen("LevelWinPopup"); });
    EXPECT_FALSE(IsSeen("LevelWinPopup/BtnAds")) << "there are no coins to multiply";
    Game::Popups->FindLastOpenedPopup()->OnBlackScreenClick();
    Until([] { return Game::Popups->CountOpened() == 0; });
    level->LastWinReward.Merge(RewardCoins(50));
    LevelWinPopupController::OpenPopup({});
    Until([] { return IsOpen("LevelWinPopup"); });
    EXPECT_TRUE(IsSeen("LevelWinPopup/BtnCancel")) << "nobody must watch a video";
    EXPECT_EQ(Read("LevelWinPopup", "RewardV2Counter"), "50");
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
    // The finger slides 5 units off the button's middle before it lifts, which must not count as a
    // press; the arrow then runs on.
    touch(Engine::TouchPhase::Moved, 5);
    touch(Engine::TouchPhase::Ended, 5);
    EXPECT_TRUE(moves()) << "the player thought better of it";
    // The caption follows the arrow. At 4 the reward grows from 50 to 200, and since 50 count as
    // paid already, 150 are added.
    Until([] { return Button("LevelWinPopup/BtnAds").Text()->TextField()->GetText() == "4"; });
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
    Tap("LevelWinPopup/BtnAds");
    EXPECT_FALSE(moves()) << "the video plays for that number";
    Pass(2);
    EXPECT_EQ(Game::Coins->Count(), 1000 + 3 * 50) << "the first 50 were paid with the win";
    EXPECT_EQ(Read("LevelWinPopup", "RewardCounter"), "200");
}

/// Something else shows another screen while a popup of the level is open; its answer comes too late.
TEST_F(LevelEndTest, PopupsOfALevelThatIsOverChangeNothing) {
    Lose();
    GoHome();
    LevelLosePopupController::OnBtnBuyMovesClick();
    Until([] { return Game::Popups->CountOpened() == 0; });
    Pass(1);
    // The board must not go back into play at home, as it would if the bought moves still reached
    // it.
    EXPECT_FALSE(level->Field->UserPlaying());
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::Homescreen);
}
