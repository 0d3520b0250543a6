/*
 * Drives a running level by finger, tool, button and back key and checks that board, panels and
 * popups agree while it lasts. Tests on LevelTest start with a board in play; RaccoonTest then
 * adds videos and begins the level anew, and TesterTest turns cheats on before the level is built.
 * The two on LevelFixture open a location themselves. Flights, fades and popups need frames, so a
 * check follows a Pass or an Until unless the change has to show at once.
 */
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "interface/buttons/BtnOnOff.h"
#include "interface/tooltips/TooltipManager.h"
#include "locations/M3Location.h"
#include "locations/PlayedLevel.h"
#include "match3/Finger.h"
#include "match3/board/CellBg.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/SpriteView.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldExitLogic.h"
#include "match3/rules/FieldWinningLogic.h"
#include "match3/rules/boosters/M3Booster.h"
#include "match3/rules/tasks/TaskDestroyColors.h"
#include "popups/AboutGamePopup.h"
#include "popups/BuyItemPopup.h"
#include "popups/LevelExitPopup.h"
#include "popups/OptionsPopup.h"
#include "store/ShopPopupController.h"
#include "wealth/BoostersManager.h"
#include <set>

using namespace Games;

TEST_F(LevelTest, ThePanelCountsMovesAndGoalsDownToATick) {
    const Engine::SceneObject* panel = Engine::Scene::Find("GlintmereM3TasksPanel/Container");
    const Engine::SceneObject* second = panel->Need("Tasks/LevelTasksViews/Grid/Task2");
    const auto *moves = panel->Need<Engine::Text>("Moves/Counter"), *chips = second->Need<Engine::Text>("Count");
    Field& field = *level->Field;
    Task& goal = *field.Tasks->List[1];
    const int asked = goal.Count;
    EXPECT_EQ(second->Need<Engine::Image>("Icon")->GetSprite()->name, goal.GetIcon());
    for (const char* name : {"Btn1Step", "LevelNumberText", "NumActivities", "BtnDebugs"})
        EXPECT_FALSE(IsSeen(name)) << "only testers see " << name;
    int shown = 0;
    for (const Engine::SceneObject* place : second->GetParent()->GetChildren()) shown += place->IsActive();
    EXPECT_EQ(shown, int(field.Tasks->List.size()));

    EXPECT_EQ(moves->GetText(), std::to_string(field.Steps->Left()));
    EXPECT_TRUE(SwapsByFinger(field));
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(moves->GetText(), std::to_string(field.Steps->Left()));
    field.AddStepsAndResume(5);
    EXPECT_EQ(moves->GetText(), std::to_string(field.Steps->Left()));

    // The cast is unchecked: this level's second goal has to ask for a colour. Blasting a chip of
    // that colour lets the count fall below the number asked.
    BlastChip(static_cast<TaskDestroyColors&>(goal).Color);
    Pass(.5f);
    ASSERT_LT(goal.Count, asked);
    EXPECT_EQ(chips->GetText(), std::to_string(goal.Count));
    while (goal.Count > 1) goal.DecCount();
    EXPECT_EQ(chips->GetText(), "1") << "what doesn't fly there counts at once";
    // With 1 left this counts the last chip but lets it fly first. The number it returns names
    // that flight, and the tick waits until StopCollectingEffect is given it.
    const int flight = goal.DecCountWithEffect();
    EXPECT_FALSE(second->Need("MarkCompleted")->IsActive()) << "the last one is still on its way";
    goal.StopCollectingEffect(flight);
    EXPECT_TRUE(second->Need("MarkCompleted")->IsActive());
}

