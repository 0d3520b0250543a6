/*
 * Measures what the interface costs: a frame's vertices while a counter changes, a popup made from
 * its template, the search for the target under a point, and letters drawn for the first time.
 * Each body runs as the start callback of a driven app, so its timed loop is over before that
 * callback returns.
 */
#include "core/Game.h"
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/DrawList.h"
#include "engine/Input.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "engine/Window.h"
#include <benchmark/benchmark.h>

namespace Engine {
// Call it inside Run, whose stop callback clears the Game created here.
static SceneObject* Start() {
    Games::Game::Create();
    for (const char* atlas : {"atlases/interface.json", "atlases/board.json"}) Sprites::LoadAtlas(atlas);
    SceneObject* canvas = SceneObject::Create("Canvas", nullptr, SceneObject::Kind::Rect);
    canvas->Add<Canvas>();
    return canvas;
}
static void Run(Call<void()> play) {
    AppOptions options;
    options.driven = true;
    options.script = "/dev/null";
    App::Run(options, {.start = std::move(play), .stop = &Games::Game::Clear});
}

/// The level's panels while the moves count: a part of the 1 ms that a frame's vertices may take, without allocations.
static void LevelPanels(benchmark::State& state) {
    Run([&state] {
        SceneObject* canvas = Start();
        SceneObject* tasks = Templates::Instantiate("GlintmereM3TasksPanel", canvas);
        Templates::Instantiate("GlintmereM3BoostersPanel", canvas);
        Templates::Instantiate("GlintmereM3OptionsPanel", canvas);
        auto* moves = tasks->Find("Container/Moves/Counter")->Get<Text>();
        int number = 0;
        // The text alternates between two values, so no frame finds the counter unchanged.
        auto frame = [&] {
            moves->SetText(number++ % 2 ? "18" : "17");
            DrawList::Collect(Camera::GetView(), 100);
        };
        // Both texts are drawn five times before the count begins, which keeps first-time work out
        // of it.
        for (int i = 0; i < 10; i++) frame();
        std::int64_t allocations = CountAllocations();
        for (auto _ : state) frame();
        // Leaves room for the few allocations the loop makes when it begins. One in each frame
        // fails from 56 iterations on: 56 is more than 5 + 50.
        if (CountAllocations() - allocations > state.iterations() / 10 + 50)
            state.SkipWithError("a frame allocated memory");
    });
}
BENCHMARK(LevelPanels)->Unit(benchmark::kMicrosecond);

/// A popup's view from its template; it must not cost a frame.
static void OpenPopup(benchmark::State& state) {
    Run([&state] {
        SceneObject* canvas = Start();
        // Looked up once ahead, so that any first-time work of the lookup isn't timed.
        Templates::Find("LevelStartPopup");
        for (auto _ : state) {
            Templates::Instantiate("LevelStartPopup", canvas)->Destroy();
            // Destroying and sweeping are timed together with the instantiation.
            Scene::Sweep();
        }
    });
}
BENCHMARK(OpenPopup)->Unit(benchmark::kMicrosecond);

/// What lies under a finger.
static void Hit(benchmark::State& state) {
    Run([&state] {
        SceneObject* canvas = Start();
        Templates::Instantiate("GlintmereM3TasksPanel", canvas);
        Templates::Instantiate("LevelStartPopup", canvas);
        for (auto _ : state) benchmark::DoNotOptimize(PointerTarget::At({540, 300}));
    });
}
BENCHMARK(Hit)->Unit(benchmark::kMicrosecond);

/// The whole alphabet drawn for the first time: 66 glyphs.
static void FirstLetters(benchmark::State& state) {
    // Each pass starts an app of its own, so that the letters are new to it.
    for (auto _ : state)
        Run([&state] {
            auto* text = SceneObject::Create("Text", Start(), SceneObject::Kind::Rect)->Add<Text>();
            text->SetText("абвгдеёжзийклмнопрстуфхцчшщъыьэюя0123456789ABCDEFGHIJKLMNOPQRSTUVW");
            // Only collecting is timed. The start of the app would hide it, hence the manual time.
            auto start = std::chrono::steady_clock::now();
            DrawList::Collect(Camera::GetView(), 100);
            state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        });
}
BENCHMARK(FirstLetters)->Unit(benchmark::kMillisecond)->Iterations(3)->UseManualTime();
}  // namespace Engine
