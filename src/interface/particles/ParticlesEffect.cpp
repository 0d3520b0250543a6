/*
 * Plays a particle template as one effect that can be used again and knows when it ends. The first
 * Play builds the object and measures its longest system. A plain effect then stops itself after
 * that time, while a looping one runs until StopSoft, which ends the emission and waits once more
 * before StopHard. StopHard hides and detaches the object and tells the listeners; Retire destroys
 * it without telling them.
 */
#include "interface/particles/ParticlesEffect.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "foundation/display/GameObjectUtils.h"
#include "foundation/tweens/YarTween.h"

namespace Games {

ParticlesEffect::ParticlesEffect(std::string_view id) : id(id) {}
ParticlesEffect::~ParticlesEffect() { KillTween(); }

void ParticlesEffect::KillTween() {
    // The field is emptied before the tween is killed, so it never points to a dead one.
    if (auto* old = std::exchange(tween, nullptr)) old->Kill();
}

Engine::ParticleSystem* ParticlesEffect::First() const { return parts.empty() ? nullptr : parts[0].system.Get(); }

void ParticlesEffect::SetPreset(const PresetParticleSystem* to) {
    // Delays and durations are read while the object is built, so a preset that comes later is
    // ignored.
    if (object || !to) return;
    preset = *to;
}

void ParticlesEffect::CreateSceneObject() {
    object = Engine::Templates::Instantiate(id, Engine::Scene::Hidden());
    // A missing template has been logged; the effect then plays silently and ends at once.
    if (!object) object = Engine::SceneObject::Create(id, Engine::Scene::Hidden());
    object->SetActive(false);
    // The template's own scale and position are kept: Play restores the scale after any SetScale
    // and adds the position as an offset.
    scale = object->GetTransform().GetLocalScale();
    position = object->GetTransform().GetLocalPosition();
    group = object->Get<Engine::SortingGroup>();
    parts.clear();
    loop = false;
    duration = 0;
    object->Each<Engine::ParticleSystem>([this](Engine::ParticleSystem& system) {
        std::size_t i = parts.size();
        // Presets match the systems by their order in the object. A list shorter than the systems
        // leaves the rest as the template has them. They are applied before the length is measured
        // below.
        if (preset && i < preset->StartDelay.size()) system.SetDelay(preset->StartDelay[i]);
        if (preset && i < preset->Duration.size()) system.SetDuration(preset->Duration[i]);
        parts.push_back({&system, system.GetOrder()});
        loop |= system.IsLooping();
        float seconds = system.GetDuration() + system.GetDelay();
        // A system of 2 seconds with a delay of 1 and speed 2 needs (2 + 1) / 2 = 1.5 seconds.
        // Speed 0 leaves the sum undivided. The longest system sets the length of the whole
        // effect.
        duration = std::max(duration, system.GetSpeed() > 0 ? seconds / system.GetSpeed() : seconds);
    });
}

void ParticlesEffect::Play(Engine::SceneObject* parent, Engine::Vec3 at, YarTweenGroup playGroup) {
    if (!object) CreateSceneObject();
    playing = true;
    waitingLoop = false;
    object->SetParent(parent);
    object->GetTransform().SetLocalScale(scale);
    object->GetTransform().SetPosition(at + position);
    // Only now, so that particles in the world don't begin where it lay parked.
    object->SetActive(true);
    if (auto* first = First()) first->Play();
    tweenGroup = playGroup;
    // A loop has no end of its own, but a wait left from an earlier stop must not end this play.
    if (loop) return KillTween();
    tween = YarTween::Reset(tween, tweenGroup, {this, &ParticlesEffect::StopSoft});
    tween->Wait(duration);
}

void ParticlesEffect::StopSoft() {
    if (!playing || waitingLoop) return Engine::Log::Error("ParticlesEffect {0} already stopped!", id);
    // The timer of a plain effect arrives here too, with nothing left to wait for.
    if (!loop) return StopHard();
    waitingLoop = true;
    if (auto* first = First()) first->StopEmitting();
    // Particles already out get one more length of the effect before the object is hidden. During
    // this wait another StopSoft is an error, while TryStopSoft does nothing.
    tween = YarTween::Reset(tween, tweenGroup, {this, &ParticlesEffect::StopHard});
    tween->Wait(duration);
}

void ParticlesEffect::TryStopSoft() {
    if (playing && !waitingLoop) StopSoft();
}

void ParticlesEffect::StopHard() {
    if (!playing) return Engine::Log::Error("ParticlesEffect {0} already stopped hard!", id);
    waitingLoop = playing = paused = false;
    if (object) {
        object->SetActive(false);
        GameObjectUtils::SetNullParent(object.Get());
    }
    KillTween();
    EndUse();
    // Told last, when the flags are down, the object is hidden and the tween is gone.
    OnStopReallyListeners(this);
}

// Works in any state, also before the first Play, and logs no error.
void ParticlesEffect::Retire() {
    KillTween();
    playing = waitingLoop = false;
    if (object) object->Destroy();
    EndUse();
}

void ParticlesEffect::Pause() {
    paused = true;
    if (auto* first = First()) first->Pause(true);
}
void ParticlesEffect::Resume() {
    paused = false;
    if (auto* first = First()) first->Pause(false);
}

// This and the setters below do nothing before the first Play has built the object. Position and
// scale are set anew by each Play, so they have to be changed after it.
void ParticlesEffect::SetPosition(Engine::Vec3 world) {
    if (object) object->GetTransform().SetPosition(world);
}
void ParticlesEffect::SetRotation(float angle) {
    if (!object) return;
    Engine::Transform* outer = object->GetTransform().GetParent();
    // The parent's turn is taken off: for 90 in the world under a parent at 30, the local angle is
    // 60.
    SetRotationLocal(angle - (outer ? outer->GetWorldRotation() : 0));
}
void ParticlesEffect::SetRotationLocal(float angle) {
    if (object) object->GetTransform().SetLocalRotation(angle);
}
void ParticlesEffect::SetScale(float to) { SetScale(Engine::Vec3(to, to, to)); }
void ParticlesEffect::SetScale(Engine::Vec3 to) {
    if (object) object->GetTransform().SetLocalScale(to);
}
void ParticlesEffect::SetParent(Engine::SceneObject* parent) {
    if (object) object->SetParent(parent);
}
void ParticlesEffect::SetActive(bool on) {
    if (object) object->SetActive(on);
}

// A sorting group takes the order as a whole. Without one, each system adds the order it had in
// the template: 0 and 2 become 10 and 12 for order 10. The remembered orders keep repeated calls
// from adding up.
void ParticlesEffect::SetSortingOrder(int order) {
    if (group) return group->SetOrder(order);
    for (Part& part : parts)
        if (part.system) part.system->SetOrder(order + part.order);
}
void ParticlesEffect::SetSortingLayerId(int layerId) {
    auto layer = static_cast<Engine::SortingLayer>(layerId);
    if (group) return group->SetLayer(layer);
    for (Part& part : parts)
        if (part.system) part.system->SetLayer(layer);
}
void ParticlesEffect::SetTint(int index, Engine::Color color) {
    // An index out of range is ignored, as is a part whose system is gone.
    if (index >= 0 && index < int(parts.size()) && parts[index].system) parts[index].system->SetTint(color);
}

}  // namespace Games