TEST_F(LevelTest, AHintHidesWhileAToolIsAimed) {
    auto shows = [this] {
        bool found = false;
        // Every picture on the board is looked at, and |= keeps a find. A hint counts as shown
        // when its sprite is there with an alpha above 0.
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
    // The screen changes its shape while the button is lifted out of its panel. At the end the
    // button must still lie at its old place within the panel.
    Engine::Screen::SetSize({1536, 2048});
    // Half a minute at 60 frames a second, looked at frame by frame, so that a hint which shows
    // for a single frame is caught too.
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
    // The tool is in hand, and a touch is sent to every cell. It must stay in hand without acting;
    // were it gone, the last check would read a null pointer, hence the assertion.
    for (const Cell* cell : level->Field->Cells->List)
        Game::Mouse->OnMouseDownListeners(Engine::Camera::WorldToScreen(cell->PosGlobal().XY()));
    ASSERT_TRUE(level->Field->Boosters->Current());
    EXPECT_FALSE(level->Field->Boosters->Current()->Executing());
}

TEST_F(LevelTest, AHeldChipSettlesUnderAPopup) {
    const Cell* cell = level->Field->Cells->Find(4, 4);
    // Pressed and never released: no mouse-up is sent, so the chip must settle because of the
    // popup alone.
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
    Game::Sounds->SetEnabled(true);
    Tap("GlintmereM3OptionsPanel/BtnOptions");
    Pass(1);
    EXPECT_TRUE(level->Panels.Options.Opened());
    EXPECT_FALSE(IsSeen("GlintmereM3OptionsPanel")) << "they stand in its place";
    // In the first round the touch closes the options and clicks, and a second one .2 seconds
    // later must leave the chip alone. In the second round they are closed already: nothing
    // clicks, and after a second's wait the chip answers.
    for (bool reaches : {false, true}) {
        // The time of the latest click is kept by name; a larger time afterwards means a new
        // click. The tap on the options button has sounded before, so the entry exists.
        const float click = Game::Sounds->StartTimes().at("click_sound");
        touch(Engine::TouchPhase::Began);
        touch(Engine::TouchPhase::Ended);
        EXPECT_EQ(Game::Sounds->StartTimes().at("click_sound") > click, !reaches)
            << "only the one that closes is heard";
        Pass(reaches ? 1 : .2f);
        EXPECT_FALSE(level->Panels.Options.Opened());
        touch(Engine::TouchPhase::Began);
        EXPECT_EQ(cell->Chip->Deformation->Active(), reaches);
        touch(Engine::TouchPhase::Ended);
        Pass(1);
    }
    EXPECT_FALSE(IsSeen("GlintmereM3OptionsPanelOpened"));
    Tap("GlintmereM3OptionsPanel/BtnOptions");
    EXPECT_TRUE(level->Panels.Options.Opened()) << "its button is back";
    Pass(1);
    Tap("GlintmereM3OptionsPanelOpened/BtnOptions");
    EXPECT_FALSE(level->Panels.Options.Opened()) << "the button that opened them closes them";
}

TEST_F(LevelTest, EveryLevelButTheFirstCanBeLeft) {
    // Tells whether the question came up and, if so, answers it with staying, so that the next
    // check starts with no popup open.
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
        if (number == 1) Game::KeysManager->OnBackListeners();
        EXPECT_FALSE(asks());
        YarButton& quit = Button("GlintmereM3OptionsPanelOpened/BtnQuit");
        // The button may be disabled, and then ClickDisabled plays the touch on it. Either way the
        // question must come in level 2 and not in level 1.
        quit.IsDisabled() ? quit.ClickDisabled() : quit.Click();
        EXPECT_EQ(asks(), number > 1);
    }
}

