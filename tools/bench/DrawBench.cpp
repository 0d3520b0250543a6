#include "../../tests/engine/DrawnBoard.h"
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/DrawList.h"
#include "engine/Graphics.h"
#include "engine/Static.h"
#include "engine/Window.h"
#include <benchmark/benchmark.h>

namespace Engine {
/// Runs it as a game with graphics that nobody sees.
static void Run(Call<void()> play, Vec2 size = {1080, 1920}) {
    AppOptions options;
    options.driven = true;
    options.script = "/dev/null";
    options.size = size;
    App::Run(options, {.start = std::move(play)});
}

/// A full board and as many sprites more as make 500 that move.
static std::vector<SpriteRenderer*> Fill() {
    DrawnBoard board;
    std::vector<SpriteRenderer*> moving = board.Chips;
    static constexpr const char* names[] = {"chip_1_red", "bonus_sun", "btn_green", "icon_coin"};
    for (int i = int(moving.size()); i < 500; i++)
        moving.push_back(board.Put(names[i % 4], DrawnBoard::At(i % 9, i / 9 % 9), 100 + i % 3, .3f));
    return moving;
}

static void Move(const std::vector<SpriteRenderer*>& moving) {
    static float way = .1f;
    way = -way;
    for (SpriteRenderer* sprite : moving) {
        Transform& t = sprite->GetTransform();
        t.SetLocalPosition(Vec2(t.GetLocalPosition()) + Vec2(way, 0));
    }
}

/// To reach: 1 ms for the vertices of a frame, 25 draw calls, no allocation.
static void Vertices(benchmark::State& state) {
    Run([&state] {
        auto moving = Fill();
        for (int i = 0; i < 4; i++) Move(moving), DrawList::Collect(Camera::GetView(), 100);
        std::int64_t allocations = CountAllocations();
        for (auto _ : state) {
            Move(moving);
            DrawList::Collect(Camera::GetView(), 100);
        }
        // The loop itself asks for a little when it begins.
        if (CountAllocations() - allocations > state.iterations() / 10 + 50)
            state.SkipWithError("a frame allocated memory");
        Window::Shoot();
        state.counters["draw_calls"] = Graphics::CountDraws();
    });
}
BENCHMARK(Vertices)->Unit(benchmark::kMicrosecond);

/// A whole frame with the picture read back; most of it is the card, or what plays one.
static void Pictures(benchmark::State& state) {
    Run(
        [&state] {
            auto moving = Fill();
            Window::Shoot();
            for (auto _ : state) {
                Move(moving);
                Window::Shoot();
            }
        },
        {540, 960});
}
BENCHMARK(Pictures)->Unit(benchmark::kMillisecond);

/// To reach: 500 ms from nothing to the first picture.
static void FirstPicture(benchmark::State& state) {
    for (auto _ : state)
        Run([] {
            Fill();
            Window::Shoot();
        });
}
BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond)->Iterations(3);
}  // namespace Engine
