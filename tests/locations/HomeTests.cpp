/*
 * Walks through the home screen as a player would between two levels: taps tabs and buttons, wins
 * photos and loot, and looks at what the scene then shows. The fixture's helpers lead to a wanted
 * moment, such as a won photo whose coins still wait. Until lets frames go by until a condition
 * holds, whereas Pass lets a given time go by. Much depends on order: a photo is celebrated before
 * coins fly, coins fly before the level's popup comes, and leaving the screen cuts short what
 * still runs there.
 */
#include "core/TextsManager.h"
#include "core/state/GameStateSaver.h"
#include "engine/App.h"
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/InterfacesManager.h"
#include "interface/popups/PurchasePopup.h"
#include "interface/slides/InterfaceLocker.h"
#include "interface/tooltips/TooltipManager.h"
#include "locations/Homescreen.h"
#include "locations/PlayedLevel.h"
#include "locations/home/BtnPlayPanel.h"
#include "popups/AboutGamePopup.h"
#include "popups/AlbumPhotoView.h"
#include "popups/AppRatingManager.h"
#include "popups/LevelStartPopup.h"
#include "popups/LevelWinPopup.h"
#include "popups/RewardPopup.h"
#include "wealth/GameSettings.h"
#include "wealth/GemsManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <map>
#include <set>

using namespace Games;

/// The screen between two levels: its tabs, its photo, and what was won.
class HomeTest : public LevelTest {
protected:
    // Takes the loot's own screen as the sign, so it holds for lives and gems in flight as well as
    // for coins.
    static bool CoinsFly() { return IsSeen("LootDropScreen"); }
    // The frame's sprite name stands for the photo that hangs there. The reference points into the
    // sprite, so it is compared at once and not kept.
    static const std::string& Photo() {
        return Engine::Scene::Find("HomeScreenSectionPhoto")
            ->Need<Engine::SpriteRenderer>("Border/Image")
            ->GetSprite()
            ->name;
    }
    /// The photos that the album shows now: their levels, and whether they are locked.
    static std::map<std::string, std::string> AlbumRows() {
        std::map<std::string, std::string> shown;
        Engine::Scene::Find("AlbumPhotosPopup")->Each<AlbumPhotosPopupScrollerItem>([&shown](auto& item) {
            Engine::SceneObject& row = item.GetObject();
            // Rows are keyed by the sprite's name, and the lock is appended to the label, so a
            // locked second photo reads "4-6 locked".
            std::string& photo = shown[GameObjectUtils::Find<Engine::Image>(&row, "PhotoImage")->GetSprite()->name];
            photo = GameObjectUtils::Find<Engine::Text>(&row, "Label")->GetText();
            if (row.FindDeep("Padlock")->IsActive()) photo += " locked";
        });
        return shown;
    }
    /// A level was won that brings a new photo, and the album has unlocked it. Coins still wait for their flight.
    void WinPhoto() {
        // The photos must exist before the win, since it is the win that makes one of them new.
        AddPhotos();
        Win();
        LevelWinPopupController::OnOkClick();
        // The album must have been opened before the count of popups means anything: without this
        // wait a count of 0 could also be the moment before it comes.
        Until([] { return Game::Popups->LastOpenedName() == "AlbumPhotosPopup"; });
        Until([] { return Game::Popups->CountOpened() == 0; });
    }
    void PressPlayWhileAPhotoIsCelebrated() {
        WinPhoto();
        Until([] { return BtnPlayPanel::AnyShowed() != nullptr; });
        BtnPlayPanel::AnyShowed()->OnPlayListeners(4);
    }
    void PlayLevel() {
        Game::Locations->Goto(LocationId::M3);
        Pass(2);
        Until([this] { return IsPlaying(); });
    }
};

TEST_F(HomeTest, NothingOfOneScreenStaysOnTheOther) {
    GoHome();
    EXPECT_FALSE(IsSeen("GlintmereM3TasksPanel"));
    EXPECT_TRUE(IsSeen("NavigationPanel"));
    Reward reward;
    reward.AddRewardItem(std::make_unique<RewardCoins>(5));
    reward.TakeLoot();
    // Goes on only once the coins are in flight, so that the level begins in the middle of it and
    // has to clear it away.
    Until([] { return CoinsFly() && IsSeen("LootCounterView"); });
    EXPECT_EQ(Read("LootCounterView", "Text"), "+5");
    PlayLevel();
    EXPECT_FALSE(CoinsFly());
    // The player starts with 1000 coins. The five that were cut off in their flight are still
    // added to what is shown.
    EXPECT_EQ(Game::Coins->CountVisible(), 1005);
    EXPECT_TRUE(InterfaceLocker::Empty()) << "or nothing would ever be shown at home again";
    EXPECT_FALSE(IsSeen("NavigationPanel")) << "a thumb on the tools would touch the tabs";
    // True makes it count as a loss, which costs the life that the panel must show as gone.
    level->OnLevelLoseOrExit(true);
    GoHome();
    EXPECT_EQ(Read("LivesPanel", "TmpCount"), std::to_string(Game::Lives->Count())) << "one is lost since";
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup"); });
    EXPECT_FALSE(IsSeen("NavigationPanel")) << "a popup has the screen to itself, at every visit";
}