TEST_F(LevelTest, AToolIsLockedFreeUsedOrSold) {
    Balance::ReadBoosters();
    // The order decides: a tool in hand comes before a tooltip, and the last popup's name is the
    // answer when there is neither.
    auto answer = [this]() -> std::string {
        if (level->Field->Boosters->Current()) return "aims";
        if (Game::Tooltip->CountOpened()) return "tells when it opens";
        return Game::Popups->LastOpenedName();
    };
    auto signs = [] {
        const Engine::SceneObject* button = Engine::Scene::Find("GlintmereM3BoostersPanel/Shovel");
        std::string shown;
        for (const char* sign : {"Lock", "Free", "Counter", "Plus"})
            if (button->FindDeep(sign)->IsActive()) shown += std::string(shown.empty() ? "" : " ") + sign;
        return shown;
    };
    // With two levels won the shovel is locked, even if one is owned. At three it is free though
    // none is owned. At five the player's own one is used, and with none left the popup that sells
    // it opens.
    const struct {
        int completed, owned;
        const char *signs, *expected;
    } cases[] = {{2, 0, "Lock", "tells when it opens"}, {2, 1, "Lock Counter", "tells when it opens"},
        {3, 0, "Free", "aims"}, {5, 1, "Counter", "aims"}, {5, 0, "Plus", "BuyBoosterPopup"}};
    for (const auto& [completed, owned, shown, expected] : cases) {
        SCOPED_TRACE(Engine::Format("{0} levels won, {1} shovels", completed, owned));
        Game::Levels->SetNumCompleted(completed);
        Game::Boosters->SetCount(BoosterId::Shovel, owned);
        BeginAnew();
        EXPECT_EQ(signs(), shown);
        if (owned) {
            EXPECT_EQ(Read("GlintmereM3BoostersPanel/Shovel/Mark/Counter", "Text"), "1");
            const auto* badge =
                Engine::Scene::Find("GlintmereM3BoostersPanel/Shovel/Mark/Counter")->Get<Engine::Image>();
            EXPECT_EQ(badge->GetLook().grayscale > 0, completed == 2) << "grey while it can't be used";
        }
        Tap("GlintmereM3BoostersPanel/Shovel");
        Pass(1);
        EXPECT_EQ(answer(), expected);
        EXPECT_EQ(Engine::Scene::Find("Panels/Shovel") != nullptr, answer() == "aims") << "it stands out of the dark";
        if (answer() == "aims")
            EXPECT_EQ(IsSeen("Panels/Shovel/Mark/Selected"), owned > 0) << "its number gives way to a tick";
        level->Field->Boosters->TryCompleteFaster();
    }
    // The last case, five levels and no shovel, has left the selling popup open. One purchase
    // takes the counter from 0 to 3.
    Press("BuyBoosterPopup/BtnBuy");
    Pass(1);
    EXPECT_EQ(Read("GlintmereM3BoostersPanel/Shovel/Mark/Counter", "Text"), "3");
}

TEST_F(LevelTest, AToolThatIsPutBackAtOnceLeavesTheBoardToTheFinger) {
    const Engine::SceneObject* panels = Engine::Scene::Find("M3Panels");
    // While a tool is aimed the panels hang under another parent. Comparing the parents shows
    // whether they have been put back.
    const Engine::SceneObject* place = panels->GetParent();
    level->Field->Boosters->OnUserSelectBooster(BoosterId::Shovel);
    Frame();
    EXPECT_TRUE(level->Field->Boosters->Current());
    EXPECT_NE(panels->GetParent(), place) << "all else lies in the dark";
    level->Field->Boosters->TryCompleteFaster();
    Pass(1);
    EXPECT_FALSE(Game::Mouse->Locked());
    EXPECT_TRUE(SwapsByFinger(*level->Field));
    EXPECT_EQ(panels->GetParent(), place);
}

TEST_F(LevelTest, TheGoalsAreBackAfterTheShopHasSoldATool) {
    Balance::ReadBoosters();
    const Engine::Vec3 goals = PlaceOf("GlintmereM3TasksPanel");
    BuyBoosterPopup::Open(BoosterId::Shovel);
    Until([] { return IsOpen("BuyBoosterPopup"); });
    Popup* tool = Game::Popups->FindLastOpenedPopup();
    ShopPopupController::Instance().Open();
    Pass(2);
    ASSERT_EQ(Game::Popups->CountOpened(), 2);
    // The popup beneath is hidden first and the shop after it, against the order in which they
    // opened's reverse. The goals must find their place all the same.
    tool->Hide();
    Pass(1);
    ShopPopupController::Instance().Close();
    Until([this] { return IsPlaying() && Game::Popups->CountOpened() == 0; });
    Pass(1);
    EXPECT_EQ(PlaceOf("GlintmereM3TasksPanel"), goals);
}

