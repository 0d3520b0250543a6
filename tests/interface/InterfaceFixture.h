#pragma once
#include "core/GameTest.h"
#include "engine/Input.h"

/// A game with its canvases on a screen of 1080 × 1920, and a finger.
class InterfaceFixture : public GameTest {
protected:
    using enum Engine::TouchPhase;
    static constexpr Engine::Vec2 Middle{540, 960}, Away{540, 300};

    void SetUp() override {
        GameTest::SetUp();
        InitInterface();
        Games::Game::Interfaces->SafeArea.Update();
    }
    /// An object of the given template, in the middle of the screen.
    static Engine::SceneObject* Load(const char* json) {
        EXPECT_TRUE(Engine::Templates::Load("Mine", json));
        return Engine::Templates::Instantiate("Mine", Games::Game::Interfaces->Panels());
    }
};