TEST_F(HomeTest, OnlyTheChosenTabStandsOutOfTheBar) {
    GoHome();
    // Home comes first and last, so it is checked both as the tab at the start and as one that is
    // returned to.
    for (const char* chosen : {"HomePanelItem", "CardsPanelItem", "TeamsPanelItem", "HomePanelItem"}) {
        Tap(chosen);
        Pass(1.5f);
        for (const Engine::SceneObject* tab : Engine::Scene::Find("HomePanelItem")->GetParent()->GetChildren()) {
            SCOPED_TRACE(Engine::Format("{0} while {1} is chosen", tab->GetName(), chosen));
            const bool stands = tab->GetName() == chosen;
            const Engine::SceneObject *frame = tab->Need("Image/ActiveState"), *icon = tab->Need("Image/Icon");
            const Engine::Transform& picture = icon->Need("Picture")->GetTransform();
            EXPECT_EQ(frame->IsActive(), stands);
            if (stands) EXPECT_NEAR(frame->GetTransform().GetLocalScale().x, 1, .01f);
            EXPECT_NEAR(icon->GetTransform().GetLocalScale().x, 1, .01f) << "it has landed after its jump";
            EXPECT_EQ(picture.GetLocalScale().x > 1.1f, stands) << "it is larger";
            EXPECT_EQ(picture.GetLocalPosition().y > 10, stands) << "and higher";
        }
    }
}

TEST_F(HomeTest, WhatWasWonFliesToWhereItIsCounted) {
    Game::Lives->SetCount(3);
    GoHome();
    // The first text completes the JSON below: {"Type": {0}} becomes {"Type": "Coins", "Count":
    // 2}. The second is the path of the picture where that kind of loot should land.
    for (const auto& [won, place] : {std::pair(R"("Coins", "Count": 2)", "CoinsPanel_TopLeft/Image/Icon"),
             {R"("LivesInfin", "Count": 60)", "LivesPanel/Image/Icon"},
             {R"("Gems", "Count": 2)", "GemsPanel/Image/Icon"}, {R"("YarEventsX2", "Count": 60)", "BtnPlay/Image"}}) {
        SCOPED_TRACE(won);
        Reward reward;
        reward.Init(Engine::Json::Parse(Engine::Format(R"({"Items": [{"Type": {0}}]})", won)));
        reward.TakeLoot();
        Until([] { return CoinsFly(); });
        const Engine::SceneObject *panels = Engine::Scene::Find("LivesPanel")->GetParent(),
                                  *dark = panels->GetParent()->Find("BlackScreen");
        ASSERT_TRUE(dark);
        // Later siblings are drawn over earlier ones, so the panels need the higher index to lie
        // above the dark screen.
        EXPECT_GT(panels->GetSiblingIndex(), dark->GetSiblingIndex()) << "the counters stay bright";
        // Starts far above the limit and keeps the smallest distance measured during the flight.
        // Loot that flew elsewhere, or didn't fly, would leave it too large.
        float nearest = 99;
        Until([&, place = place] {
            for (const Engine::SceneObject* flying : Game::Interfaces->CanvasLoot()->GetObject().GetChildren())
                if (flying->IsActive() && flying->GetName().starts_with("LootFlying"))
                    nearest = std::min(nearest, (flying->GetTransform().GetPosition() - PlaceOf(place)).XY().Length());
            return !CoinsFly();
        });
        EXPECT_LT(nearest, .5f);
        Pass(1);
    }
}

TEST_F(HomeTest, NoScreenLeavesAnEdgeBare) {
    auto expectToFill = [this](const char* picture) {
        // The square comes first and last, so the picture must also widen again after the narrow
        // 1080 x 2640.
        for (Engine::Vec2 screen : {Engine::Vec2(2000, 2000), {1536, 2048}, {1080, 2640}, {2000, 2000}}) {
            SCOPED_TRACE(Engine::Format("{0} on {1} x {2}", picture, screen.x, screen.y));
            Engine::Screen::SetSize(screen);
            Pass(.5f);
            const Engine::Rect seen = Engine::Camera::GetView();
            const Engine::SceneObject* all = Engine::Scene::Find(picture);
            const Engine::Rect drawn = all->Get<Engine::SpriteRenderer>()->GetBounds();
            // Left, right and bottom must be covered by the picture itself; at the top other parts
            // of it may help, so the highest edge among them counts.
            float top = drawn.Top();  // at home an awning hangs there
            all->Each<Engine::SpriteRenderer>([&top](auto& part) { top = std::max(top, part.GetBounds().Top()); });
            EXPECT_LE(drawn.x, seen.x + .01f);
            EXPECT_GE(drawn.Right(), seen.Right() - .01f);
            EXPECT_LE(drawn.y, seen.y + .01f);
            EXPECT_GE(top, seen.Top() - .01f);
        }
    };
    expectToFill("M3/Bg");
    GoHome();
    expectToFill("Homescreen/Bg");
    PlayLevel();  // it begins on a wide screen
    expectToFill("M3/Bg");
}

