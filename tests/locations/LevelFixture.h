#pragma once
#include "core/GameTest.h"
#include "core/KeysManager.h"
#include "core/Mouse.h"
#include "core/ServerTime.h"
#include "engine/Camera.h"
#include "engine/Files.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/RewardsManager.h"

/// A game that stands right before its first level: screen, settings, five lives.
class LevelFixture : public GameTest {
protected:
    Games::GlintmereM3Location* level = nullptr;

    void SetUp() override {
        using Games::Game;
        GameTest::SetUp();
        Engine::SceneObject* entry = InitInterface();
        Game::Locations->Init(entry);
        auto read = [](const char* file) {
            return Engine::Files::ReadShipped(std::string("settings/") + file + ".json").value();
        };
        Game::Rewards->Read(read("rewards_settings"));
        Game::Levels->ReadSettings(read("levels_settings"));
        Game::Levels->ChooseSettings();
        Game::Lives->ReadSettings(read("lives_settings"));
        Game::ServerTime->Start();
        Game::Lives->SetCount(5);
        Game::Lives->StartUpdating(Game::ServerTime);
        Game::KeysManager->UnLock(Engine::Key::Back);
        level = static_cast<Games::GlintmereM3Location*>(Game::Locations->FindOrCreate(Games::LocationId::M3));
    }
    /// A tester has more buttons.
    static void SetCheats(bool on) { const_cast<Engine::AppOptions&>(Engine::App::Options()).cheats = on; }
    /// Loses the level without playing on. What opens offers another try.
    void GiveUp() {
        level->OnLevelLoseOrExit(true);
        level->OnLevelGivenUp();
        Pass(2);
    }
    bool IsPlaying() const {
        return level->Field && level->Field->UserPlaying() && level->Field->HasRested() &&
            !Games::Game::Mouse->Locked();
    }
};
