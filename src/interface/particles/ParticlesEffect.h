#pragma once
#include "engine/Event.h"
#include "engine/Life.h"
#include "engine/Particles.h"
#include "engine/SceneObject.h"
#include "interface/particles/PresetParticleSystem.h"
#include <optional>

namespace Games {

class YarTween;
enum class YarTweenGroup;

/// One reusable instance of a particle template. It plays at a place, and unless it loops frees itself after its
/// duration; then it may serve someone else, so keep a Life<ParticlesEffect> when you mean to stop it later.
class ParticlesEffect final : public Engine::Lived {
public:
    explicit ParticlesEffect(std::string_view id);
    ~ParticlesEffect();

    void Play(Engine::SceneObject* parent, Engine::Vec3 position, YarTweenGroup tweenGroup);
    /// No new particles; a looping effect is free after its duration more.
    void StopSoft();
    void TryStopSoft();
    /// Gone at once.
    void StopHard();
    void Pause();
    void Resume();
    bool Playing() const { return playing; }
    bool Paused() const { return paused; }
    bool Loop() const { return loop; }
    float Duration() const { return duration; }

    void SetPosition(Engine::Vec3 world);
    /// Degrees, in the world.
    void SetRotation(float angle);
    void SetRotationLocal(float angle);
    void SetScale(float scale);
    void SetScale(Engine::Vec3 scale);
    void SetParent(Engine::SceneObject* parent);
    void SetActive(bool on);
    void SetSortingOrder(int order);
    void SetDepth(int order) { SetSortingOrder(order); }
    /// The number of an Engine::SortingLayer.
    void SetSortingLayerId(int id);
    /// Colours the system at that place in the tree.
    void SetTint(int index, Engine::Color color);
    /// Holds for an instance that isn't created yet; others keep their times.
    void SetPreset(const PresetParticleSystem* to);

    const std::string& PrefabName() const { return id; }
    Engine::SceneObject* SceneObject() const { return object; }
    Engine::Transform* Transform() const { return object ? &object->GetTransform() : nullptr; }
    void CreateSceneObject();
    /// Its manager is going: ends it without telling anybody.
    void Retire();
    /// Told when it has stopped and is free.
    Engine::Event<ParticlesEffect*> OnStopReallyListeners;

private:
    struct Part {
        Engine::Ref<Engine::ParticleSystem> system;
        int order;
    };
    Engine::ParticleSystem* First() const;
    void KillTween();

    std::string id;
    Engine::Ref<Engine::SceneObject> object;
    Engine::Ref<Engine::SortingGroup> group;
    std::vector<Part> parts;
    std::optional<PresetParticleSystem> preset;
    YarTween* tween = nullptr;
    YarTweenGroup tweenGroup = YarTweenGroup();
    Engine::Vec3 scale{1, 1, 1}, position;
    float duration = 0;
    bool loop = false, waitingLoop = false, playing = false, paused = false;
};

}  // namespace Games
