#pragma once
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "engine/Files.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "engine/Time.h"
#include "game/Main.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <source_location>

/// A fresh game whose time passes only when the test says so. What it writes lies in a new folder.
class GameTest : public testing::Test {
protected:
    static constexpr std::int64_t utc = 1767225600;
    Games::Main main;
    std::vector<std::string> errors;

    void SetUp() override {
        Engine::Files::SetFolders(Engine::Files::ShippedFolder(), {});
        Engine::Time::Restart();
        Engine::Time::Drive(utc);
        Engine::Log::Listen([this](Engine::LogLevel level, const std::string& line) {
            if (level <= Engine::LogLevel::Exception) errors.push_back(line);
        });
        Games::Game::Create();
    }
    void TearDown() override {
        Games::Game::Clear();
        Engine::Log::Listen({});
        Engine::Time::Restart();
    }
    /// All pictures, for tests that look at them.
    static void LoadPictures() {
        for (const std::string& atlas : Engine::Files::ListShipped("atlases", ".json"))
            Engine::Sprites::LoadAtlas(atlas);
    }
    /// All texts, in Russian.
    static void ReadTexts() {
        for (const std::string& path : Engine::Files::ListShipped("texts", "_texts.json"))
            Games::Game::Texts->Read(Engine::Files::ReadShipped(path).value());
    }
    /// What the main class makes before the first load. Gives the entry object.
    static Engine::SceneObject* InitInterface() {
        Engine::Screen::SetSize({1080, 1920});
        Engine::SceneObject* entry = Engine::Templates::Instantiate("Start");
        Games::Game::Layers->Init();
        Games::Game::Interfaces->Init();
        Games::Game::Mouse->Init();
        return entry;
    }
    void Pass(float seconds) {
        for (int i = std::max(1, int(std::lround(seconds * 60))); i > 0; i--) Frame();
    }
    /// A failure names the line that waits.
    template <class F>
    void Until(F&& isSo, float seconds = 60, std::source_location from = std::source_location::current()) {
        for (int frames = int(seconds * 60); !isSo(); frames--) {
            if (frames <= 0) {
                GTEST_FAIL_AT(from.file_name(), int(from.line())) << "it never comes";
                return;
            }
            Frame();
        }
    }
    /// One step of a finger, and the frame that shows it.
    void Touch(Engine::TouchPhase phase, Engine::Vec2 pixels, int finger = 0) {
        Engine::Input::Push({finger, phase, pixels});
        Frame();
    }
    void TapAt(Engine::Vec2 pixels) {
        for (auto phase : {Engine::TouchPhase::Began, Engine::TouchPhase::Ended}) Touch(phase, pixels);
    }
    /// A finger touches the middle of it for a moment.
    void TapOn(const Engine::SceneObject& object) {
        TapAt(Engine::Camera::WorldToScreen(object.GetTransform().GetPosition().XY()));
    }
    /// When that sound last began, since they were switched on; else -1.
    static float HeardAt(std::string_view sound) {
        const auto& times = Games::Game::Sounds->StartTimes();
        const auto found = times.find(sound);
        return found == times.end() ? -1 : found->second;
    }
    static bool Heard(std::string_view sound) { return HeardAt(sound) >= 0; }
    void Frame() {
        Engine::App::Frame(1 / 60.f);
        main.Update();
    }
};
