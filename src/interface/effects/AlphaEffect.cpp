#include "interface/effects/AlphaEffect.h"
#include "foundation/utils/Slab.h"
#include <stdexcept>

namespace Games {

namespace {

Slab<AlphaEffect> pool;

}  // namespace

AlphaEffect* AlphaEffect::Create() { return pool.Take(); }

void AlphaEffect::PlayAndKill(float from, float to, float duration, Engine::Call<void()> callback) {
    if (tween) throw std::runtime_error("AlphaEffect already started");
    this->callback = std::move(callback);
    renders.SetAlpha(from);
    tween.Reset({this, &AlphaEffect::OnComplete});
    tween->Alpha(&renders, from, to, duration).SetEase(EaseType::SineInOut);
}

void AlphaEffect::OnComplete() {
    auto callback = std::exchange(this->callback, {});
    Kill();
    if (callback) callback();
}

void AlphaEffect::Kill() {
    renders.SetAlpha(1);
    renders.Clear();
    tween.Kill();
    callback = {};
    pool.Give(this);
}

}  // namespace Games
