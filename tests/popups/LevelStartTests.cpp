#include "engine/Assets.h"
#include "interface/PopupsManager.h"
#include "locations/LevelFixture.h"
#include "match3/board/FieldItems.h"
#include "popups/LevelStartPopup.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/PrestartBoostersManager.h"

using namespace Games;

/// The popup before a level, and what the player takes along.
class LevelStartTests : public LevelFixture {
protected:
    void SetUp() override {
        for (const std::string& atlas : Engine::Files::ListShipped("atlases", ".json"))
            Engine::Sprites::LoadAtlas(atlas);
        LevelFixture::SetUp();
        Game::PrestartBoosters->ReadSettings(
            Engine::Files::ReadShipped("settings/prestart_boosters_settings.json").value());
        Game::Levels->SetNumCompleted(11);
    }
    static BtnPrestartBooster& Button(PrestartBoosterId id) {
        for (auto& button :
            Engine::Scene::Find("LevelStartPopup")->Get<LevelStartPopupComponents>()->BtnPrestartBoosters)
            if (button->Id() == id) return *button;
        throw std::runtime_error("there is no such button");
    }
    /// It pays a pumpkin.
    void OpenWithAVideo() {
        Game::VideoAdvertise->ReadSettings(R"({"List": [{"Id": 1, "Placement": "LevelStartPopup",
            "Reward": {"Items": [{"Type": "PrestartBooster", "Id": "Bomb", "Count": 1}]}}]})");
        Game::VideoAdvertise->Init();
        Game::VideoAdvertise->AdLayer.SetEnding(LocalAdLayer::Ending::Watched);
        LevelStartPopupController::OpenCurrentLevel();
        Until([] { return Game::Popups->CountOpened() == 1 && !Game::Mouse->Locked(); });
    }
    int CountOf(ItemType type) const { return int(level->Field->Items->Find(type).size()); }
};

TEST_F(LevelStartTests, ChosenBoostersComeAlongAndAreSpent) {
    auto& stock = *Game::PrestartBoosters;
    stock.SetCount(PrestartBoosterId::Light, 3);
    stock.SetCount(PrestartBoosterId::Bomb, 2);
    stock.AddInfin(PrestartBoosterId::Sun, 600);
    LevelStartPopupController::OpenCurrentLevel();
    Until([] { return Game::Popups->CountOpened() == 1 && !Game::Mouse->Locked(); });

    const auto* goal = Engine::Scene::Find("LevelStartPopup")->GetBelow<LevelTaskView>();
    EXPECT_EQ(goal->GetObject().Need<Engine::Image>("Icon")->GetSprite()->name, "level_task_icon_box_x4");
    EXPECT_TRUE(Button(PrestartBoosterId::Sun).Selected()) << "what is free for a time comes by itself";
    for (int i = 0; i < 3; i++) Button(PrestartBoosterId::Bomb).Click();
    for (int i = 0; i < 2; i++) Button(PrestartBoosterId::Light).Click();
    LevelStartPopupController::OnBtnOkClick();
    Until([this] { return IsPlaying(); });

    EXPECT_EQ(level->Data.LevelNumber, 12);
    EXPECT_EQ(CountOf(ItemType::Bomb), 1);
    EXPECT_EQ(CountOf(ItemType::Sun), 1);
    EXPECT_EQ(stock.GetCount(PrestartBoosterId::Bomb), 1);
    EXPECT_EQ(stock.GetCount(PrestartBoosterId::Light), 3) << "it was chosen and left";
    EXPECT_EQ(stock.GetCount(PrestartBoosterId::Sun), 0);
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelStartTests, AVideosBoosterComesBesideTheChosenOne) {
    Game::PrestartBoosters->SetCount(PrestartBoosterId::Bomb, 2);
    OpenWithAVideo();
    Button(PrestartBoosterId::Bomb).Click();
    Engine::Scene::Find("LevelStartPopup")->Get<LevelStartPopupComponents>()->BtnAds->Click();
    Until([this] { return IsPlaying(); });
    EXPECT_EQ(CountOf(ItemType::Bomb), 2);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Bomb), 1);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(LevelStartTests, WithoutVideosTheBoosterWaitsToBeChosen) {
    OpenWithAVideo();
    Game::VideoAdvertise->SetStatus(VideoAdvertiseStatus::Purchased);  // in the shop, meanwhile
    Engine::Scene::Find("LevelStartPopup")->Get<LevelStartPopupComponents>()->BtnAds->Click();
    Pass(2);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Bomb), 1);
}
