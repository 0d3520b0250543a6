/*
 * Hands out particle effects by id and uses them again once they have stopped. Each Play overload
 * ends in the last one, which takes an instance from FindOrCreate, starts it and then sets its
 * order and layer. Of keeps one list for each id, and these lists only grow while the manager
 * lives. Whether an instance is free is read from its own Playing flag, so nothing has to be
 * handed back.
 */
#include "interface/particles/ParticlesManager.h"
#include "engine/Static.h"
#include "foundation/tweens/Tic.h"

namespace Games {

namespace {

/// What the first matches and bonuses of any level need, so that they don't build views in play.
const ParticlesPreloadData ParticlesInitDict[] = {
    {"m3_chip_destroy_1", 15},
    {"m3_chip_destroy_2", 15},
    {"m3_chip_destroy_3", 15},
    {"m3_chip_destroy_4", 15},
    {"m3_bomb_appear", 15},
    {"m3_spinner_exp1", 3},
    {"m3_spinner_exp2", 3},
    {"m3_sun_blow_prepare", 3},
    {"m3_sun_leaf_target_disappear", 15},
    {"m3_sun_blow", 3},
    {"m3_sun_leaf_target", 10},
};
// Others may still hold a Life of an effect whose manager has gone.
Engine::Static<std::vector<std::unique_ptr<ParticlesEffect>>> retired;

}  // namespace

ParticlesManager::ParticlesManager(
    Engine::SceneObject* container, YarTweenGroup tweenGroup, int sortingOrder, int sortingLayerId)
    : container(container), tweenGroup(tweenGroup), sortingOrder(sortingOrder), sortingLayerId(sortingLayerId) {
    // Preloading puts the views under the container, so it has to come after the initializers. The
    // table makes 112 instances in all.
    if (tweenGroup == YarTweenGroup::Match3)
        for (const ParticlesPreloadData& data : ParticlesInitDict) PreLoadParticles(data);
}

ParticlesManager::~ParticlesManager() {
    // Moving the unique_ptr changes the owner and not the address, so pointers to an effect stay
    // valid.
    for (auto& kind : effects)
        for (auto& effect : kind->instances) {
            effect->Retire();
            retired->push_back(std::move(effect));
        }
}

// An unknown id gets an empty list. Kinds are held by pointer, so the returned reference still
// holds when effects grows.
ParticlesManager::Instances& ParticlesManager::Of(std::string_view id) {
    for (auto& kind : effects)
        if (kind->id == id) return kind->instances;
    return effects.emplace_back(new Kind{std::string(id), {}})->instances;
}

// Doesn't reserve what it returns: two calls without a Play in between give the same instance.
ParticlesEffect* ParticlesManager::FindOrCreate(std::string_view id) {
    Instances& instances = Of(id);
    for (auto& effect : instances)
        if (!effect->Playing()) return effect.get();
    return instances.emplace_back(new ParticlesEffect(id)).get();
}

// Adds Amount more, whatever is there already: 15 called for twice makes 30.
void ParticlesManager::PreLoadParticles(const ParticlesPreloadData& data) {
    Instances& instances = Of(data.Name);
    for (int i = 0; i < data.Amount; i++) {
        ParticlesEffect* effect = instances.emplace_back(new ParticlesEffect(data.Name)).get();
        effect->CreateSceneObject();
        effect->SetParent(container);
    }
}

ParticlesEffect* ParticlesManager::Play(
    std::string_view id, Engine::Vec3 position, int sortingOrder, int sortingLayerId) {
    return Play(id, container.Get(), position, nullptr, sortingOrder, sortingLayerId);
}
ParticlesEffect* ParticlesManager::Play(
    std::string_view id, Engine::SceneObject* parent, Engine::Vec3 position, int sortingOrder, int sortingLayerId) {
    return Play(id, parent, position, nullptr, sortingOrder, sortingLayerId);
}
ParticlesEffect* ParticlesManager::Play(std::string_view id, Engine::Vec3 position, const PresetParticleSystem* preset,
    int sortingOrder, int sortingLayerId) {
    return Play(id, container.Get(), position, preset, sortingOrder, sortingLayerId);
}
ParticlesEffect* ParticlesManager::Play(std::string_view id, Engine::SceneObject* parent, Engine::Vec3 position,
    const PresetParticleSystem* preset, int sortingOrder, int sortingLayerId) {
    // The preset goes in before Play, since it has no effect on an instance that is already
    // created.
    ParticlesEffect* effect = FindOrCreate(id);
    effect->SetPreset(preset);
    effect->Play(parent, position, tweenGroup);
    // 0 is a real order and is kept; -1 takes the manager's.
    effect->SetSortingOrder(sortingOrder < 0 ? this->sortingOrder : sortingOrder);
    effect->SetSortingLayerId(sortingLayerId < 0 ? this->sortingLayerId : sortingLayerId);
    return effect;
}

// Both sizes are read anew at each step, so effects added to the end meanwhile are visited too if
// they play.
template <class F> void ParticlesManager::EachPlaying(F&& visit) {
    // By index: listeners may play further effects meanwhile.
    for (std::size_t k = 0; k < effects.size(); k++)
        for (std::size_t i = 0; i < effects[k]->instances.size(); i++)
            if (ParticlesEffect* effect = effects[k]->instances[i].get(); effect->Playing()) visit(*effect);
}

void ParticlesManager::StopHardAll() {
    EachPlaying([](ParticlesEffect& e) { e.StopHard(); });
}
void ParticlesManager::Pause() {
    EachPlaying([](ParticlesEffect& e) { e.Pause(); });
}
void ParticlesManager::Resume() {
    EachPlaying([](ParticlesEffect& e) { e.Resume(); });
}
// Goes over free instances as well and leaves the choice to TryStopSoft.
void ParticlesManager::StopSoft(std::string_view id) {
    for (auto& effect : Of(id)) effect->TryStopSoft();
}

}  // namespace Games
