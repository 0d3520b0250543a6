#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Driver.h"
#include "engine/Log.h"
#include "game/Main.h"
#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>

namespace Games {
/// Milliseconds of work of this thread, so that other programs on the machine don't count.
static double Worked() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

/// Plays the game as a script would, but for what `play` does once it has started.
static void Run(const char* level, Engine::Call<void()> play) {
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
    Engine::App::Run(options,
        {.start = start,
            .update = {&main, &Main::Update},
            .stop = {&main, &Main::Stop},
            .pause = {&main, &Main::Pause}});
    Engine::Log::SetPrinted(Engine::LogLevel::Info);
}

/// Frames after swaps on a full 9 x 9 board. To reach: 0.5 ms for the slowest, no allocation, 200 times real time.
static void Cascades(benchmark::State& state) {
    Run("tools/bench/endless.json", [&state] {
        Engine::Driver::Do(R"({"do":"until","is":"stable"})");
        std::vector<double> times;
        times.reserve(std::size_t(state.max_iterations));
        std::int64_t allocations = 0;
        int frames = 0, swaps = 0;
        auto swap = [&] {
            Engine::Json moves = Engine::Driver::Do(R"({"do":"state","of":"moves"})");
            // Bonuses keep a board without swaps from being shuffled.
            if (!moves.Size()) {
                Engine::Driver::Do(R"({"do":"hit","cells":[[1,9],[2,9],[3,9],[4,9],[5,9],[6,9],[7,9],[8,9],[9,9]]})");
                return;
            }
            const Engine::Json& move = moves[swaps++ % int(moves.Size())];
            auto cell = [](const Engine::Json& place) { return Engine::Json::Object().Set("cell", place); };
            Engine::Driver::Do(
                Engine::Json::Object().Set("do", "drag").Set("from", cell(move[0])).Set("to", cell(move[1])).Dump());
        };
        for (int i = 0; i < 1000; i++)
            swap(), Engine::Driver::Do(R"({"do":"until","is":"stable"})");  // fills the pools
        for (auto _ : state) {
            if (frames++ % 50 == 0) {
                state.PauseTiming();
                swap();
                state.ResumeTiming();
            }
            std::int64_t before = Engine::CountAllocations();
            double start = Worked();
            Engine::App::Frame(1 / 60.f);
            times.push_back(Worked() - start);
            allocations += Engine::CountAllocations() - before;
        }
        std::ranges::sort(times);
        state.counters["slowest_ms"] = times.back();
        state.counters["1_of_1000_ms"] = times[times.size() * 999 / 1000];
        state.counters["allocations"] = double(allocations) / frames;
        double mean = 0;
        for (double time : times) mean += time / double(times.size());
        state.counters["times_real"] = 1e3 / 60 / mean;
    });
}
BENCHMARK(Cascades)->Unit(benchmark::kMicrosecond)->Iterations(50 * 10000);

/// From nothing to a board that takes touches. To reach: a second, of which the panels' slide is game time.
static void LevelStart(benchmark::State& state) {
    for (auto _ : state) Run("10", [] { Engine::Driver::Do(R"({"do":"until","is":"stable"})"); });
}
BENCHMARK(LevelStart)->Unit(benchmark::kMillisecond)->Iterations(5);
}  // namespace Games
