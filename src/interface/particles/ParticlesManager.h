#pragma once
#include "interface/particles/ParticlesEffect.h"
#include "interface/particles/ParticlesPreloadData.h"
#include <memory>
#include <vector>

namespace Games {

/// Plays particle effects by name and keeps their instances for the next time. One serves the interface, one the board.
class ParticlesManager {
public:
    /// The board's own (group Match3) makes the effects of a plain level at once.
    ParticlesManager(Engine::SceneObject* container, YarTweenGroup tweenGroup, int sortingOrder, int sortingLayerId);
    ~ParticlesManager();

    /// Under the container; negative order and layer mean the manager's own. Never null.
    ParticlesEffect* Play(std::string_view id, Engine::Vec3 position, int sortingOrder = -1, int sortingLayerId = -1);
    ParticlesEffect* Play(std::string_view id, Engine::SceneObject* parent, Engine::Vec3 position,
        int sortingOrder = -1, int sortingLayerId = -1);
    ParticlesEffect* Play(std::string_view id, Engine::Vec3 position, const PresetParticleSystem* preset,
        int sortingOrder = -1, int sortingLayerId = -1);
    ParticlesEffect* Play(std::string_view id, Engine::SceneObject* parent, Engine::Vec3 position,
        const PresetParticleSystem* preset, int sortingOrder = -1, int sortingLayerId = -1);
    /// A free instance, not yet playing.
    ParticlesEffect* FindOrCreate(std::string_view id);
    void PreLoadParticles(const ParticlesPreloadData& data);

    void StopHardAll();
    void StopSoft(std::string_view id);
    void Pause();
    void Resume();

private:
    using Instances = std::vector<std::unique_ptr<ParticlesEffect>>;
    struct Kind {
        std::string id;
        Instances instances;
    };
    Instances& Of(std::string_view id);
    template <class F> void EachPlaying(F&& visit);

    Engine::Ref<Engine::SceneObject> container;
    YarTweenGroup tweenGroup;
    int sortingOrder, sortingLayerId;
    std::vector<std::unique_ptr<Kind>> effects;
};

}  // namespace Games
