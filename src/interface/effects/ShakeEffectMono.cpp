#include "interface/effects/ShakeEffectMono.h"
#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"

namespace Games {

static Engine::Registered<ShakeEffectMono> registered("ShakeEffectMono");

void ShakeEffectMono::Describe(Engine::Fields& f) { f("Curve", Curve)("Duration", Duration)("Strength", Strength); }

void ShakeEffectMono::TryPlay(float duration, float strength) {
    if (playing) {
        Strength = std::max(Strength, strength);
        Duration = std::max(Duration - PlayingTime, duration) + PlayingTime;
        return;
    }
    if (!IsWorking()) return;
    Duration = duration, Strength = strength, PlayingTime = 0;
    playing = true;
    startPosition = GetTransform().GetPosition();
    Update();
}

void ShakeEffectMono::Update() {
    if (!playing) return;
    if (PlayingTime >= Duration) return End();
    PlayingTime += Engine::Time::Delta();
    Engine::Vec2 by = Engine::Random::InsideCircle() * (Strength * Evaluate(PlayingTime / Duration));
    GetTransform().SetPosition(startPosition + Engine::Vec3(by));
}

void ShakeEffectMono::End() {
    if (std::exchange(playing, false)) GetTransform().SetPosition(startPosition);
}

float ShakeEffectMono::Evaluate(float t) const {
    if (Curve.empty()) return 1;
    for (std::size_t i = 0; i < Curve.size(); i++)
        if (t <= Curve[i].x) {
            if (i == 0) return Curve[0].y;
            Engine::Vec2 a = Curve[i - 1], b = Curve[i];
            float u = b.x > a.x ? (t - a.x) / (b.x - a.x) : 1;
            return Engine::Lerp(a.y, b.y, u * u * (3 - 2 * u));
        }
    return Curve.back().y;
}

}  // namespace Games
