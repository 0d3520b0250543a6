/*
 * Moves its object to random points about a start position, with a reach of strength times the
 * curve's value at the present progress. TryPlay starts a shake or strengthens the running one,
 * Update plays it, and End restores the position.
 */
#include "interface/effects/ShakeEffectMono.h"
#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"

namespace Games {

static Engine::Registered<ShakeEffectMono> registered("ShakeEffectMono");

void ShakeEffectMono::Describe(Engine::Fields& f) { f("Curve", Curve)("Duration", duration)("Strength", strength); }

void ShakeEffectMono::TryPlay(float duration, float strength) {
    if (playing) {
        this->strength = std::max(this->strength, strength);
        // Compares what is left, not the totals. At .4 of 1 second a new .8 gives max(.6, .8) + .4
        // = 1.2, so .8 remain and the curve goes on from a third.
        this->duration = std::max(this->duration - playingTime, duration) + playingTime;
        return;
    }
    if (!IsWorking()) return;
    this->duration = duration, this->strength = strength, playingTime = 0;
    playing = true;
    startPosition = GetTransform().GetPosition();
    Update();
}

void ShakeEffectMono::Update() {
    if (!playing) return;
    // Checked before the division below, so a duration of 0 ends at once.
    if (playingTime >= duration) return End();
    playingTime += Engine::Time::Delta();
    Engine::Vec2 by = Engine::Random::InsideCircle() * (strength * Evaluate(playingTime / duration));
    GetTransform().SetPosition(startPosition + Engine::Vec3(by));
}

void ShakeEffectMono::End() {
    // The flag makes a second End do nothing, so it can't move an object that has since gone
    // elsewhere.
    if (std::exchange(playing, false)) GetTransform().SetPosition(startPosition);
}

Engine::Vec3 ShakeEffectMono::Offset() const {
    return playing ? GetTransform().GetPosition() - startPosition : Engine::Vec3();
}

float ShakeEffectMono::Evaluate(float t) const {
    if (Curve.empty()) return 1;
    for (std::size_t i = 0; i < Curve.size(); i++)
        if (t <= Curve[i].x) {
            if (i == 0) return Curve[0].y;
            Engine::Vec2 a = Curve[i - 1], b = Curve[i];
            float u = b.x > a.x ? (t - a.x) / (b.x - a.x) : 1;
            // Eases between the two points: by the default curve t = .325 gives u = .25, eased to
            // about .16, and a value of about .84.
            return Engine::Lerp(a.y, b.y, u * u * (3 - 2 * u));
        }
    return Curve.back().y;
}

}  // namespace Games
