#pragma once
#include "core/SoundsManager.h"
#include "engine/Camera.h"
#include "events/YarEventsManager.h"
#include "interface/PopupsManager.h"
#include "locations/LevelFixture.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/CoinsManager.h"

/// Levels with their panels, popups and books.
class LevelTest : public LevelFixture {
protected:
    using Game = Games::Game;
    using LocationId = Games::LocationId;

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
    static Games::YarButton& Button(const std::string& path) {
        Engine::SceneObject* button = Engine::Scene::Find(path);
        if (!button) throw std::runtime_error("there is no " + path);
        return *button->Get<Games::YarButton>();
    }
    static void Press(const std::string& path) { Button(path).Click(); }
    static std::string Read(const char* where, const char* text) {
        return std::string(Engine::Scene::Find(where)->FindDeep(text)->Get<Engine::Text>()->GetText());
    }
    static bool IsSeen(const char* name) {
        const Engine::SceneObject* object = Engine::Scene::Find(name);
        return object && object->IsActiveInScene();
    }
    static Engine::Vec3 PlaceOf(const std::string& path) {
        const Engine::SceneObject* object = Engine::Scene::Find(path);
        if (!object) throw std::runtime_error("there is no " + path);
        return object->GetTransform().GetPosition();
    }
    void Tap(const std::string& path) { TapAt(Engine::Camera::WorldToScreen(PlaceOf(path).XY())); }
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
    /// An event that collects strawberries. Unless told otherwise, it gives 50 coins for the first ten.
    static void StartHarvest(const std::string& trigger = "StartGame",
        const std::string& rewards = R"({"Id": 1, "Amount": 10, "Reward": {"Items": [{"Type": "Coins", "Count": 50}]}},
            {"Id": 2, "Amount": 10})") {
        Games::YarEventsManager& events = *Game::YarEvents;
        events.Settings.ReadEventSettings(R"({"List": [{"EventType": "PickingRubies", "EventId": 1,
            "Match3": {"ItemType": "SimpleChip", "ItemColor": 1}, "Rewards": [)" +
            rewards + "]}]}");
        events.Settings.SetLoaded();
        events.Starters.Read(R"({"List": [{"Event": "PickingRubies.1", "Triggers": [")" + trigger +
            R"("], "EndTime": {"Type": "FromStartTime", "Duration": 1000}}]})");
        events.Starters.StartByStartGame();
    }
    void BlastChip(int color) {
        const auto chips = level->Field->Items->Find(Games::ItemType::SimpleChip);
        const auto chip = std::ranges::find(chips, color, &Games::Item::Color);
        ASSERT_NE(chip, chips.end());
        (*chip)->Cell->HitByBonus(Games::Hitting::Create(Games::HittingType::ByBonus));
        Until([this] { return IsPlaying(); });
    }
    void MeetGoals() {
        for (Games::Task* task : level->Field->Tasks->List)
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
