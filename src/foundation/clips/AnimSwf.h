#pragma once
#include "engine/Clip.h"
#include "engine/Ref.h"
#include "foundation/clips/Anim.h"

namespace Games {

/// Plays a vector clip.
class AnimSwf final : public Anim {
public:
    explicit AnimSwf(Engine::ClipRenderer* clip);
    /// Of an object, or of a component's object, that has a clip.
    explicit AnimSwf(Engine::SceneObject* object);
    explicit AnimSwf(Engine::Component* component);

    Engine::ClipRenderer* GetClip() const { return clip; }
    /// Seconds that the whole clip takes at its own rate and the present speed.
    float Duration() const { return CalcDurationByFps(); }
    int GetFrames() const;
    /// Puts another clip in; none shows nothing. A play under way goes on with it.
    void SetMc(const Engine::Clip* clip);
    void SetMc(std::string_view name) { SetMc(Engine::Clip::Find(name)); }
    /// Overrides the clip's own rate; 0 gives it back.
    void SetFps(float value) { UniqueFps = value; }
    void SetSortingOrder(int sortingOrder);
    void SetSortingLayerId(int value);
    /// Shows one frame; a play under way isn't stopped.
    void SetFrame(int frame);
    /// The same by the part of the whole clip, and smooth between two frames.
    void Redraw(float progress) override;

    void Play();
    Tic& Play(Engine::Call<void()> onComplete);
    Tic& Play(float duration, Engine::Call<void()> onComplete);
    Tic& PlayReverse(Engine::Call<void()> onComplete);
    Tic& PlayReverse(float duration, Engine::Call<void()> onComplete);
    /// Until Stop. A duration holds for the first round only.
    void PlayLoop();
    void PlayLoop(float duration);
    Tic& PlaySegment(int startFrame, int endFrame, Engine::Call<void()> onComplete);
    Tic& PlaySegment(int startFrame, int endFrame, float duration, Engine::Call<void()> onComplete);

    float UniqueFps = 0;

private:
    float Rate() const;
    float CalcDurationByFps() const;
    float CalcFrame(float progress) const;
    void PlayFromStart();

    Engine::Ref<Engine::ClipRenderer> clip;
};

}  // namespace Games
