#include "interface/effects/SwellEffect.h"
#include "engine/SceneObject.h"

namespace Games {

void SwellEffect::Play(Engine::SceneObject* target) { target->GetOrAdd<SwellEffect>()->Start(); }

void SwellEffect::Start() {
    Stop();
    normal = GetTransform().GetLocalScale();
    auto grow = [this](float by) { GetTransform().SetLocalScale({normal.x * by, normal.y * by, normal.z}); };
    tween.Reset({this, &SwellEffect::Stop});
    tween->FromTo(grow, 1, Scale, DurationIn).SetEase(EaseType::QuadIn);
    tween->FromTo(grow, Scale, 1, DurationOut).SetDelay(DurationIn).SetEase(EaseType::QuadOut);
}
void SwellEffect::Stop() {
    if (!tween) return;
    tween.Kill();
    GetTransform().SetLocalScale(normal);
}

}  // namespace Games
