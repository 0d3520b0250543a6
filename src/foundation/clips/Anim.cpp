#include "foundation/clips/Anim.h"

namespace Games {

Tic& Anim::Start(float from, float to, float duration, Engine::Call<void()> onComplete) {
    onCompleteCallback = std::move(onComplete);
    Redraw(from);
    tween.Reset({this, &Anim::Complete});
    return tween->FromTo(Engine::Call<void(float)>(this, &Anim::Redraw), from, to, duration);
}

void Anim::Complete() {
    auto callback = std::exchange(onCompleteCallback, {});
    Stop();
    if (callback) callback();
}

void Anim::Stop() {
    onCompleteCallback = {};
    tween.Kill();
    // Last, since who waits may start the next play or destroy this.
    if (auto task = std::move(completeTask)) task->Cancel();
}

Engine::Async<> Anim::ToAwaitable() {
    if (!Playing()) co_return;
    if (!completeTask) completeTask = std::make_unique<Engine::Source<>>();
    co_await *completeTask;
}

}  // namespace Games
