#include "core/Localization.h"
#include "core/WholeGame.h"
#include "engine/Driver.h"
#include "interface/PopupsManager.h"
#include "popups/AlbumPhotosPopup.h"
#include "popups/BuyItemPopup.h"
#include "popups/BuyLivesPopup.h"
#include "popups/LevelStartPopup.h"
#include "popups/OptionsPopup.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include <cctype>

using namespace Games;

/// Popups of the whole game, with all that ships, on a Russian phone.
class WholePopupsTests : public WholeGame {
protected:
    void SetUp() override {
        WholeGame::SetUp();
        main.Start();
        Game::Localization->Init(Language::Ru);
        for (int i = 0; i < 3000 && !main.Started(); i++) {
            Frame();
            if (i % 60 == 0) Click("PrivacyPolicyPopup/BtnOk");
        }
        ASSERT_TRUE(main.Started());
        Game::Levels->SetNumCompleted(19);
        Pass(3);
        ASSERT_TRUE(Game::VideoAdvertise->CanShowRewardedAd());
    }
    /// What a template holds until the popup has written it is English, or missing.
    static std::string FindUnwritten(Engine::SceneObject& view) {
        std::string found;
        view.Each<Engine::Text>([&found](const Engine::Text& text) {
            const std::string& name = text.GetObject().GetName();
            if (!text.GetObject().IsActiveInScene() || name == "UidTextField") return;
            bool latin = text.GetText().empty(), russian = false, tag = false;
            for (const char letter : text.GetText()) {
                if (letter == '<' || letter == '>') tag = letter == '<';
                latin |= !tag && std::isalpha(static_cast<unsigned char>(letter));
                russian |= letter < 0;
            }
            if (latin && !russian) found += Engine::Format("{0}: {1}\n", name, text.GetText());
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
    } popups[] = {{"AboutGamePopup"}, {"AppRatingPopup"}, {"OtherGamesPopup"}, {"LevelWinPopup"}, {"LevelLosePopup"},
        {"LevelLoseNoSwapPopup"}, {"LevelReplayPopup"}, {"LevelExitPopup"}, {"LoadErrorPopup"}, {"ChooseSavingPopup"},
        {"DownloadContentPopup"}, {"RewardPopup"}, {"RewardPopupV2"},
        {"LevelStartPopup", &LevelStartPopupController::OpenCurrentLevel}, {"OptionsPopup", &OptionsPopupController::Open},
        {"BuyLivesPopup", [] { Game::Lives->SetCount(2), BuyLivesPopup::Open(); }},
        {"AlbumPhotosPopup", [] { AlbumPhotosPopupController::Instance().Open({}); }},
        {"BuyBoosterPopup", [] { BuyBoosterPopup::Open(BoosterId::Shovel); }},
        {"BuyPrestartBoosterPopup", [] { BuyPrestartBoosterPopup::Open(PrestartBoosterId::Sun, {}); }}};
    for (const auto& [name, open] : popups) {
        SCOPED_TRACE(name);
        if (open) open();
        else
            Engine::Driver::Do(R"({"do":"popup","name":")" + name +
                R"(","coins":50,"reward":{"Items":[{"Type":"Coins","Count":50}]}})");
        Pass(1);
        ASSERT_EQ(Game::Popups->LastOpenedName(), name);
        Engine::SceneObject& view = *Engine::Scene::Find(name);
        EXPECT_EQ(FindUnwritten(view), "");
        std::printf("%s %f\n", name.c_str(), view.Find("PopupBg") ? RoomBelowButtons(view) : -1);
    }
}
