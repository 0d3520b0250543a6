#include "foundation/clips/AnimUnity.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/Tic.h"

namespace Games {

AnimUnity::AnimUnity(Engine::SceneObject* object) : animator(object ? object->Get<Engine::Animator>() : nullptr) {
    RewriteBaseDuration();
}
AnimUnity::AnimUnity(Engine::Transform* transform) : AnimUnity(&transform->GetObject()) {}

void AnimUnity::RewriteBaseDuration() {
    durations.clear();
    if (!animator) return;
    for (auto& state : animator->GetStates()) {
        for (auto& [name, seconds] : durations)
            if (name == state.Name) throw std::invalid_argument(Engine::Format("Two animations named {0}", name));
        durations.emplace_back(state.Name, animator->GetLength(state.Name));
    }
}

void AnimUnity::SetAnimSpeed(float animSpeed) {
    RewriteBaseDuration();
    this->animSpeed = animSpeed;
    for (auto& [name, seconds] : durations) seconds /= animSpeed;
}

float AnimUnity::DurationOf(std::string_view wanted) const {
    for (auto& [name, seconds] : durations)
        if (name == wanted) return seconds;
    throw std::out_of_range(Engine::Format("No animation {0}", wanted));
}

float AnimUnity::GetDuration(std::string_view wanted) const {
    for (auto& [name, seconds] : durations)
        if (name == wanted) return seconds;
    Engine::Log::Error("Clip not founded");
    return 0;
}

void AnimUnity::SetClip(std::string_view name) {
    if (!animator) return;
    animator->SetEnabled(true);
    animator->SetSpeed(animSpeed);
    animator->SetRunning(false);
    animator->Play(name);
}

void AnimUnity::Redraw(float progress) {
    if (animator) animator->SetProgress(progress);
}

void AnimUnity::GotoAndStop(std::string_view clipName, float frameProgress) {
    SetClip(clipName);
    Redraw(frameProgress);
}

void AnimUnity::Play(Engine::Call<void()> onComplete) {
    if (animator && !animator->GetState().empty()) Play(DurationOf(animator->GetState()), std::move(onComplete));
}
Tic& AnimUnity::Play(float duration, Engine::Call<void()> onComplete) {
    return Start(animator ? animator->GetProgress() : 0, 1, duration, std::move(onComplete));
}
Tic& AnimUnity::Play(std::string_view clipName, Engine::Call<void()> onComplete) {
    return Play(clipName, DurationOf(clipName), std::move(onComplete));
}
Tic& AnimUnity::Play(std::string_view clipName, float duration, Engine::Call<void()> onComplete) {
    SetClip(clipName);
    return Start(0, 1, duration, std::move(onComplete));
}

void AnimUnity::PlayInfin(std::string_view clipName) { PlayInfin(clipName, DurationOf(clipName)); }
void AnimUnity::PlayInfin(std::string_view clipName, float duration) {
    SetClip(clipName);
    Start(0, 1, duration, {}).SetRepeat(-1);
}

void AnimUnity::Stop() {
    if (animator) {
        animator->SetEnabled(false);
        animator->StopPlayback();
    }
    Anim::Stop();
}

}  // namespace Games
