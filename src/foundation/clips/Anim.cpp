#include "foundation/clips/Anim.h"

namespace Games {

Tic& Anim::Start(float from, float to, float duration, Engine::Call<void()> onComplete) {
    OnCompleteCallback = std::move(onComplete);
    Redraw(from);
    Tween.Reset({this, &Anim::Complete});
    return Tween->FromTo(Engine::Call<void(float)>(this, &Anim::Redraw), from, to, duration);
}

void Anim::Complete() {
    auto callback = std::exchange(OnCompleteCallback, {});
    Stop();
    if (callback) callback();
}

void Anim::Stop() {
    OnCompleteCallback = {};
    Tween.Kill();
    // Last, since who waits may start the next play or destroy this.
    if (auto task = std::move(CompleteTask)) task->Cancel();
}

Engine::Async<> Anim::ToAwaitable() {
    if (!Playing()) co_return;
    if (!CompleteTask) CompleteTask = std::make_unique<Engine::Source<>>();
    co_await *CompleteTask;
}

}  // namespace Games
