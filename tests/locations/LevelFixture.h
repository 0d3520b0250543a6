/*
 * Brings a game up to the moment before its first level. SetUp lays out the screen, reads settings
 * and starts clock and lives, then takes the M3 location from the locations manager without going
 * there, which is left to the tests. IsPlaying then tells when the board can be played.
 */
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
#include "wealth/Balance.h"
#include "wealth/RewardsManager.h"

/// A game that stands right before its first level: screen, levels, five lives.
class LevelFixture : public GameTest {
protected:
    Games::GlintmereM3Location* level = nullptr;

    void SetUp() override {
        using Games::Game;
        GameTest::SetUp();
        Engine::SceneObject* entry = InitInterface();
        Game::Locations->Init(entry);
        Game::Rewards->Read(Engine::Files::ReadShipped("settings/rewards_settings.json").value());
        Balance::ReadLevels();
        Balance::ReadLives();
        Game::ServerTime->Start();
        Game::Lives->SetCount(5);
        Game::Lives->StartUpdating(Game::ServerTime);
        Game::KeysManager->UnLock(Engine::Key::Back);
        // The cast isn't checked, so the manager has to give a GlintmereM3Location for this id.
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
        // Field is asked first because it can be null before a board is up.
        return level->Field && level->Field->UserPlaying() && level->Field->HasRested() &&
            !Games::Game::Mouse->Locked();
    }
};