TEST_F(HomeTest, ATapThatHurriesWhatFliesOpensNoTab) {
    GoHome();
    Tap("CardsPanelItem");
    Until([] { return IsOpen("ComingSoonPopup"); });
    Tap("HomePanelItem");  // what was shown before doesn't come back, either
    Pass(1);
    Reward reward;
    reward.AddRewardItem(std::make_unique<RewardCoins>(5));
    reward.TakeLoot();
    Until(CoinsFly);
    Pass(.3f);
    // This is the tab that opened a popup before, but now loot is flying over it. The tap goes to
    // the loot, and even a second after the landing no popup has come.
    Tap("CardsPanelItem");
    Until([] { return !CoinsFly(); });
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(HomeTest, ATabThatIsTouchedAgainStaysOpen) {
    GoHome();
    Tap("CardsPanelItem");
    Until([] { return IsOpen("ComingSoonPopup"); });
    Tap("CardsPanelItem");
    Pass(1);
    EXPECT_TRUE(IsOpen("ComingSoonPopup"));
}

TEST_F(HomeTest, ItsPanelsCountWhatThePlayerHasAndOpenWhatTheyPromise) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/lives_panel_texts.json").value());
    Game::Lives->SetCount(3);
    Game::Settings->Read(R"({"OtherGamesMarkAccess": {"Type": "False"}})");
    GoHome();
    EXPECT_FALSE(IsSeen("OptionsPanel/BtnOptions/Image/Mark")) << "there is no news";
    for (auto [button, popup] : {std::pair("CoinsPanel_TopLeft", "ShopPopup"), {"LivesPanel", "BuyLivesPopup"},
             {"OptionsPanel/BtnOptions", "OptionsPopup"}, {"BtnPlay", "LevelStartPopup"}}) {
        SCOPED_TRACE(button);
        Pass(1);
        EXPECT_TRUE(Engine::Rect(0, 0, 1080, 1920).Contains(Engine::Camera::WorldToScreen(PlaceOf(button).XY())));
        Tap(button);
        // A fatal failure inside Until leaves only Until, so it is caught here to end the test
        // before the back key is sent to a popup that isn't there.
        ASSERT_NO_FATAL_FAILURE(Until([popup] { return IsOpen(popup); }));
        // Both sides would be character pointers without std::string, and comparing those compares
        // addresses instead of letters.
        EXPECT_EQ(IsSeen("NavigationPanel"), popup == std::string("ShopPopup")) << "only what is a tab leaves the tabs";
        Game::KeysManager->OnBackListeners();
        Until([] { return Game::Popups->CountOpened() == 0; });
    }
    Game::Sounds->SetEnabled(true);
    // Three lives were set above, so 4 is a life gained and 5 is the full number at which the plus
    // goes.
    for (const int lives : {4, 5}) {
        Game::Lives->SetCount(lives);
        Pass(1);
        EXPECT_EQ(Read("LivesPanel", "TmpCount"), std::to_string(lives));
        EXPECT_EQ(IsSeen("LivesPanel/Image/Plus"), lives < 5) << "who has all needs no more";
    }
    EXPECT_TRUE(Heard("pick_loot_sound")) << "a life that is back is heard";
}

TEST_F(HomeTest, EndlessLivesAreCountedDownAndEndBeforeThePlayersEyes) {
    Game::Texts->Read(Engine::Files::ReadShipped("texts/lives_panel_texts.json").value());
    GoHome();
    // Joins the icon's name and the number on it, if one is shown: "icon_heart" and "5" give
    // "icon_heart5", while endless lives leave the name alone.
    auto heart = [] {
        const Engine::SceneObject* icon = Engine::Scene::Find("LivesPanel")->FindDeep("Icon");
        const std::string number = IsSeen("LivesPanel/Image/Icon/TmpCount") ? Read("LivesPanel", "TmpCount") : "";
        return icon->Get<Engine::Image>()->GetSprite()->name + number;
    };
    EXPECT_EQ(heart(), "icon_heart5");
    Game::Lives->AddInfin(5);
    std::set<std::string> times;
    // The loop's own step lets a second pass, so the looks fall at 0, 1, 2 and 3 seconds and must
    // find four different times. After the loop 4 of the 5 seconds are gone, and two more bring
    // the end.
    for (int i = 0; i < 4; i++, Pass(1)) {
        times.insert(Read("LivesPanel", "TmpTimer"));
        EXPECT_EQ(heart(), "icon_heart_infin");
        EXPECT_FALSE(IsSeen("LivesPanel/Image/Plus"));
    }
    EXPECT_EQ(times.size(), 4u);
    Pass(2);
    EXPECT_EQ(heart(), "icon_heart5");
    EXPECT_EQ(Read("LivesPanel", "TmpTimer"), Game::Texts->Get("LivesPanel_Full"));
}