TEST_F(LevelTest, SoundAndMusicAreSwitchedInALevelAndAtHome) {
    auto heard = [] { return std::pair(Game::Sounds->Enabled(), Game::Music->Enabled()); };
    Game::Sounds->SetEnabled(true);
    Game::Music->SetEnabled(true);
    Press("BtnOptions");
    EXPECT_TRUE(Heard("click_sound"));
    Pass(1);
    // Joins the names of all pictures on both buttons into one string. Both on, sound off and both
    // off must give three different strings.
    auto pictures = [] {
        std::string shown;
        for (const char* name : {"BtnSound", "BtnMusic"})
            Button(name).GetObject().Each<Engine::Image>([&shown](Engine::Image& part) {
                if (part.GetSprite()) shown += part.GetSprite()->name + " ";
            });
        return shown;
    };
    std::set<std::string> seen{pictures()};
    Tap("GlintmereM3OptionsPanelOpened/BtnSound");
    EXPECT_EQ(heard(), std::pair(false, true));
    seen.insert(pictures());
    Press("BtnMusic");
    EXPECT_EQ(heard(), std::pair(false, false));
    seen.insert(pictures());
    EXPECT_EQ(seen.size(), 3u) << "each button tells what it has switched";
    level->Panels.Options.Close();
    Pass(1);
    // The two presses in a round turn both switches over. After the second round they stand at off
    // and are set to on again from outside, so the third round shows whether the popup reads the
    // setting or remembers its own last press.
    for (bool on : {false, true, true}) {
        Game::Sounds->SetEnabled(on);  // also elsewhere since the popup was last open
        Game::Music->SetEnabled(on);
        OptionsPopupController::Open();
        Until([] { return IsOpen("OptionsPopup"); });
        for (const char* name : {"BtnSound", "BtnMusic"}) {
            EXPECT_EQ(static_cast<BtnOnOff&>(Button(name)).On(), on) << name;
            EXPECT_EQ(Button(name).Texture(), on ? "toggle_knob_on" : "toggle_knob_off") << name;
            Press(name);
        }
        EXPECT_EQ(heard(), std::pair(!on, !on));
    }
}

/// Its hand beside the board holds a video out, half a minute after a level began.
class RaccoonTest : public LevelTest {
protected:
    // The level begins anew after the videos are added, so that the hand finds them from the start
    // and its half minute counts from here.
    void SetUp() override {
        LevelTest::SetUp();
        AddVideos();
        BeginAnew();
    }
    static void PressHand() { Engine::Scene::Find("Hand")->Need<InteractiveObject>("ClickArea")->Click(); }
    static std::string Clip(const char* part) {
        return Engine::Scene::Find("Hand")->Need<Engine::ClipRenderer>(part)->GetClip()->GetName();
    }
    // A clip's name goes on after the gesture, so its beginning is compared: spinners also fits
    // spinners3_idle.
    static bool HandPlays(const std::string& gesture) { return Clip("HandSwf").starts_with("gl_m3_hand_" + gesture); }
    static auto VideosShown() { return std::ranges::count(Game::VideoAdvertise->AdLayer.Told, "show"); }
    // Waits long enough for a video to end and its pinwheels to land, then gives all pinwheels on
    // the board, not just the new ones. Callers have to add these 12 seconds to their own waits.
    std::size_t PinwheelsAfterPress() {
        PressHand();
        Pass(12);
        return level->Field->Items->Find(ItemType::Spinner).size();
    }
};

TEST_F(RaccoonTest, GivesPinwheelsForAVideoOnceInHalfAMinute) {
    // Pressed at once it gives nothing. After 12 + 30 = 42 seconds it gives three; 12 seconds
    // later it is too early again, so there are still 3; another 12 + 30 and there are 6.
    EXPECT_EQ(PinwheelsAfterPress(), 0u);
    Pass(30);
    EXPECT_EQ(PinwheelsAfterPress(), 3u);
    EXPECT_EQ(PinwheelsAfterPress(), 3u);
    Pass(30);
    EXPECT_EQ(PinwheelsAfterPress(), 6u);
}

