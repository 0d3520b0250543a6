#include "core/Localization.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "core/WholeGame.h"
#include "engine/Camera.h"
#include "engine/Driver.h"
#include "engine/Input.h"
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
#include <cctype>
#include <map>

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
    /// What a template holds until the popup has written it is in one language, or missing.
    static std::string FindUnwritten(Engine::SceneObject& view) {
        std::string found;
        view.Each<Engine::Text>([&found](const Engine::Text& text) {
            const std::string& name = text.GetObject().GetName();
            if (!text.GetObject().IsActiveInScene() || name == "UidTextField") return;
            bool latin = false, russian = false, tag = false;
            for (const char letter : text.GetText()) {
                if (letter == '<' || letter == '>') tag = letter == '<';
                latin |= !tag && std::isalpha(static_cast<unsigned char>(letter));
                russian |= letter == '\xD0' || letter == '\xD1';
            }
            const bool isRussian = Game::Localization->Language() == Language::Ru;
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
            lowest = std::min(lowest, frame.InverseTransformPoint(place).y - frame.GetRect().y);
        });
        return lowest;
    }
};

TEST_F(WholePopupsTests, EveryPopupSaysAllItHasToSay) {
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
            const float before = Engine::Time::Frame();
            if (open) open();
            else
                Engine::Driver::Do(R"({"do":"popup","name":")" + name +
                    R"(","coins":50,"reward":{"Items":[{"Type":"Coins","Count":50}]}})");
            Pass(1);
            ASSERT_EQ(Game::Popups->LastOpenedName(), name);
            EXPECT_EQ(FindUnwritten(*Engine::Scene::Find(name)), "");
            const auto& heard = Game::Sounds->StartTimes();
            EXPECT_TRUE(heard.contains(sound) && heard.find(sound)->second >= before) << sound;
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
    for (auto [moves, noun] : {std::pair(1, "ход<"), {2, "хода<"}, {4, "хода<"}, {5, "ходов<"}, {10, "ходов<"}}) {
        const std::string& text = Game::Texts->Get(LevelLosePopupController::GetAddMovesTextId(moves));
        EXPECT_NE(text.find(noun), std::string::npos) << moves << " " << text;
    }
}

TEST_F(WholePopupsTests, AVideosOfferGoesOnceItIsUsedAndThePopupClosesRanks) {
    using enum LocalAdLayer::Ending;
    struct {
        const char *popup, *button, *before, *after;
        LocalAdLayer::Ending ending;
        const char* heard;
    } cases[] = {{"LevelWinPopup", "BtnAds", "RewardV2Container MultipliersBar BtnAds BtnCancel BtnClose ",
                     "RewardContainer BtnOk BtnClose ", Watched, "m3_last_goal_sound"},
        {"LevelLosePopup", "AdsContainer", "Desc TasksContainer BtnClose BuyMovesContainer AdsContainer ",
            "Desc TasksContainer BtnClose BuyMovesContainer ", Closed, "m3_level_lose_popup_sound"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.popup);
        Engine::Driver::Do(Engine::Format(R"({"do":"popup","name":"{0}","coins":50})", c.popup));
        Pass(1);
        Engine::SceneObject& view = *Engine::Scene::Find(c.popup);
        auto parts = [&view] {
            std::string seen;
            for (const Engine::SceneObject* part : view.GetChildren())
                if (part->IsActive()) seen += part->GetName() + " ";
            return seen.substr(seen.find("PopupBg ") + 8);
        };
        EXPECT_EQ(parts(), c.before);
        const float room = RoomBelowButtons(view);
        Game::VideoAdvertise->AdLayer.SetEnding(c.ending);
        const Engine::Vec2 button = view.Need(c.button)->GetTransform().GetPosition().XY();
        for (auto phase : {Engine::TouchPhase::Began, Engine::TouchPhase::Ended}) {
            Engine::Input::Push({0, phase, Engine::Camera::WorldToScreen(button)});
            Frame();
        }
        if (const Engine::SceneObject* arrow = view.FindDeep("Arrow")) {
            const Engine::Vec3 place = arrow->GetTransform().GetPosition();
            Pass(.2f);
            EXPECT_EQ(arrow->GetTransform().GetPosition(), place) << "the video plays for that number";
        }
        Pass(2);
        EXPECT_EQ(parts(), c.after);
        EXPECT_EQ(FindUnwritten(view), "");
        EXPECT_NEAR(RoomBelowButtons(view), room, 30) << "the frame fits what it holds";
        EXPECT_TRUE(Game::Sounds->StartTimes().contains(c.heard));
    }
}

TEST_F(WholePopupsTests, APadlockSpringsOpenAndItsPhotoGetsColours) {
    Game::Levels->SetNumCompleted(6);
    AlbumPhotosPopupController::Instance().Open({});
    Pass(1);
    std::map<std::string, std::string> shown;
    for (int frames = 0; Game::Popups->CountOpened() > 0 && frames < 3000; frames++, Frame())
        Engine::Scene::Find("AlbumPhotosPopup")->Each<AlbumPhotosPopupScrollerItem>([&shown](auto& item) {
            Engine::SceneObject& row = item.GetObject();
            if (!row.IsActiveInScene()) return;
            const auto& photo = *row.FindDeep("PhotoImage")->template Get<Engine::Image>();
            const float grey = photo.GetLook().grayscale;
            std::string now = row.FindDeep("Caption")->template Get<Engine::Text>()->GetAlpha() < 1 ? "later " : "";
            if (row.FindDeep("PadlockImage")->IsActiveInScene()) now += "locked ";
            if (row.FindDeep("PadlockSwf")->IsActiveInScene()) now += "opens ";
            now += grey == 1 ? "grey, " : grey == 0 ? "coloured, " : "fades, ";
            std::string& all = shown[photo.GetSprite()->name];
            if (!all.ends_with(now)) all += now;
        });
    EXPECT_EQ(shown["album_photo_1"], "coloured, ");
    EXPECT_EQ(shown["album_photo_3"], "locked grey, opens grey, fades, coloured, ");
    EXPECT_EQ(shown["album_photo_4"], "later locked grey, ");
    AlbumPhotosPopupController::Instance().Open({});  // its rows are used again
    Pass(1);
    Engine::Scene::Find("AlbumPhotosPopup")->Each<AlbumPhotosPopupScrollerItem>([](auto& item) {
        const Engine::SceneObject& padlock = *item.GetObject().FindDeep("Padlock");
        if (!padlock.IsActiveInScene()) return;
        EXPECT_TRUE(padlock.Need("PadlockImage")->IsActive());
        EXPECT_FALSE(padlock.Need("PadlockSwf")->IsActive());
    });
    for (const char* sound : {"raccoon_disappear_sound", "pick_loot_sound"})
        EXPECT_TRUE(Game::Sounds->StartTimes().contains(sound)) << sound;
}
