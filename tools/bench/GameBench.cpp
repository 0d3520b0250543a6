#include <benchmark/benchmark.h>
#include <algorithm>
#include <chrono>
#include "core/Main.h"
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Driver.h"
#include "engine/Log.h"

namespace Games {
namespace {

using Clock = std::chrono::steady_clock;

/// Plays the game as a script would, but for what `play` does once it has started.
void Run(const char* level, Engine::Call<void()> play) {
    Engine::AppOptions options;
    options.driven = options.headless = true;
    options.script = "/dev/null";
    options.level = level;
    Main main;
    auto start = [&main, &play] {
        main.Start();
        play();
    };
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Engine::App::Run(options, {.start = start,
                                  .update = {&main, &Main::Update},
                                  .stop = {&main, &Main::Stop},
                                  .pause = {&main, &Main::Pause}});
    Engine::Log::SetPrinted(Engine::LogLevel::Info);
}

/// Frames after swaps on a full 9 x 9 board. To reach: 0.5 ms for the slowest, no allocation, 200 times real time.
void Cascades(benchmark::State& state) {
    Run("10", [&state] {
        Engine::Driver::Do(R"({"do":"until","is":"stable"})");
        std::vector<double> times;
        std::int64_t allocations = 0;
        int frames = 0, swaps = 0;
        auto swap = [&] {
            Engine::Json moves = Engine::Driver::Do(R"({"do":"state","of":"moves"})");
            if (!moves.Size()) return false;
            const Engine::Json& move = moves[swaps++ % static_cast<int>(moves.Size())];
            auto cell = [](const Engine::Json& place) { return Engine::Json::Object().Set("cell", place); };
            Engine::Driver::Do(
                Engine::Json::Object().Set("do", "drag").Set("from", cell(move[0])).Set("to", cell(move[1])).Dump());
            return true;
        };
        for (int i = 0; i < 6; i++) swap(), Engine::Driver::Do(R"({"do":"until","is":"stable"})");  // fills the pools
        for (auto _ : state) {
            if (frames++ % 200 == 0) {
                state.PauseTiming();
                swap();
                state.ResumeTiming();
            }
            std::int64_t before = Engine::CountAllocations();
            auto start = Clock::now();
            Engine::App::Frame(1 / 60.f);
            times.push_back(std::chrono::duration<double, std::micro>(Clock::now() - start).count());
            allocations += Engine::CountAllocations() - before;
        }
        std::sort(times.begin(), times.end());
        state.counters["slowest_us"] = times.back();
        state.counters["1_of_1000_us"] = times[times.size() * 999 / 1000];
        Engine::Json board = Engine::Driver::Do(R"({"do":"state","of":"board"})");
        state.counters["moves_left"] = board["moves"].Int();
        state.SetLabel(board["status"].Text());
        state.counters["allocations"] = static_cast<double>(allocations) / frames;
        double mean = 0;
        for (double time : times) mean += time / static_cast<double>(times.size());
        state.counters["times_real"] = 1e6 / 60 / mean;
    });
}
BENCHMARK(Cascades)->Unit(benchmark::kMicrosecond)->Iterations(200 * 20);

/// From nothing to a board that takes touches. To reach: a second, of which the panels' slide is game time.
void LevelStart(benchmark::State& state) {
    for (auto _ : state) Run("10", [] { Engine::Driver::Do(R"({"do":"until","is":"stable"})"); });
}
BENCHMARK(LevelStart)->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace Games