TEST_F(HomeTest, TheDayGoesOnEveryTenLevels) {
    struct Case {
        int level;
        const char *atHome, *inTheLevel;
    };
    auto picture = [](const char* of) {
        return Engine::Scene::Find(of)->Get<Engine::SpriteRenderer>()->GetSprite()->name;
    };
    // The rows stand at the borders: level 10 is still day, 11 is evening, 21 is night, and 31 is
    // day again, so the cycle takes thirty levels.
    for (auto [number, atHome, inTheLevel] :
        {Case{10, "bg_home", "bg_level"}, {11, "bg_home_evening", "bg_level_evening"},
            {21, "bg_home_night", "bg_level_night"}, {31, "bg_home", "bg_level"}}) {
        SCOPED_TRACE(number);
        level->OnLevelLoseOrExit(false);
        Game::Levels->SetNumCompleted(number - 1);
        GoHome();
        EXPECT_EQ(picture("Homescreen/Bg"), atHome);
        level->Data.Reset(number);
        PlayLevel();
        EXPECT_EQ(picture("M3/Bg"), inTheLevel);
    }
    // The levels manager is set back to 0 and only the local state says 20, so a night picture,
    // that of level 21, must come from the local state.
    Game::Levels->SetNumCompleted(0);
    Game::Saver->LocalState = std::make_unique<GameState>("a");
    Game::Saver->LocalState->States.Set("levels", Engine::Json::Object().Set("num_completed", 20));
    Engine::Templates::Instantiate("LoadScreen")->SetName("First");
    EXPECT_EQ(picture("First/Background"), "bg_home_night") << "the first screen comes before the save is read";
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(HomeTest, ATabClosesAllThatLiesOverTheShop) {
    GoHome();
    Tap("ShopPanelItem");
    Until([] { return IsOpen("ShopPopup"); });
    // Lies over the shop, so the tab has two popups to close.
    PurchasePopupController::Open(true);
    Pass(1);
    Tap("HomePanelItem");
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(HomeTest, ARewardLandsThoughAnotherPopupComesBeforeItsCounters) {
    GoHome();
    Reward reward;
    reward.AddRewardItem(std::make_unique<RewardCoins>(5));
    RewardPopup* popup = RewardPopup::Create(reward);
    popup->Open();
    Pass(2);
    EXPECT_EQ(Game::Coins->CountVisible(), 1000);
    popup->OnKeyBackClick();
    // A moment after the popup is dismissed, and before its coins are counted, another one opens.
    // The five coins must arrive nevertheless, and the newcomer must stay.
    Pass(.15f);
    AboutGamePopup::Open();
    Pass(3);
    EXPECT_EQ(Game::Coins->CountVisible(), 1005);
    EXPECT_TRUE(IsOpen("AboutGamePopup"));
}

TEST_F(HomeTest, TheAlbumOpensAtTheNewestPhotoAndLocksTheNextOnes) {
    Game::Texts->Read(R"({"List": [{"Id": "AlbumPhotosPopup_PhotoLabel", "Text": "[LEVELS_MIN]-[LEVELS_MAX]"}]})");
    AddPhotos();
    GoHome();
    Tap("CameraPanelItem");
    Until([] { return IsOpen("AlbumPhotosPopup"); });
    const std::map<std::string, std::string> expected{{"album_photo_1", "1-3"}, {"album_photo_2", "4-6 locked"}};
    EXPECT_EQ(AlbumRows(), expected);
}

TEST_F(HomeTest, ThePhotoThatTheAlbumUnlocksHangsThereAndItsCelebrationHoldsNothingUpLater) {
    Game::Texts->Read(R"({"List": [{"Id": "AlbumPhoto_5", "Text": "the fifth"}]})");
    AddPhotos();
    GoHome();
    EXPECT_EQ(Photo(), "album_photo_1");
    // A photo stands for three levels, as the labels 1-3 and 4-6 in the test before show, so 15
    // levels make five photos.
    Game::Levels->SetNumCompleted(15);
    Tap("CameraPanelItem");
    Until([] { return IsSeen("AlbumPhotosPopup"); });
    std::set<std::string> unlocked;
    Until([&unlocked] {
        // Asked before AlbumRows, which looks the popup up in the scene and needs it to be there.
        if (Game::Popups->CountOpened() == 0) return true;
        for (const auto& [photo, label] : AlbumRows())
            if (!label.ends_with("locked")) unlocked.insert(photo);
        return false;
    });
    EXPECT_EQ(unlocked.size(), 5u) << "each is looked at as it opens";
    Until([] { return Photo() == "album_photo_5"; });
    EXPECT_FALSE(InterfaceLocker::Empty()) << "other things wait for the celebration";
    Pass(1);
    EXPECT_EQ(Read("HomeScreenSectionPhoto", "Caption"), "the fifth");
    // The celebration held the lock a moment ago, and leaving the screen has to release it.
    PlayLevel();
    EXPECT_TRUE(InterfaceLocker::Empty()) << "or no gift and no lesson would ever come again";
}

TEST_F(HomeTest, AnEventComesAtHomeGivesItsGiftsThereAndEndsAfterItsLastLevel) {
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
    // Lets the event run out of time during a level. It is kept until that level is left, and the
    // two looks at runs lie on either side of that.
    Engine::Time::PassAway(1000);
    Pass(2);
    auto runs = [] { return Game::YarEvents->Storage.FindFirst<PickingRubies>() != nullptr; };
    EXPECT_TRUE(runs()) << "its last level is still played";
    level->OnLevelLoseOrExit(true);
    Pass(2);
    EXPECT_FALSE(runs());
}

TEST_F(HomeTest, AnEventComesOnlyAfterNewPhotos) {
    Game::Sounds->SetEnabled(true);
    AddPhotos();
    StartHarvest("OnMap");
    level->OnLevelLoseOrExit(false);
    // Twelve levels at three to a photo make the fourth the newest, which must hang at home by the
    // time the event's popup opens.
    Game::Levels->SetNumCompleted(12);
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return Game::Popups->LastOpenedName() == "PickingRubiesInfoPopup"; });
    const auto& tabs = static_cast<Homescreen*>(Game::Locations->Current())->NavigationSystem;
    EXPECT_EQ(tabs.LastChosen()->SectionType, HomeScreenSectionType::Home) << "it covers the album";
    EXPECT_EQ(Photo(), "album_photo_4");
    EXPECT_TRUE(Heard("m3_last_goal_sound")) << "nor does it hide their celebration";
}

