/*
 * Measures a step of the tweens with 100 to 10000 objects that wander between random points. A
 * timer as long as the move makes each mover choose its next point, so the load goes on for as
 * long as the loop runs.
 */
#include "engine/Allocations.h"
#include "engine/Random.h"
#include "engine/Static.h"
#include "foundation/tweens/YarTween.h"
#include <benchmark/benchmark.h>
#include <memory>
#include <vector>

namespace Games {
constexpr float Frame = 1 / 60.f;

namespace {

/// An object that goes from point to point for ever.
class RandomMover {
public:
    RandomMover() { object->GetTransform().SetLocalPosition(GetRandomPosition()); }
    ~RandomMover() {
        // The tween refers to both this mover and its object, so it has to end before them.
        if (tween) tween->Kill();
        object->Destroy();
    }
    void CreateRandomTween() {
        tween = YarTween::Reset(tween);
        float duration = GetRandomDuration();
        tween->Move(object, GetRandomPosition(), duration);
        tween->DoAfter({this, &RandomMover::CreateRandomTween}, duration);
    }

private:
    static Engine::Vec2 GetRandomPosition() {
        return {Engine::Random::Range(-5.f, 5.f), Engine::Random::Range(-5.f, 5.f)};
    }
    static float GetRandomDuration() { return Engine::Random::Range(.1f, 1.5f); }

    Engine::SceneObject* object = Engine::SceneObject::Create("Mover");
    YarTween* tween = nullptr;
};

}  // namespace

/// A step of that many movers, each with a move and a timer.
static void TweenMovers(benchmark::State& state) {
    {
        // The block destroys the movers before the statics and the scene are cleared, as their
        // destructors still use both.
        std::vector<std::unique_ptr<RandomMover>> movers;
        for (int i = 0; i < state.range(0); i++) movers.push_back(std::make_unique<RandomMover>());
        for (auto& mover : movers) mover->CreateRandomTween();
        // Five seconds of game time: with moves of at most 1.5 seconds, each mover has started
        // anew at least three times.
        for (int i = 0; i < 300; i++) Tic::Update(Frame);

        std::int64_t allocations = Engine::CountAllocations();
        for (auto _ : state) Tic::Update(Frame);
        if ((allocations = Engine::CountAllocations() - allocations)) state.SkipWithError("a step allocated memory");
        // Inverted, the rate is time per mover and step: 50 µs for 1000 movers gives 50 ns.
        state.counters["per_tween"] = benchmark::Counter(
            double(state.iterations() * state.range(0)), benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
    }
    Engine::StaticBase::ClearAll();
    Engine::Scene::Clear();
}
BENCHMARK(TweenMovers)->Arg(100)->Arg(1000)->Arg(5000)->Arg(10000)->Unit(benchmark::kMicrosecond);
}  // namespace Games