TEST_F(RaccoonTest, ItsHandTellsWhenThereIsSomethingToGet) {
    const Engine::SceneObject* hand = Engine::Scene::Find("Hand");
    auto bubble = [hand] { return hand->Need("Ads")->GetTransform().GetLocalScale().x; };
    auto clock = [hand] { return hand->Need<Engine::ClipRenderer>("Background")->GetFrame(); };
    Pass(10);
    EXPECT_TRUE(HandPlays("thumbs_up"));
    const float waiting = bubble(), early = clock();
    EXPECT_GT(waiting, 1) << "the video's bubble can be seen";
    Pass(10);
    EXPECT_GT(clock(), early);
    // With this wait 10 + 10 + 13 = 33 seconds have passed, so the half minute is over and the
    // clock stands at 0 again.
    Pass(13);
    EXPECT_TRUE(HandPlays("spinners"));
    EXPECT_GT(bubble(), waiting * 1.1f) << "it grows when there is something to get";
    EXPECT_EQ(clock(), 0);
    PressHand();
    Until([] { return HandPlays("thumbs_up"); });
    EXPECT_LT(bubble(), 1) << "nothing can be had while its pinwheels fly";
    Until([&] { return clock() > 0; });  // to the next video
}

TEST_F(RaccoonTest, ItsHandDoesntLeapFromOneGestureToTheNext) {
    std::set<std::string> seen;
    auto watchUntil = [&](const char* gesture) {
        // The condition notes the clip whenever it is asked, so short gestures between two others
        // end up in the set as well.
        Until([&] {
            seen.insert(Clip("HandSwf"));
            return HandPlays(gesture);
        });
    };
    watchUntil("spinners3_idle");
    PressHand();
    watchUntil("thumbs_up_idle");
    Pass(12);  // its pinwheels land
    for (const char* between : {"thumbs_up_appear", "thumbs_up_disappear", "spinners3_appear", "spinners3_disappear"})
        EXPECT_TRUE(seen.contains(std::string("gl_m3_hand_") + between)) << between;
}

TEST_F(RaccoonTest, AHastyThumbIsHeardAndSeesOneVideo) {
    Game::Sounds->SetEnabled(true);
    Pass(35);
    PressHand();
    EXPECT_TRUE(Heard("click_sound"));
    // No wait lies between the two presses, so the first must already have closed the way for a
    // second video.
    PressHand();
    Pass(12);
    EXPECT_EQ(VideosShown(), 1);
}

TEST_F(RaccoonTest, TheGameCanBeClosedWhileItsPinwheelsFly) {
    Pass(35);
    PressHand();
    Until([] { return HandPlays("thumbs_up"); });
    EXPECT_EQ(VideosShown(), 1);
    Game::Clear();
    EXPECT_EQ(errors.size(), 0u);
}

TEST_F(RaccoonTest, WaitsHalfAMinuteInEveryLevel) {
    // 25 + 10 seconds would be enough if the clock ran on from one level to the next. It starts
    // again with the board, so just 10 count.
    Pass(25);
    BeginAnew();
    Pass(10);
    EXPECT_EQ(PinwheelsAfterPress(), 0u);
}

TEST_F(RaccoonTest, AVideoThatFailsOrIsClosedGivesTheBoardBack) {
    for (auto ending : {LocalAdLayer::Ending::Failed, LocalAdLayer::Ending::Closed}) {
        Game::VideoAdvertise->AdLayer.SetEnding(ending);
        Pass(35);
        EXPECT_EQ(PinwheelsAfterPress(), 0u);
        EXPECT_TRUE(SwapsByFinger(*level->Field));
        BeginAnew();
    }
}

TEST_F(RaccoonTest, OffersAVideoThatArrivesDuringTheLevel) {
    // The level begins with no video at hand. One that arrives later must be noticed without a new
    // level, for which 60 seconds are allowed.
    Game::VideoAdvertise->AdLayer.SetFilled(false);
    BeginAnew();
    Pass(35);
    EXPECT_EQ(Clip("Ads"), "gl_m3_hand_ads_wait");
    EXPECT_EQ(PinwheelsAfterPress(), 0u);
    Game::VideoAdvertise->AdLayer.SetFilled(true);
    Pass(60);
    EXPECT_EQ(Clip("Ads"), "gl_m3_hand_ads_idle");
    EXPECT_EQ(PinwheelsAfterPress(), 3u);
}

