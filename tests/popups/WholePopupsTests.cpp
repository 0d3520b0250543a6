/*
 * Runs the whole game with its shipped data and checks that popups have written their texts, sound
 * right, fit their frames and react to videos, lessons and the back key. Begin takes the game
 * through its start, past the terms, to a state with lessons off, 19 levels completed and a video
 * ready; the tests build on that state. Popups are opened through their own calls or by a command
 * to the driver, then inspected once time has passed. The album tests set fewer completed levels
 * and follow one photo from locked to coloured.
 */
#include "core/Localization.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "core/WholeGame.h"
#include "engine/Driver.h"
#include "interface/PopupsManager.h"
#include "popups/AlbumPhotoView.h"
#include "popups/AlbumPhotosPopup.h"
#include "popups/BuyItemPopup.h"
#include "popups/BuyLivesPopup.h"
#include "popups/LevelLosePopup.h"
#include "popups/LevelStartPopup.h"
#include "popups/OptionsPopup.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <cctype>

using namespace Games;

/// Popups of the whole game, with all that ships, on a Russian phone.
class WholePopupsTests : public WholeGame {
protected:
    void SetUp() override {
        WholeGame::SetUp();
        Begin(Language::Ru);
    }
    void Begin(Language language) {
        main.Start();
        Game::Localization->Init(language);
        // Waits at most 3000 frames. The terms are looked for in every sixtieth, and must be
        // accepted, or the start would not go on.
        for (int i = 0; i < 3000 && !main.Started(); i++) {
            Frame();
            Engine::SceneObject* terms = i % 60 == 0 ? Engine::Scene::Find("PrivacyPolicyPopup") : nullptr;
            if (!terms || !terms->IsActiveInScene()) continue;
            EXPECT_EQ(FindUnwritten(*terms), "") << "the first that a new player sees";
            Click("PrivacyPolicyPopup/BtnOk");
        }
        ASSERT_TRUE(main.Started());
        Game::Tutorial->SetDisabled(true);  // it would take the touches
        Game::Levels->SetNumCompleted(19);
        Pass(3);
        ASSERT_TRUE(Game::VideoAdvertise->CanShowRewardedAd());
    }
    Engine::SceneObject& OpenAfterALevel(const char* popup) {
        Engine::Driver::Do(Engine::Format(R"({"do":"popup","name":"{0}","coins":50})", popup));
        Pass(1);
        return *Engine::Scene::Find(popup);
    }
    /// What a template holds until the popup has written it is in one language, or missing.
    static std::string FindUnwritten(Engine::SceneObject& view) {
        std::string found;
        view.Each<Engine::Text>([&found](const Engine::Text& text) {
            const std::string& name = text.GetObject().GetName();
            if (!text.GetObject().IsActiveInScene() || name == "UidTextField") return;
            bool latin = false, russian = false, tag = false;
            // Goes through UTF-8 byte by byte: Russian letters begin with D0 or D1, and letters
            // inside <...> are markup, not text. The cast is needed because isalpha is undefined
            // for negative values.
            for (const char letter : text.GetText()) {
                if (letter == '<' || letter == '>') tag = letter == '<';
                latin |= !tag && std::isalpha(static_cast<unsigned char>(letter));
                russian |= letter == '\xD0' || letter == '\xD1';
            }
            const bool isRussian = Game::Localization->Language() == Language::Ru;
            // In a Russian game Latin letters are let through beside Russian ones, but not alone;
            // in an English one a single Russian letter is reported. A text of digits such as "50"
            // passes in both, an empty one in neither.
            if (text.GetText().empty() || (isRussian ? latin && !russian : russian))
                found += Engine::Format("{0}: {1}\n", name, text.GetText());
        });
        return found;
    }
    /// How far the lowest button lies above the frame's lower edge.
    static float RoomBelowButtons(Engine::SceneObject& view) {
        const Engine::RectTransform& frame = *view.Need("PopupBg")->GetRect();
        float lowest = 9999;
        view.Each<YarButton>([&](const YarButton& button) {
            if (!button.GetObject().IsActiveInScene()) return;
            const Engine::Vec2 place = button.GetObject().GetTransform().GetPosition().XY();
            // The button's place is taken into the frame's own coordinates, so the result doesn't
            // depend on where the popup stands. A button at y -180 in a frame whose rect starts at
            // -250 lies 70 above the edge; with no active button 9999 is returned.
            lowest = std::min(lowest, frame.InverseTransformPoint(place).y - frame.GetRect().y);
        });
        return lowest;
    }
};

