/*
 * Measures a scene crowded with clips and particle effects in two variants of one function: step
 * advances the whole app by a frame, vertices only collects the draw list. Crowd builds the scene
 * and moves it on. Both variants play and collect 120 frames before anything is timed or counted.
 */
#include "engine/Allocations.h"
#include "engine/App.h"
#include "engine/Camera.h"
#include "engine/Clip.h"
#include "engine/DrawList.h"
#include "engine/Files.h"
#include "engine/Particles.h"
#include "engine/SceneObject.h"
#include "engine/Templates.h"
#include <benchmark/benchmark.h>

namespace Engine {
namespace {

struct Crowd {
    std::vector<ClipRenderer*> clips;
    std::vector<ParticleSystem*> effects;

    void Fill() {
        for (const std::string& atlas : Files::ListShipped("atlases", ".json")) Sprites::LoadAtlas(atlas);
        Camera::SetSize(10.8f);
        static constexpr const char* names[] = {
            "m3_chip_1_blink", "m3_bomb_idle_anim", "snail_red_1_idle", "m3_chip_4_blink"};
        // Places the clips on a grid of 12 by 12, with both coordinates from -6 to 5.
        for (int i = 0; i < 144; i++) {
            clips.push_back(SceneObject::Create("clip")->Add<ClipRenderer>());
            clips.back()->SetClip(names[i % 4]);
            clips.back()->GetTransform().SetPosition(Vec2(i % 12 - 6.f, i / 12 - 6.f));
        }
        static constexpr const char* particles[] = {
            "m3_chip_destroy_1", "m3_box_particles_3", "m3_ice_destroy_particles", "m3_bomb_appear"};
        // Ten effects in a row and 20 rows: x runs from -5 to 4, y from -10 to 9.
        for (int i = 0; i < 200; i++) {
            SceneObject* effect = Templates::Instantiate(particles[i % 4], Scene::Find("clip"));
            effect->GetTransform().SetPosition(Vec2(i % 10 - 5.f, i / 10 - 10.f));
            effects.push_back(effect->Get<ParticleSystem>());
        }
    }
    // Frame 3 restarts the effects 3, 23, 43 and so on, ten of the 200, so each one starts again
    // every 20 frames, a third of a second.
    void Frame(int number) {
        for (ClipRenderer* clip : clips) clip->SetFrame(float(number % 24) + .5f);
        // Each begins anew before it ends.
        for (std::size_t i = std::size_t(number) % 20; i < effects.size(); i += 20) effects[i]->Play();
        App::Frame(1 / 60.f);
    }
};

}  // namespace

/// 144 clips that play and 200 running particle effects: a step of all, and the vertices of the frame.
static void Crowded(benchmark::State& state, bool draws) {
    AppOptions options;
    options.driven = true;
    options.script = "/dev/null";
    App::Run(options, {.start = [&state, draws] {
        Crowd crowd;
        crowd.Fill();
        int number = 0;
        // In these frames each effect is started six times and the clips go round five times.
        for (; number < 120; number++) crowd.Frame(number), DrawList::Collect(Camera::GetView(), 100);
        std::int64_t allocations = CountAllocations();
        for (auto _ : state) {
            // With draws set nothing moves any more: the scene is collected again and again as the
            // last frame left it.
            if (draws) DrawList::Collect(Camera::GetView(), 100);
            else crowd.Frame(number++);
        }
        if (CountAllocations() - allocations > state.iterations() / 10 + 50)
            state.SkipWithError("a frame allocated memory");
        // An effect can consist of several systems, so the sum goes through Each and not just over
        // the pointers kept.
        int living = 0;
        for (ParticleSystem* effect : crowd.effects)
            effect->GetObject().Each<ParticleSystem>([&](ParticleSystem& s) { living += s.CountLiving(); });
        state.counters["particles"] = living;
    }});
}
BENCHMARK_CAPTURE(Crowded, step, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Crowded, vertices, true)->Unit(benchmark::kMicrosecond);
}  // namespace Engine
