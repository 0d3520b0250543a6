#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "foundation/resources/Res.h"
#include <benchmark/benchmark.h>

namespace Games {
/// The shipped catalogue, as at every start.
static void ReadCatalogue(benchmark::State& state) {
    for (auto _ : state) {
        Res::Require("resources_common");
        state.PauseTiming();
        Engine::StaticBase::ClearAll();
        state.ResumeTiming();
    }
}
BENCHMARK(ReadCatalogue)->Unit(benchmark::kMillisecond);
}  // namespace Games
