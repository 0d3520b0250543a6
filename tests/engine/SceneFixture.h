#pragma once
#include "engine/App.h"
#include "engine/Canvas.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include <cmath>
#include <gtest/gtest.h>

/// An empty scene on a screen of 1080 × 1920 pixels. Nothing of it is left to the next test.
class SceneFixture : public testing::Test {
protected:
    void TearDown() override {
        Engine::Log::Listen({});
        Engine::Scene::Clear();
        Engine::StaticBase::ClearAll();
    }
    static Engine::SceneObject* MakeCanvas(Engine::SceneObject* parent = nullptr) {
        auto* canvas = Engine::SceneObject::Create("Canvas", parent, Engine::SceneObject::Kind::Rect);
        canvas->Add<Engine::Canvas>();
        return canvas;
    }
    static void Pass(float seconds) {
        for (int i = int(std::lround(seconds * 60)); i > 0; i--) Engine::App::Frame(1 / 60.f);
    }
    /// One step of a finger, and the frame that shows it.
    static void Touch(Engine::TouchPhase phase, Engine::Vec2 pixels, int finger = 0) {
        Engine::Input::Push({finger, phase, pixels});
        Engine::App::Frame(1 / 60.f);
    }
};
