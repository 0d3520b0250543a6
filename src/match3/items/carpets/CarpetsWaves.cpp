/*
 * Spawns waves over a pool's water at a steady interval and uses hidden ones again before it makes
 * more. Start has to come first, as it stores the container, the size and a pointer to the
 * settings, which must outlive the spawning. Each wave drifts for its lifetime, then the end of
 * its tween hides it and so frees it for the next Spawn.
 */
#include "match3/items/carpets/CarpetsWaves.h"
#include "engine/Random.h"
#include "engine/Renderer.h"
#include "engine/Templates.h"
#include "match3/board/Cell.h"
#include "match3/board/ShortName.h"

namespace Games {

using Engine::Random;

void CarpetsWaves::Start(Engine::SceneObject* in, const WaveSpawnerData& to, ItemSize cells) {
    container = in;
    settings = &to;
    size = cells;
    if (Engine::SceneObject* mask = container->Find("SpriteMask")) {
        // The water is smaller than its cells: the shore takes a part of each side.
        constexpr float left = .25f, top = .2f, width = .4f, height = .4f;
        // A pool of 3 by 2 cells gets water of 2.6 by 1.6.
        const Engine::Vec2 water(float(size.x) - width, float(size.y) - height);
        mask->GetTransform().SetLocalScale({water.x, water.y, 1});
        mask->GetTransform().SetLocalPosition(
            {left - Cell::SizeHalf + water.x * Cell::SizeHalf, Cell::SizeHalf - top - water.y * Cell::SizeHalf, 0});
    }
    // The rate grows with the number of cells up to MaxKoef: .1 for each of 9 cells gives .9, but
    // a MaxKoef of .5 holds it at .5.
    auto rate = [&](float perCell) { return std::min(settings->MaxKoef, perCell * float(size.Count())); };
    timer.Reset();
    const float slow = rate(settings->FrequancyMin), fast = rate(settings->FrequancyMax);
    // Rates turn into intervals, so the fast one gives the shorter: rates of .5 and 2 allow .5 to
    // 2 seconds. The interval is drawn once for each Start, and a rate of zero starts no timer,
    // which also avoids dividing by it.
    if (slow > 0 && fast > 0) timer->DoEvery(Random::Range(1 / fast, 1 / slow), {this, &CarpetsWaves::Spawn});
}

CarpetsWaves::Wave* CarpetsWaves::TakeWave() {
    for (auto& wave : waves)
        if (!wave->shown) return wave.get();
    Engine::SceneObject* object = Engine::Templates::Instantiate("M3PoolWaveView", container);
    Engine::SceneObject* animated = object ? object->Find("Waves") : nullptr;
    if (!animated) return nullptr;
    // Held by pointer, so that a wave keeps its address when the vector grows; its tween's
    // callback relies on that.
    waves.push_back(std::make_unique<Wave>());
    Wave* wave = waves.back().get();
    wave->object = object;
    wave->waves = animated;
    wave->anim = std::make_unique<AnimUnity>(animated);
    return wave;
}

void CarpetsWaves::Spawn() {
    Wave* wave = TakeWave();
    if (!wave) return;
    constexpr int looks = 5;
    const ShortName sprite("m3_pool_wave_%d", Random::Range(0, looks));
    wave->waves->Each<Engine::SpriteRenderer>([&](auto& part) { part.SetSprite(sprite); });
    const float scale = Random::Range(settings->SizeScaleMin, settings->SizeScaleMax);
    wave->waves->GetTransform().SetLocalScale({scale, scale, 1});
    // Places run right and down from the first cell: with a Cell::Size of 1, two rows give a y
    // from -1.5 to .5.
    const Engine::Vec2 place(
        Random::Range(-.5f, float(size.x) * Cell::Size - .5f), Random::Range(.5f - float(size.y) * Cell::Size, .5f));

    const float life = Random::Range(settings->LifeTimeMin, settings->LifeTimeMax);
    wave->shown = true;
    wave->object->SetActive(true);
    wave->tween.Reset([wave] { Stop(wave); });
    wave->tween->Move(wave->object, place, place + settings->Offset, life);
    wave->anim->Play("wave_pool_anim", life, {});
}

void CarpetsWaves::Stop(Wave* wave) {
    wave->anim->Stop();
    wave->object->SetActive(false);
    wave->shown = false;
}

void CarpetsWaves::Clear() {
    timer.Kill();
    for (auto& wave : waves) {
        wave->anim->Stop();
        // The object may already be gone together with its container.
        if (wave->object) wave->object->Destroy();
    }
    waves.clear();
}

}  // namespace Games
