/*
 * Puts a test into a level that is already being played and gives it short words for what a player
 * does and sees. Actions such as Win, Lose or GoHome change the game's state directly, then wait
 * with Until for the popup or place that must follow, so the test goes on from a settled state.
 * Much of this works on the shared Game managers, while the level itself comes from the base
 * fixture.
 */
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

    // Coins and level data are set before Goto, so the level is entered with them. The wait ends
    // once the field can be played.
    void SetUp() override {
        LevelFixture::SetUp();
        Game::Coins->SetCount(1000);
        level->Data.Reset(3);
        Game::Locations->Goto(LocationId::M3);
        Until([this] { return IsPlaying(); });
    }
    // Holds for a popup that is open alone and with the mouse free, so one still locking the input
    // does not count yet.
    static bool IsOpen(const char* name) {
        return Game::Popups->CountOpened() == 1 && Game::Popups->LastOpenedName() == name && !Game::Mouse->Locked();
    }
    static bool IsHome() { return Game::Locations->CurrentId() == LocationId::Homescreen && !Game::Mouse->Locked(); }
    // A wrong path throws with its name, so the test fails with a message that tells what was
    // looked for.
    static Games::YarButton& Button(const std::string& path) {
        Engine::SceneObject* button = Engine::Scene::Find(path);
        if (!button) throw std::runtime_error("there is no " + path);
        return *button->Get<Games::YarButton>();
    }
    static void Press(const std::string& path) { Button(path).Click(); }
    static std::string Read(const char* where, const char* text) {
        return std::string(Engine::Scene::Find(where)->FindDeep(text)->Get<Engine::Text>()->GetText());
    }
    // False both for an object that is missing and for one that is hidden, itself or through a
    // parent.
    static bool IsSeen(const char* name) {
        const Engine::SceneObject* object = Engine::Scene::Find(name);
        return object && object->IsActiveInScene();
    }
    static Engine::Vec3 PlaceOf(const std::string& path) {
        const Engine::SceneObject* object = Engine::Scene::Find(path);
        if (!object) throw std::runtime_error("there is no " + path);
        return object->GetTransform().GetPosition();
    }
    // Goes through a point on the screen, which the camera works out from the object's place,
    // unlike Press, which calls Click on the button directly.
    void Tap(const std::string& path) { TapAt(Engine::Camera::WorldToScreen(PlaceOf(path).XY())); }
    // Photo 1 has no condition, the others ask for 3, 6, 10 and 15 completed levels. The one
    // reward, 100 coins, spans photos 1 to 5.
    static void AddPhotos() {
        Game::Albums->ReadSettings(R"({"Photos": [
            {"Id": 1, "Image": "album_photo_1", "Caption": "AlbumPhoto_1"},
            {"Id": 2, "Image": "album_photo_2", "Caption": "AlbumPhoto_2"},
            {"Id": 3, "Image": "album_photo_3", "Caption": "AlbumPhoto_3"},
            {"Id": 4, "Image": "album_photo_4", "Caption": "AlbumPhoto_4"},
            {"Id": 5, "Image": "album_photo_5", "Caption": "AlbumPhoto_5"}],
            "Albums": [{"Id": 1, "Photos": [
                {"PhotoId": 1},
                {"PhotoId": 2, "Access": {"Type": "LevelsCompleted", "Min": "3"}},
                {"PhotoId": 3, "Access": {"Type": "LevelsCompleted", "Min": "6"}},
                {"PhotoId": 4, "Access": {"Type": "LevelsCompleted", "Min": "10"}},
                {"PhotoId": 5, "Access": {"Type": "LevelsCompleted", "Min": "15"}}],
                "Rewards": [{"PhotoId": {"Min": 1, "Max": 5}, "Reward": {"Items": [{"Type": "Coins", "Count": 100}]}}]}]})");
        Game::Albums->ChooseSettings();
    }
    // The four videos of the win popup multiply coins by 2 to 5, one more than their Id. The other
    // two give 3 steps and 3 spinners, each with a condition on its own placement.
    void AddVideos() {
        Game::VideoAdvertise->ReadSettings(R"({"List": [
            {"Id": 1, "Placement": "LevelWinPopup", "Reward": {"Items": [{"Type": "Match3CoinsMult", "Count": 2}]}},
            {"Id": 2, "Placement": "LevelWinPopup", "Reward": {"Items": [{"Type": "Match3CoinsMult", "Count": 3}]}},
            {"Id": 3, "Placement": "LevelWinPopup", "Reward": {"Items": [{"Type": "Match3CoinsMult", "Count": 4}]}},
            {"Id": 4, "Placement": "LevelWinPopup", "Reward": {"Items": [{"Type": "Match3CoinsMult", "Count": 5}]}},
            {"Id": 5, "Placement": "LevelLosePopup", "Reward": {"Items": [{"Type": "Match3Steps", "Count": 3}]},
                "Access": {"Type": "VideoAdvertiseLevelUse", "Id": "LevelLosePopup", "Max": "0"}},
            {"Id": 6, "Placement": "Match3Hand", "Reward": {"Items": [{"Type": "Match3Spinners", "Count": 3}]},
                "Access": {"Type": "VideoAdvertiseLevelUse", "Id": "Match3Hand", "Max": "2"}}]})");
        Game::VideoAdvertise->Init();
        Pass(.3f);
    }
    /// An event that collects strawberries. Unless told otherwise, it gives 50 coins for the first ten.
    static void StartHarvest(const std::string& trigger = "StartGame",
        const std::string& rewards = R"({"Id": 1, "Amount": 10, "Reward": {"Items": [{"Type": "Coins", "Count": 50}]}},
            {"Id": 2, "Amount": 10})") {
        Games::YarEventsManager& events = *Game::YarEvents;
        // The rewards are pasted between the brackets of a list, so they must be objects parted by
        // commas, without brackets of their own. The trigger is pasted between quotes and must be
        // a bare word.
        events.Settings.ReadEventSettings(R"({"List": [{"EventType": "PickingRubies", "EventId": 1,
            "Match3": {"ItemType": "SimpleChip", "ItemColor": 1}, "Rewards": [)" +
            rewards + "]}]}");
        events.Settings.SetLoaded();
        events.Starters.Read(R"({"List": [{"Event": "PickingRubies.1", "Triggers": [")" + trigger +
            R"("], "EndTime": {"Type": "FromStartTime", "Duration": 1000}}]})");
        events.Starters.StartByStartGame();
    }
    // Hits the first chip of that color and waits until the field can be played again. If there is
    // none, the assertion leaves this method but not the test that called it.
    void BlastChip(int color) {
        const auto chips = level->Field->Items->Find(Games::ItemType::SimpleChip);
        const auto chip = std::ranges::find(chips, color, &Games::Item::Color);
        ASSERT_NE(chip, chips.end());
        (*chip)->Cell->HitByBonus(Games::Hitting::Create(Games::HittingType::ByBonus));
        Until([this] { return IsPlaying(); });
    }
    // Counts the tasks down without a move on the field. A completed one is left alone.
    void MeetGoals() {
        for (Games::Task* task : level->Field->Tasks->List)
            while (!task->Completed) task->DecCount();
    }
    void GoHome() {
        Game::Locations->Goto(LocationId::Homescreen);
        Until(IsHome);
    }
    // Restarts the level in place, without Goto and so without a switch of locations.
    void BeginAnew() {
        level->Stop();
        level->Start();
        Until([this] { return IsPlaying(); });
    }
    // No move is made here, so the field is marked unstable to have it notice that the steps have
    // run out.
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
