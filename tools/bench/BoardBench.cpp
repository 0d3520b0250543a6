/*
 * Measures match search, fall planning, hint search, reshuffling and whole frames on a 9 by 9
 * board. Each benchmark builds its own FullBoard, which plays until the board rests, and the
 * library times only the loop over state. Cascade keeps its board moving by digging at intervals
 * and works out its own counters from the CPU time of the thread.
 */
#include "core/Game.h"
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldMatches.h"
#include "match3/rules/FieldReShuffler.h"
#include <algorithm>
#include <benchmark/benchmark.h>
#include <ctime>

namespace Games {
namespace {

/// A full board of 9 × 9 cells under a row of emitters, at rest.
class FullBoard {
public:
    // Clock and seed are set before anything is created, so each board starts from the same state
    // of both.
    FullBoard() {
        Engine::Log::SetPrinted(Engine::LogLevel::Error);
        Engine::Time::Restart();
        Engine::Time::Drive(1767225600);
        Engine::Random::Seed(1);
        Game::Create();
        for (const char* atlas : {"atlases/board.json", "atlases/effects.json"}) Engine::Sprites::LoadAtlas(atlas);
        Field = std::make_unique<Games::Field>();
        Field->View->CreateSceneObject(Engine::SceneObject::Create("Board"));
        // Builds nine rows of nine cells and one emitter for each column, numbered from 0. The
        // first of each list goes without the leading comma.
        std::string rows, emitters;
        for (int i = 0; i < 9; i++) {
            rows += i ? R"(, "111111111")" : R"("111111111")";
            emitters += Engine::Format(R"({0}{"I": {1}, "Type": "Emitter"})", i ? ", " : "", i);
        }
        Field->Draw(
            *FieldJson::Load(R"({"Steps": 1000000, "Background": [)" + rows + R"(], "Emitters": {"Rules": [{"Id": 0,
            "Colors": [1, 2, 3, 4]}], "Items": [)" +
                    emitters + "]}}",
                "bench"));
        Field->Play();
        Settle();
    }
    ~FullBoard() {
        // Left to the member's own destructor, the field would go only after Game::Clear.
        Field.reset();
        Game::Clear();
    }
    void Frame() {
        Engine::App::Frame(1 / 60.f);
        YarTween::Update();
    }
    void Settle() {
        do Frame();
        while (!Field->HasRested());
    }
    /// Takes away chips of the lower half, so that most of the board falls.
    void Dig(int count) {
        // The count is of tries, not of chips: an empty or locked cell uses one up.
        for (int i = 0; i < count; i++) {
            Cell* cell = Field->Cells->Find(Engine::Random::Range(0, 9), Engine::Random::Range(4, 9));
            if (!cell->Chip || cell->Locked()) continue;
            cell->Chip->Kill();
            cell->Refresh();
        }
    }

    std::unique_ptr<Games::Field> Field;
};

}  // namespace

static void MatchSearch(benchmark::State& state) {
    FullBoard board;
    for (auto _ : state) board.Field->Matches->Fill();
}
BENCHMARK(MatchSearch)->Unit(benchmark::kMicrosecond);

/// Half of the chips are missing; each plan cancels the new chips of the one before.
static void FallPlan(benchmark::State& state) {
    FullBoard board;
    board.Dig(30);
    board.Field->Faller->RuntimeFalling = true;
    // The first plan is made outside the timing, so every timed one has an earlier plan to cancel.
    // No frame runs in between, so the holes stay.
    board.Field->Faller->Drop();
    for (auto _ : state) board.Field->Faller->Drop();
}
BENCHMARK(FallPlan)->Unit(benchmark::kMicrosecond);

static void HintSearch(benchmark::State& state) {
    FullBoard board;
    for (auto _ : state) {
        // Stop ends the hint so that the next pass has to start one again; its cost is part of the
        // result.
        board.Field->Hints->TryStartEnabledHint();
        board.Field->Hints->Stop();
    }
}
BENCHMARK(HintSearch)->Unit(benchmark::kMicrosecond);

static void ReshuffleSearch(benchmark::State& state) {
    FullBoard board;
    for (auto _ : state) board.Field->ReShuffler->TryFindScheme();
}
BENCHMARK(ReshuffleSearch)->Unit(benchmark::kMicrosecond);

/// Frames of a board that never comes to rest. To reach: 0.5 ms for the worst step, no allocation, 200 times real time.
static void Cascade(benchmark::State& state) {
    // Of this thread alone: whatever else the machine does, it isn't counted.
    auto worked = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
    };
    FullBoard board;
    auto play = [&board](int frame) {
        if (frame % 40 == 0) board.Dig(12);
        board.Frame();
    };
    // Plays 333 seconds of game time with 500 digs first, so that what is allocated once and then
    // reused isn't counted.
    for (int i = 0; i < 20000; i++) play(i);
    const std::int64_t allocations = Engine::CountAllocations();
    std::vector<float> steps;
    // Reserved ahead, as a growing list would spoil both the allocation count and the worst step.
    steps.reserve(10000000);
    int frame = 0;
    for (auto _ : state) {
        const double begin = worked();
        play(frame++);
        steps.push_back(float(worked() - begin));
    }
    std::ranges::sort(steps);
    // The library divides this by the iterations, which gives allocations per frame.
    state.counters["allocations"] =
        benchmark::Counter(double(Engine::CountAllocations() - allocations), benchmark::Counter::kAvgIterations);
    state.counters["worst_ms"] = steps.back();
    // Of 5000 sorted steps this is the one at index 4995: about one step in a thousand is slower.
    state.counters["p999_ms"] = steps[steps.size() * 999 / 1000];
    // Game seconds divided by the time taken: 12000 frames are 200 seconds, so playing them in one
    // second gives 200.
    state.counters["times_real"] = benchmark::Counter(double(frame) / 60, benchmark::Counter::kIsRate);
}
BENCHMARK(Cascade)->Unit(benchmark::kMicrosecond)->MinTime(2);

}  // namespace Games