/// The new photo is the reward; what it pays must not cover it.
TEST_F(HomeTest, CoinsWaitUntilANewPhotoHasBeenSeen) {
    AddPhotos();
    EXPECT_FALSE(Game::Albums->HasNotOpenedPhoto());
    Win();
    ASSERT_TRUE(Game::Albums->HasNotOpenedPhoto());
    LevelWinPopupController::OnOkClick();
    Until([] { return Game::Popups->CountOpened() == 1 && Game::Popups->LastOpenedName() == "AlbumPhotosPopup"; });
    // Read while the album is still open and the photo is not yet paid for, so the 100 coins show
    // up as a difference later.
    const int coins = Game::Coins->Count();
    Pass(1);
    EXPECT_TRUE(IsSeen("CameraPanelItem/Image/ActiveState")) << "the tabs tell where the player is";
    for (int i = 0; i < 3; i++, Pass(.5f)) Tap("AlbumPhotosPopup/BtnClose");  // who can't wait doesn't miss it
    Until([] { return Game::Popups->CountOpened() == 0; });
    EXPECT_EQ(Game::Coins->Count(), coins + 100) << "each new photo pays";
    float seen = 0;
    auto* photo = Engine::Scene::Find("HomeScreenSectionPhoto")->Need<Engine::SpriteRenderer>("Border/Image");
    Until([&] {
        // Counts the frames in which the new photo hangs there at full strength, a sixtieth of a
        // second for each, so 1.5 needs more than ninety of them before coins fly.
        if (photo->GetSprite()->name == "album_photo_2" && photo->GetAlpha() == 1) seen += 1 / 60.f;
        return CoinsFly();
    });
    EXPECT_GT(seen, 1.5f);
}

TEST_F(HomeTest, ANewPhotoTakesTheOldOnesPlaceInAFlashWithStarsAndAFanfare) {
    WinPhoto();
    Game::Sounds->SetEnabled(true);
    const Engine::SceneObject* frame = Engine::Scene::Find("HomeScreenSectionPhoto/Border");
    auto shown = [frame](const char* part) {
        const auto* picture = frame->Need<Engine::SpriteRenderer>(part);
        // A hidden part counts as 0, whatever alpha it was left with.
        return picture->GetObject().IsActive() ? picture->GetAlpha() : 0;
    };
    // The effects rise and fade within the celebration, so the highest values are kept until coins
    // fly; by then the frame must be back at exactly 1.
    float size = 0, flash = 0, old = 0;
    bool stars = false;
    Until([&] {
        size = std::max(size, frame->GetTransform().GetLocalScale().x);
        flash = std::max(flash, shown("Flash"));
        old = std::max(old, shown("Image/TmpImage"));
        stars |= IsSeen("home_new_photo");
        return CoinsFly();
    });
    EXPECT_GT(size, 1.1f) << "the frame comes towards the player";
    EXPECT_EQ(frame->GetTransform().GetLocalScale().x, 1) << "and goes back";
    EXPECT_GT(flash, .5f);
    EXPECT_GT(old, .5f) << "the old one doesn't vanish at once";
    EXPECT_TRUE(stars);
    EXPECT_TRUE(Heard("m3_last_goal_sound"));
}