TEST_F(WholePopupsTests, EveryPopupSaysAllItHasToSay) {
    // A popup without an open function is opened by a command to the driver. BuyLivesPopup first
    // lowers the lives, as it closes when they are full.
    struct {
        std::string name;
        void (*open)() = nullptr;
        const char* sound = "popup_sound";
    } popups[] = {{"AboutGamePopup"}, {"AppRatingPopup"}, {"OtherGamesPopup"},
        {"LevelWinPopup", nullptr, "m3_effect_all_tasks_completed_sound"},
        {"LevelLosePopup", nullptr, "m3_level_lose_popup_sound"},
        {"LevelLoseNoSwapPopup", nullptr, "m3_level_lose_popup_sound"}, {"LevelReplayPopup"}, {"LevelExitPopup"},
        {"LoadErrorPopup"}, {"ChooseSavingPopup"}, {"DownloadContentPopup"},
        {"RewardPopup", nullptr, "m3_effect_all_tasks_completed_sound"},
        {"RewardPopupV2", nullptr, "m3_effect_all_tasks_completed_sound"},
        {"LevelStartPopup", &LevelStartPopupController::OpenCurrentLevel},
        {"OptionsPopup", &OptionsPopupController::Open},
        {"BuyLivesPopup", [] { Game::Lives->SetCount(2), BuyLivesPopup::Open(); }},
        {"AlbumPhotosPopup", [] { AlbumPhotosPopupController::Instance().Open({}); }},
        {"BuyBoosterPopup", [] { BuyBoosterPopup::Open(BoosterId::Shovel); }},
        {"BuyPrestartBoosterPopup", [] { BuyPrestartBoosterPopup::Open(PrestartBoosterId::Sun, {}); }}};
    for (Language language : {Language::Ru, Language::En}) {
        if (language == Language::En) Quit(), Begin(language);
        for (const auto& [name, open, sound] : popups) {
            SCOPED_TRACE(name);
            // Several popups share a sound, so its last time must not lie before this opening;
            // otherwise an earlier popup's sound would pass.
            const float before = Engine::Time::Frame();
            if (open) open();
            else
                Engine::Driver::Do(R"({"do":"popup","name":")" + name +
                    R"(","coins":50,"reward":{"Items":[{"Type":"Coins","Count":50}]}})");
            Pass(1);
            ASSERT_EQ(Game::Popups->LastOpenedName(), name);
            EXPECT_EQ(FindUnwritten(*Engine::Scene::Find(name)), "");
            EXPECT_GE(HeardAt(sound), before) << sound;
        }
    }
}

TEST_F(WholePopupsTests, ALessonKeepsTheBackKeyFromClosingTheStartOfItsLevel) {
    LevelStartPopupController::OpenCurrentLevel();
    Pass(1);
    Game::Tutorial->SetDisabled(false);
    Game::Tutorial->Show(101);
    ASSERT_TRUE(Game::Tutorial->IsActive());
    Game::Popups->FindLastOpenedPopup()->OnKeyBackClick();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
}

TEST_F(WholePopupsTests, MovesAreCountedInGoodRussian) {
    Engine::Driver::Do(R"({"do":"popup","name":"LevelLosePopup"})");
    Pass(1);
    // Russian nouns take one form after 1, another after 2 to 4 and a third after 5 to 10. The "<"
    // of the tag that follows marks the end of the word; without it "ход" would also be found in
    // "ходов".
    for (auto [moves, noun] : {std::pair(1, "ход<"), {2, "хода<"}, {4, "хода<"}, {5, "ходов<"}, {10, "ходов<"}}) {
        const std::string& text = Game::Texts->Get(LevelLosePopupController::GetAddMovesTextId(moves));
        EXPECT_NE(text.find(noun), std::string::npos) << moves << " " << text;
    }
}

TEST_F(WholePopupsTests, AWinIsMultipliedByOneVideo) {
    Engine::SceneObject& view = OpenAfterALevel("LevelWinPopup");
    auto shows = [&view](const char* part) { return view.Need(part)->IsActive(); };
    // Before the video the offer's parts are shown and the paid ones hidden; afterwards each list
    // must have changed over.
    const auto offer = {"RewardV2Container", "MultipliersBar", "BtnAds", "BtnCancel"},
               paid = {"RewardContainer", "BtnOk"};
    for (const char* part : offer) EXPECT_TRUE(shows(part)) << part;
    for (const char* part : paid) EXPECT_FALSE(shows(part)) << part;
    const float room = RoomBelowButtons(view);
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
    TapOn(*view.Need("BtnAds"));
    Pass(2);
    for (const char* part : offer) EXPECT_FALSE(shows(part)) << part;
    for (const char* part : paid) EXPECT_TRUE(shows(part)) << part;
    EXPECT_EQ(FindUnwritten(view), "");
    EXPECT_NEAR(RoomBelowButtons(view), room, 30) << "the frame fits what it holds";
    EXPECT_TRUE(Heard("m3_last_goal_sound"));
}

