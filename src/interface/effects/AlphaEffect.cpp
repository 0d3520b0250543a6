#include "interface/effects/AlphaEffect.h"
#include "foundation/utils/Slab.h"
#include <stdexcept>

namespace Games {

namespace {
Slab<AlphaEffect> pool;
}  // namespace

AlphaEffect* AlphaEffect::Create() { return pool.Take(); }

void AlphaEffect::PlayAndKill(float from, float to, float duration, Engine::Call<void()> callback) {
    if (Tween) throw std::runtime_error("AlphaEffect already started");
    Callback = std::move(callback);
    Renders.SetAlpha(from);
    Tween.Reset({this, &AlphaEffect::OnComplete});
    Tween->Alpha(&Renders, from, to, duration).SetEase(EaseType::SineInOut);
}

void AlphaEffect::OnComplete() {
    auto callback = std::exchange(Callback, {});
    Kill();
    if (callback) callback();
}

void AlphaEffect::Kill() {
    Renders.SetAlpha(1);
    Renders.Clear();
    Tween.Kill();
    Callback = {};
    pool.Give(this);
}

}  // namespace Games