TEST_F(HomeTest, WhatWasWonFliesByKindsFasterForATapAndThenPlayIsHeard) {
    GoHome();
    // Indexed by the bool: frames[1] counts the hurried flight and frames[0] the one that is left
    // alone.
    int frames[2] = {};
    for (bool hurries : {true, false}) {
        Reward reward;
        reward.Init(Engine::Json::Parse(
            R"({"Items": [{"Type": "Coins", "Count": 5}, {"Type": "Lives", "Count": 2}, {"Type": "LivesInfin", "Count": 60}]})"));
        reward.TakeLoot();
        Until(CoinsFly);
        EXPECT_FALSE(InterfaceLocker::Empty()) << "no popup comes over them";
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
        // Otherwise the endless lives of the first round would let the second pass its check
        // before anything had landed.
        Game::Lives->ClearInfin();
    }
    EXPECT_LT(frames[true], frames[false] / 2);
}

TEST_F(HomeTest, GemsHaveACounterWhileTheyCome) {
    GoHome();
    Reward gems;
    gems.Merge(RewardGems(2));
    gems.TakeLoot();
    Until([] { return Game::Gems->CountVisible() == 2; });
    ASSERT_TRUE(IsSeen("GemsPanel"));
    EXPECT_TRUE(Engine::Camera::GetView().Contains(PlaceOf("GemsPanel").XY()));
    Pass(.3f);
    EXPECT_EQ(Read("GemsPanel", "TmpCount"), "2");
    Pass(2);
    EXPECT_FALSE(IsSeen("GemsPanel"));
}

/// They wait for their turn where the screen's middle was.
TEST_F(HomeTest, CoinsThatWaitDontLeapAfterThePhoneIsUnfolded) {
    Win();
    LevelWinPopupController::OnOkClick();
    Until([] { return CoinsFly() && Game::Coins->CountVisible() == Game::Coins->Count(); });  // the first has landed
    Engine::Screen::SetSize({1080, 2640});
    // The new layout gets a moment before the first places are noted, so the shift from the resize
    // itself isn't taken for a leap.
    Pass(.05f);
    Engine::SceneObject& canvas = Game::Interfaces->CanvasLoot()->GetObject();
    struct Sample {
        Engine::Vec2 place;
        float step = 1;  // not known to stand still
    };
    std::map<const Engine::SceneObject*, Sample> coins;
    int flown = 0;
    float nearest = 9;
    for (int i = 0; i < 90; i++, Frame())
        for (const Engine::SceneObject* coin : canvas.GetChildren()) {
            if (!coin->IsActive() || !coin->GetName().starts_with("LootFlyingCoinView")) continue;
            const Engine::Vec2 place = coin->GetTransform().GetPosition().XY();
            nearest = std::min(nearest, (place - PlaceOf("CoinsPanel_TopLeft/Image/Icon").XY()).Length());
            // A coin seen for the first time has no step yet, so only its place is noted. From
            // then on a coin whose last step was under .01 must stay below .3 in the next frame: a
            // flight that gathers speed keeps to this, a leap doesn't.
            auto [known, isNew] = coins.try_emplace(coin, Sample{place});
            if (isNew) continue;
            const float step = (place - known->second.place).Length();
            if (known->second.step < .01f) EXPECT_LT(step, .3f);
            // Without some fast steps the check above would also pass for coins that hang still
            // throughout.
            flown += step > .3f;
            known->second = {place, step};
        }
    EXPECT_GT(flown, 3);
    EXPECT_LT(nearest, 1) << "they fly to their counter";
}

TEST_F(HomeTest, PlayDuringAPhotosCelebrationLetsTheCoinsFlyFirst) {
    PressPlayWhileAPhotoIsCelebrated();
    EXPECT_TRUE(CoinsFly());
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    // Play isn't forgotten: its popup comes once the coins have landed.
    Until([] { return !CoinsFly(); });
    Until([] { return Game::Popups->CountOpened() == 1; });
}