TEST_F(WholePopupsTests, MovesForAVideoAreOfferedOnceAfterALoss) {
    Engine::SceneObject& view = OpenAfterALevel("LevelLosePopup");
    EXPECT_TRUE(view.Need("AdsContainer")->IsActive());
    RewardVideoAdController video{VideoAdvertisePlacementType::LevelLosePopup};
    video.Init();
    ASSERT_TRUE(video.GetReward());
    EXPECT_EQ(video.GetReward()->FindFirst<RewardMatch3Steps>()->Count, Game::Levels->Settings().AdsMoves.Count)
        << "video_advertise.json gives other moves than levels_settings.json promises";
    const float room = RoomBelowButtons(view);
    // A video closed early uses up the offer, too: the popup goes over to selling moves.
    Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Closed);
    TapOn(*view.Need("AdsContainer"));
    Pass(2);
    EXPECT_FALSE(view.Need("AdsContainer")->IsActive());
    EXPECT_TRUE(view.Need("BuyMovesContainer")->IsActive());
    EXPECT_NEAR(RoomBelowButtons(view), room, 30) << "the frame fits what it holds";
}

/// The album, with a third photo that has just been reached.
class WholeAlbumTests : public WholePopupsTests {
protected:
    void SetUp() override {
        WholePopupsTests::SetUp();
        // Replaces the 19 levels set by Begin. It must happen before the album opens, as that
        // decides which photo is newly reached.
        Game::Levels->SetNumCompleted(6);
        Open();
    }
    void Open() {
        AlbumPhotosPopupController::Instance().Open({});
        Pass(1);
        Until([] { return Row(3) && Row(4); }, 5);  // it scrolls there
    }
    void UntilItCloses() {
        Until([] { return Game::Popups->CountOpened() == 0; }, 20);
    }
    // Finds a row by its sprite, album_photo_3 for photo 3, among the rows active now. It returns
    // null when no active row shows the photo, so the helpers below, which use the result
    // unchecked, need the wait in Open.
    static Engine::SceneObject* Row(int photo) {
        const std::string name = "album_photo_" + std::to_string(photo);
        Engine::SceneObject* found = nullptr;
        Engine::Scene::Find("AlbumPhotosPopup")->Each<AlbumPhotosPopupScrollerItem>([&](auto& item) {
            Engine::SceneObject& row = item.GetObject();
            if (row.IsActiveInScene() && Picture(row).GetSprite()->name == name) found = &row;
        });
        return found;
    }
    static const Engine::Image& Picture(Engine::SceneObject& row) {
        return *row.FindDeep("PhotoImage")->Get<Engine::Image>();
    }
    static float Greyness(int photo) { return Picture(*Row(photo)).GetLook().grayscale; }
    static bool IsPale(int photo) { return Row(photo)->FindDeep("Caption")->Get<Engine::Text>()->GetAlpha() < 1; }
    // The still padlock and the one that springs open are separate parts: while the animation is
    // active, the still picture is hidden.
    static bool IsLocked(int photo) { return Row(photo)->FindDeep("PadlockImage")->IsActiveInScene(); }
    static bool Unlocks(int photo) { return Row(photo)->FindDeep("PadlockSwf")->IsActiveInScene(); }
};

TEST_F(WholeAlbumTests, APadlockSpringsOpenAndItsPhotoGetsColours) {
    EXPECT_TRUE(IsLocked(3));
    // The order is fixed: the still padlock gives way to the opening one while the photo is wholly
    // grey, at 1; once that has gone, greyness falls from 1 to 0, and the album then closes by
    // itself.
    Until([] { return Unlocks(3); }, 5);
    EXPECT_FALSE(IsLocked(3));
    EXPECT_EQ(Greyness(3), 1);
    Until([] { return !Unlocks(3); }, 5);
    Pass(.1f);
    EXPECT_GT(Greyness(3), 0) << "the colours come slowly";
    Until([] { return Greyness(3) == 0; }, 5);
    EXPECT_FALSE(IsLocked(3));
    UntilItCloses();
    for (const char* sound : {"raccoon_disappear_sound", "pick_loot_sound"}) EXPECT_TRUE(Heard(sound)) << sound;
}

TEST_F(WholeAlbumTests, PhotosOfLaterLevelsAreGreyPaleAndLocked) {
    // The second round opens the album after photo 3 has been unlocked; photo 4 must look the same
    // as before, since no level was completed in between.
    for (bool again : {false, true}) {
        SCOPED_TRACE(again);
        if (again) {
            UntilItCloses();
            Open();
        }
        EXPECT_EQ(Greyness(4), 1);
        EXPECT_TRUE(IsLocked(4));
        EXPECT_FALSE(Unlocks(4));
        EXPECT_TRUE(IsPale(4));
        EXPECT_FALSE(IsPale(3));
    }
}
