#pragma once
#include "foundation/clips/AnimUnity.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldSettings.h"
#include "match3/board/Item.h"
#include <memory>

namespace Games {

/// Waves that rise here and there on the water of a pool and drift a little.
class CarpetsWaves {
public:
    CarpetsWaves() = default;
    CarpetsWaves(const CarpetsWaves&) = delete;
    ~CarpetsWaves() { Clear(); }

    void Start(Engine::SceneObject* container, const WaveSpawnerData& settings, ItemSize size);
    void Clear();

private:
    struct Wave {
        Engine::Ref<Engine::SceneObject> object;
        Engine::Ref<Engine::SceneObject> waves;  // its child, which is animated
        std::unique_ptr<AnimUnity> anim;
        OwnTween tween{YarTweenGroup::Match3};
        bool shown = false;
    };
    void Spawn();
    Wave* TakeWave();
    static void Stop(Wave* wave);

    Engine::Ref<Engine::SceneObject> container;
    const WaveSpawnerData* settings = nullptr;
    ItemSize size;
    OwnTween timer{YarTweenGroup::Match3};
    std::vector<std::unique_ptr<Wave>> waves;
};

}  // namespace Games
