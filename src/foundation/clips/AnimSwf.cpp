#include "foundation/clips/AnimSwf.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/Tic.h"

namespace Games {

AnimSwf::AnimSwf(Engine::ClipRenderer* clip) : clip(clip) {}
AnimSwf::AnimSwf(Engine::SceneObject* object) : clip(object ? object->Get<Engine::ClipRenderer>() : nullptr) {}
AnimSwf::AnimSwf(Engine::Component* component) : AnimSwf(component ? &component->GetObject() : nullptr) {}

int AnimSwf::GetFrames() const { return clip && clip->GetClip() ? clip->GetClip()->GetFrames() : 1; }

float AnimSwf::Rate() const {
    if (UniqueFps > 0) return UniqueFps;
    return clip && clip->GetClip() ? clip->GetClip()->GetFrameRate() : 30;
}

float AnimSwf::CalcDurationByFps() const {
    // An empty clip takes no time: what waits for it goes on.
    if (!clip || !clip->GetClip()) return 0;
    return 1 / animSpeed * (float(GetFrames()) / Rate());
}

void AnimSwf::SetMc(const Engine::Clip* clip) {
    if (this->clip) this->clip->SetClip(clip);
}
void AnimSwf::SetSortingOrder(int sortingOrder) {
    if (clip) clip->SetOrder(sortingOrder);
}
void AnimSwf::SetSortingLayerId(int value) {
    if (clip) clip->SetLayer(static_cast<Engine::SortingLayer>(value));
}
void AnimSwf::SetFrame(int frame) {
    if (clip) clip->SetFrame(float(frame));
}

float AnimSwf::CalcFrame(float progress) const {
    auto frames = float(GetFrames());
    if (progress <= 0) return 0;
    // The fraction stays in: between two frames the clip moves smoothly.
    return std::min(frames * progress, frames - 1);
}

void AnimSwf::Redraw(float progress) {
    if (clip) clip->SetFrame(CalcFrame(progress));
}

void AnimSwf::Play() { Play(Engine::Call<void()>()); }
Tic& AnimSwf::Play(Engine::Call<void()> onComplete) { return Play(Duration(), std::move(onComplete)); }
Tic& AnimSwf::Play(float duration, Engine::Call<void()> onComplete) {
    return Start(0, 1, duration, std::move(onComplete));
}
Tic& AnimSwf::PlayReverse(Engine::Call<void()> onComplete) { return PlayReverse(Duration(), std::move(onComplete)); }
Tic& AnimSwf::PlayReverse(float duration, Engine::Call<void()> onComplete) {
    return Start(1, 0, duration, std::move(onComplete));
}

void AnimSwf::PlayLoop() { PlayLoop(Duration()); }
void AnimSwf::PlayLoop(float duration) { Play(duration, {this, &AnimSwf::PlayFromStart}); }
void AnimSwf::PlayFromStart() { PlayLoop(); }

Tic& AnimSwf::PlaySegment(int startFrame, int endFrame, Engine::Call<void()> onComplete) {
    return PlaySegment(
        startFrame, endFrame, float(std::abs(endFrame - startFrame)) / Rate() / animSpeed, std::move(onComplete));
}
Tic& AnimSwf::PlaySegment(int startFrame, int endFrame, float duration, Engine::Call<void()> onComplete) {
    auto frames = float(GetFrames());
    return Start(float(startFrame) / frames, float(endFrame) / frames, duration, std::move(onComplete));
}

}  // namespace Games
