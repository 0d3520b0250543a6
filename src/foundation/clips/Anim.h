#pragma once
#include "engine/Async.h"
#include "engine/Call.h"
#include "foundation/tweens/OwnTween.h"
#include <memory>

namespace Games {

class Tic;

/// Plays an animation by a tween of its own: the tween runs a progress, and every step shows the picture at that
/// progress. A new play replaces the one under way, whose callback is dropped; so does Stop. The callback may start the
/// next play.
class Anim {
public:
    Anim() = default;
    Anim(const Anim&) = delete;
    virtual ~Anim() = default;

    bool Playing() const { return tween; }
    /// Ends the play where it is, without its callback.
    virtual void Stop();
    virtual void SetAnimSpeed(float animSpeed) { this->animSpeed = animSpeed; }
    /// Ends when the present play does, finished or stopped; at once when idle.
    Engine::Async<> ToAwaitable();

protected:
    virtual void Redraw(float progress) = 0;
    /// Every play begins here.
    Tic& Start(float from, float to, float duration, Engine::Call<void()> onComplete);

    float animSpeed = 1;

private:
    void Complete();

    OwnTween tween;
    Engine::Call<void()> onCompleteCallback;
    std::unique_ptr<Engine::Source<>> completeTask;
};

}  // namespace Games
