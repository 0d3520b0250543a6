#pragma once
#include "core/GameTest.h"
#include "core/ServerTime.h"
#include "events/YarEventsManager.h"

/// A game in which events run.
class EventsFixture : public GameTest {
protected:
    Games::YarEventsManager* events = nullptr;

    void SetUp() override {
        GameTest::SetUp();
        Games::Game::ServerTime->Start();
        events = Games::Game::YarEvents;
    }
    /// What the settings files say of events: a list of their records.
    void ReadSettings(std::string_view list) {
        events->Settings.ReadEventSettings(R"({"List":[)" + std::string(list) + "]}");
        events->Settings.SetLoaded();
    }
    /// An event that starts with the game, and again each time after it has ended.
    void ReadStarter(std::string_view event, int seconds) {
        events->Starters.Read(Engine::Format(
            R"({"List":[{"Event":"{0}","Triggers":["StartGame"],"EndTime":{"Type":"FromStartTime","Duration":{1}}}]})",
            event, seconds));
    }
    /// The game ends and goes on where it was.
    void Restart() {
        const Engine::Json save = Engine::Json::Object().Set("yar_events", events->States.GetStates());
        events->Clear();
        events->States.ReadStates(save);
    }
    static std::int64_t Now() { return Games::Game::ServerTime->Now(); }
};
