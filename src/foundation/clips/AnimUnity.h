#pragma once
#include "engine/Animator.h"
#include "foundation/clips/Anim.h"
#include <string>
#include <vector>

namespace Games {

/// Plays the states of an animator.
class AnimUnity final : public Anim {
public:
    /// Of an object that has an animator.
    explicit AnimUnity(Engine::SceneObject* object);
    explicit AnimUnity(Engine::Transform* transform);

    void Stop() override;
    void SetAnimSpeed(float animSpeed) override;
    /// Records every state's own length again, which SetAnimSpeed had changed.
    void RewriteBaseDuration();
    /// 0 and a log line when there is no such state.
    float GetDuration(std::string_view name) const;

    void GotoAndStop(std::string_view clipName, float frameProgress = 0);
    /// Goes on with the present state from where it is. Without one, and without a duration, nothing happens.
    void Play(Engine::Call<void()> onComplete);
    Tic& Play(float duration, Engine::Call<void()> onComplete);
    /// Throws std::out_of_range when there is no such state.
    Tic& Play(std::string_view clipName, Engine::Call<void()> onComplete);
    Tic& Play(std::string_view clipName, float duration, Engine::Call<void()> onComplete);
    /// Round and round until Stop.
    void PlayInfin(std::string_view clipName);
    void PlayInfin(std::string_view clipName, float duration);

protected:
    void Redraw(float progress) override;

private:
    void SetClip(std::string_view name);
    float DurationOf(std::string_view name) const;

    Engine::Ref<Engine::Animator> animator;
    std::vector<std::pair<std::string, float>> durations;
};

}  // namespace Games