TEST_F(HomeTest, NoLevelComesForWhoHasOpenedSomethingElseSincePlay) {
    PressPlayWhileAPhotoIsCelebrated();
    AboutGamePopup::Open();
    Until([] { return IsOpen("AboutGamePopup") && !CoinsFly(); });
    Pass(2);
    // One popup means that play's own has not come on top. After the key closes this one, three
    // more seconds show that play was dropped and not merely put off.
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
    Game::KeysManager->OnBackListeners();
    Pass(3);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

TEST_F(HomeTest, ANewPhotoThatStillFadesInIsWholeBehindTheNextTab) {
    AddPhotos();
    Win();
    LevelWinPopupController::OnOkClick();
    Until([] { return Game::Popups->CountOpened() == 1; });
    Until([] { return BtnPlayPanel::AnyShowed() != nullptr; });
    Pass(.1f);
    auto* photo = Engine::Scene::Find("HomeScreenSectionPhoto")->Need<Engine::SpriteRenderer>("Border/Image");
    // Makes sure that the tab changes in the middle of the fade; with a finished photo the checks
    // below would prove nothing.
    ASSERT_LT(photo->GetAlpha(), .9f);
    static_cast<Homescreen*>(Game::Locations->Current())->NavigationSystem.NavigateTo(HomeScreenSectionType::Cards);
    // No frame has passed since NavigateTo, so the change of tab itself must have put the photo,
    // its frame and the passing parts in their final state.
    EXPECT_EQ(photo->GetAlpha(), 1);
    EXPECT_EQ(photo->GetObject().GetParent()->GetTransform().GetLocalScale().x, 1) << "its frame had begun to rise";
    for (const char* passing : {"Flash", "TmpImage"})
        EXPECT_FALSE(photo->GetObject().GetParent()->FindDeep(passing)->IsActive()) << passing;
}

TEST_F(HomeTest, OnlyAWinnerWhoHasComeFarIsAskedForARatingAndNotAgainSoon) {
    // Closes the popup again if it came, so that one answer doesn't hinder the next question.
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
    // 4.9 days are too few and 5.1 are enough, so the pause between two questions lies at about
    // five days.
    later(4.9);
    EXPECT_FALSE(asksAt(50));
    later(.2);
    EXPECT_TRUE(asksAt(50));
    // Six days exceed that pause, so a refusal now comes from the level that isn't won.
    later(6);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    EXPECT_FALSE(asksAt(50)) << "the next level isn't won yet";
    level->OnLevelStartWin();
    EXPECT_TRUE(Game::AppRating->TryOpenPopup());
    Pass(1);
    Game::Settings->Read(R"({"AppUrlAndroid": "store"})");
    std::vector<std::string> said;
    Engine::Log::Listen([&said](Engine::LogLevel, const std::string& line) { said.push_back(line); });
    Press("AppRatingPopup/BtnOk");
    Engine::Log::Listen({});
    EXPECT_EQ(std::ranges::count(said, "Opens store"), 1);
    Press("AppRatingPopup/BtnClose");
    Pass(1);
    later(100);
    EXPECT_FALSE(asksAt(50)) << "who has rated isn't asked again";
}

TEST_F(HomeTest, TheBackKeyLeadsHomeAndAsksBeforeTheGameEnds) {
    GoHome();
    auto& tabs = static_cast<Homescreen*>(Game::Locations->Current())->NavigationSystem;
    for (auto [tab, popup] :
        {std::pair(HomeScreenSectionType::Teams, "ComingSoonPopup"), {HomeScreenSectionType::Shop, "ShopPopup"}}) {
        tabs.NavigateTo(tab);
        Until([popup] { return IsOpen(popup); });
        // Here another popup is laid over the tab's own, so the key is needed twice: once for the
        // popup on top, once for the way home.
        if (tab == HomeScreenSectionType::Teams) {
            const Engine::SceneObject* picture = Engine::Scene::Find(popup)->FindDeep("Picture");
            EXPECT_EQ(picture->Get<Engine::Image>()->GetSprite()->name, "nav_teams") << "what will come there";
            AboutGamePopup::Open();
            Until([] { return Game::Popups->LastOpenedName() == "AboutGamePopup" && !Game::Mouse->Locked(); });
            Game::KeysManager->OnBackListeners();
            Pass(1);
            EXPECT_EQ(tabs.LastChosen()->SectionType, tab) << "the key closes what lies on top, nothing else";
            ASSERT_TRUE(IsSeen(popup));
        }
        Game::KeysManager->OnBackListeners();
        Pass(1);
        EXPECT_EQ(tabs.LastChosen()->SectionType, HomeScreenSectionType::Home) << popup;
        EXPECT_EQ(Game::Popups->CountOpened(), 0);
    }
    // At the home tab nothing is left to close, so the key now asks about leaving the game, and
    // cancelling must not quit it.
    Game::KeysManager->OnBackListeners();
    Until([] { return IsOpen("GameExitPopup"); });
    Press("GameExitPopup/BtnCancel");
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_FALSE(Engine::App::IsQuitting());
}

TEST_F(HomeTest, PlayTellsHowHardTheNextLevelIsAndWhenRewardsDouble) {
    GoHome();
    std::set<std::string> strokes;
    // Setting number - 1 completed levels makes number the next one. The caption's style is
    // gathered on the side, so that levels 12, 20 and 40 must yield three different ones.
    auto look = [&strokes](int number) {
        Game::Levels->SetNumCompleted(number - 1);
        strokes.insert(Button("BtnPlay").Text()->TextField()->GetStyle());
        return Button("BtnPlay").Texture();
    };
    const std::string usual = look(12);
    EXPECT_FALSE(usual.starts_with("btn_red") || usual.starts_with("btn_orange"));
    EXPECT_EQ(look(20), "btn_orange_stroke");
    EXPECT_EQ(look(40), "btn_red_stroke");
    EXPECT_EQ(strokes.size(), 3u) << "its caption's edge goes with it";
    Game::YarEvents->X2.Add(60);
    Pass(1);
    EXPECT_EQ(look(12), usual + "_gold");
    EXPECT_TRUE(IsSeen("BtnPlayPanel/GlowEffect"));
    // With the second before it this makes 61, just past the 60 for which rewards double.
    Pass(60);
    EXPECT_EQ(Button("BtnPlay").Texture(), usual);
    EXPECT_FALSE(IsSeen("BtnPlayPanel/GlowEffect"));
}

TEST_F(HomeTest, AfterTheLastLevelPlayTellsThatAllArePlayed) {
    // One short of the total leaves a level to play; at the full total the button answers with a
    // tooltip instead of a popup.
    Game::Levels->SetNumCompleted(Game::Levels->NumTotal() - 1);
    GoHome();
    EXPECT_FALSE(Button("BtnPlay").IsDisabled()) << "the last one is still to be played";
    Game::Levels->SetNumCompleted(Game::Levels->NumTotal());
    Tap("BtnPlay");
    EXPECT_EQ(Game::Tooltip->CountOpened(), 1);
    LevelStartPopupController::OpenCurrentLevel();  // an event's popup asks for it
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    Game::Locations->Goto(LocationId::M3);
    EXPECT_EQ(Game::Tooltip->CountOpened(), 0) << "what it points at goes";
}

TEST_F(HomeTest, WhatBelongsToTheHomeScreensEdgesKeepsToThemOnEveryScreen) {
    GoHome();
    auto gap = [this](float height, float notch) {
        Engine::Screen::SetSize({1080, height});
        Engine::Screen::SetSafeArea({0, 0, 1080, height - notch});
        Pass(.5f);
        auto place = [](const char* name) { return Engine::Scene::Find(name)->GetTransform().GetPosition().y; };
        // The distance is divided by the view's width, which makes views of different sizes
        // comparable. A notch or a taller screen must move both objects together, or the ratio
        // would change.
        return (place("Awning") - place("IconsTopLeftPanel")) / Engine::Camera::GetView().width;
    };
    const float usual = gap(1920, 0);
    for (auto [height, notch] : {std::pair(1920.f, 110.f), {2400.f, 0.f}, {2400.f, 110.f}}) {
        EXPECT_NEAR(gap(height, notch), usual, .002f) << height << " with a notch of " << notch;
        const float flowers = Engine::Scene::Find("BottomDecor")->GetTransform().GetPosition().x;
        EXPECT_NEAR(flowers, Engine::Camera::GetView().x, .001f) << height;
    }
}

TEST_F(HomeTest, IconsHangBelowAnEventsSign) {
    StartHarvest("GotoMap");
    GoHome();
    ASSERT_NO_FATAL_FAILURE(Until([] { return IsOpen("PickingRubiesInfoPopup"); }));
    Game::Popups->FindLastOpenedPopup()->Hide();
    Pass(2);
    const Engine::SceneObject* sign = Engine::Scene::Find("PickingRubiesPanel");
    ASSERT_TRUE(sign);
    // The rectangle's y is its lower edge in the sign's own space, so it is carried into world
    // space before the icons' places are compared with it.
    const float bottom = sign->GetTransform().TransformPoint({0, sign->GetRect()->GetRect().y}).y;
    for (const char* icons : {"IconsTopLeftPanel", "IconsTopRightPanel"})
        EXPECT_LE(Engine::Scene::Find(icons)->GetTransform().GetPosition().y, bottom) << icons;
}

TEST_F(HomeTest, OfTabsThatAreFlippedThroughTheLastOneIsShown) {
    GoHome();
    Pass(1);
    auto tap = [this](const char* tab) {
        Tap(tab);
        Pass(.1f);
    };
    // Camera is last, so the album must open; in the next round home is last, and the shop tapped
    // before it must not turn up afterwards.
    for (const char* tab : {"ShopPanelItem", "CardsPanelItem", "HomePanelItem", "CameraPanelItem"}) tap(tab);
    Until([] { return IsOpen("AlbumPhotosPopup"); });
    for (const char* tab : {"ShopPanelItem", "HomePanelItem"}) tap(tab);
    Pass(2);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}