TEST_F(RaccoonTest, CheersDuringTheLastBlastAndShowsNoVideo) {
    // After 35 seconds the hand has a video to offer, so if none is shown later, that is due to
    // the blast and not to the clock.
    Pass(35);
    MeetGoals();
    Until([this] { return level->Field->WinningLogic->LastBlastActive(); });
    PressHand();
    Until([] { return HandPlays("fists_yar"); }, 3);
    EXPECT_EQ(Clip("Ads"), "gl_m3_hand_ads_disappear");
    EXPECT_EQ(VideosShown(), 0);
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
    // Keeps the field busy, so that 0 moves don't end the level in the midst of the loop.
    // DecActivity below gives the same hold back.
    level->Field->IncActivity(false);  // the last move still falls
    // The number of moves is also the number of videos expected: none with 0 moves, one with 1.
    for (int moves : {0, 1}) {
        level->Field->Steps->SetLeft(moves);
        PressHand();
        Pass(1);
        EXPECT_EQ(VideosShown(), moves) << "pinwheels need a move";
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
    EXPECT_FALSE(level->Field->IsStable()) << "neither a hint nor a loss comes under the options";
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    Game::KeysManager->OnBackListeners();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "the key closes what lies on top, nothing else";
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

TEST_F(LevelTest, TheQuestionWhetherToLeaveGoesWithItsLevel) {
    level->OnBackKeyClick();
    Until([] { return IsOpen("LevelExitPopup"); });
    GoHome();
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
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
    // The life held for this level is given back and taken again while lives are endless, as if
    // the level had begun then. After 601 seconds the 600 endless ones are over, yet leaving must
    // still be free: the start decides.
    Game::Lives->ReturnOccupied();
    Game::Lives->AddInfin(600, false);
    Game::Lives->Occupy();
    Pass(601);
    EXPECT_FALSE(warnsOfALife()) << "lives were endless when the level began";
}

TEST_F(LevelTest, ALastGoalMetWhileThePlayerLeavesStillWins) {
    level->OnBackKeyClick();
    Until([] { return IsOpen("LevelExitPopup"); });
    // Leaving is already chosen when the last goal is met. The win goes first, so there is neither
    // a lost life nor a counted loss.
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
    // Floor tiles show the board's width. If the outermost stand at -3 and 3 their sum is 0, and
    // the board is centred.
    for (const Item* floor : level->Field->Items->Find(ItemType::Bg)) columns.push_back(floor->Cell->PosGlobal().x);
    const auto [left, right] = std::ranges::minmax(columns);
    EXPECT_NEAR(left + right, 0, .01f) << "it stands in the middle";
    const float seen = Engine::Camera::GetView().height;
    // A shake moves the board too. It is under way when the notch comes, and must not end by
    // putting the board back where it stood before.
    level->Field->View->PlayShakeEffect(.2f, .3f);
    Frame();
    // 300 of the 2340 pixels go at the top, so the board has to sink and the camera to see more
    // height.
    Engine::Screen::SetSafeArea({0, 0, screen.x, screen.y - 300});
    Pass(.5f);
    EXPECT_LT(place().y, before.y - 1);
    EXPECT_GT(Engine::Camera::GetView().height, seen);
    Engine::Screen::SetSafeArea({0, 0, screen.x, screen.y});
    Frame();
    EXPECT_EQ(place(), before);
}

TEST_F(LevelTest, AHiddenFloorIsBackOnTheNextBoard) {
    auto visible = [this] {
        int count = 0;
        for (Item* bg : level->Field->Items->Find(ItemType::Bg))
            count += bg->View && static_cast<SpriteView*>(bg->View)->Icon->GetObject().IsActive();
        return count;
    };
    const int all = visible();
    // Makes sure that there is a floor to count; otherwise the comparisons below would hold for an
    // empty board too.
    EXPECT_GT(all, 40);
    for (CellBg* bg : level->Field->Items->Find<CellBg>(ItemType::Bg)) bg->SetVisability(false);
    EXPECT_EQ(visible(), 0);
    level->Stop();
    level->Start();
    EXPECT_EQ(visible(), all);
    EXPECT_FALSE(Engine::Scene::Find("FieldPicture")) << "what stood for the old one is gone";
}

TEST_F(LevelFixture, TheOtherLocationPlaysWithItsOwnAssetsAndPaysAtOnce) {
    M3Location other(LocationId::M3);
    EXPECT_STREQ(IM3ResBridge::Current().CoinsTaskIcon, "level_task_icon_coins");
    other.Data.Reset(20);  // a hard one
    other.Data.HatPreBoosters = {PrestartBoosterId::Bomb};
    Game::Locations->Goto(&other);
    // IsPlaying asks the fixture's own level, so this location needs its own wait: up to 7200
    // frames, two minutes at 60 a second. The lambda returns nothing, as ASSERT_TRUE requires.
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
    EXPECT_EQ(Game::Levels->NumCompleted(), 20);
    EXPECT_GT(Game::Coins->Count(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelFixture, TheLevelsPanelsSpeakThePlayersLanguage) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/m3_tasks_panel_texts.json").value());
    Game::Texts->Read(R"({"List": [{"Id": "Booster_Free", "Text": "даром"}]})");
    level->Data.Reset(3);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    auto read = [](const char* where, const char* path) {
        return Engine::Scene::Find(where)->Need<Engine::Text>(path)->GetText();
    };
    EXPECT_EQ(read("GlintmereM3TasksPanel", "Container/Moves/Header/Text"), Game::Texts->Get("M3TasksPanel_Moves"));
    EXPECT_EQ(read("GlintmereM3BoostersPanel", "Shovel/Mark/Free/Text"), "даром");
}

/// With the buttons that only they have.
class TesterTest : public LevelTest {
protected:
    void SetUp() override {
        // Cheats go on before the base builds the level, so that its panels already come with the
        // testers' buttons.
        SetCheats(true);
        LevelTest::SetUp();
    }
    void TearDown() override {
        // The switch belongs to the application, not to the fixture, and would otherwise stay on
        // for tests that run after this one.
        SetCheats(false);
        LevelTest::TearDown();
    }
    static void PressTool(const char* name, const char* caption) {
        YarButton& button = Button(std::string("GlintmereM3TasksPanel/Container/") + name);
        EXPECT_EQ(button.Text()->TextField()->GetText(), caption);
        button.Click();
    }
};

TEST_F(TesterTest, HidesThePictureAndTheFloorAndOpensAllOptions) {
    const Field& field = *level->Field;
    auto floor = [&field] {
        return static_cast<SpriteView*>(field.Items->Find(ItemType::Bg)[0]->View)->Icon->GetObject().IsActive();
    };
    // Each press turns its part over: the first round hides picture and floor, the second brings
    // them back. The first tile stands for the whole floor.
    for (bool on : {false, true}) {
        PressTool("BtnBg", "Bg");
        EXPECT_EQ(IsSeen("M3/Bg"), on);
        PressTool("BtnCells", "Cells");
        EXPECT_EQ(floor(), on);
    }
    Press("GlintmereM3OptionsPanel/BtnDebugs");
    Pass(1);
    EXPECT_TRUE(IsSeen("GameCheatsPanel"));
}

TEST_F(TesterTest, ComesToTheEndOfALevelBeginsItAnewAndEditsIt) {
    // Also used after the replay, so it counts on the level keeping the same Field object.
    const Field& field = *level->Field;
    const int moves = field.Steps->Left();
    PressTool("Btn1Step", "1 Step");
    EXPECT_EQ(field.Steps->Left(), 1);
    PressTool("Btn1Task", "1 Task");
    EXPECT_EQ(std::ranges::count(field.Tasks->List, false, &Task::Completed), 1);
    PressTool("BtnReplay", "Replay");
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(field.Steps->Left(), moves);
    EXPECT_EQ(std::ranges::count(field.Tasks->List, true, &Task::Completed), 0);
    EXPECT_TRUE(SwapsByFinger(field));
    PressTool("BtnEditor", "Edit");
    Until([] { return Game::Locations->CurrentId() == LocationId::M3Editor && !Game::Mouse->Locked(); });
    EXPECT_EQ(Game::Lives->Count(), 5) << "a test costs nothing";
    EXPECT_FALSE(Game::Lives->LevelWasStartedButNotCompleted());
}
