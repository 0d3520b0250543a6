/*
 * Advances an angle by Speed each frame and shows it either as a rotation or, with Flips, as a
 * changing width.
 */
#include "interface/effects/TurnEffect.h"
#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"
#include <cmath>
#include <numbers>

namespace Games {

static Engine::Registered<TurnEffect> registered("TurnEffect");

void TurnEffect::Describe(Engine::Fields& f) { f("Speed", Speed)("Flips", Flips); }

void TurnEffect::Enabled() {
    if (Flips) angle = Engine::Random::Range(0.f, 360.f);  // many coins shouldn't turn as one
}
void TurnEffect::Update() {
    // The remainder keeps the angle small, so a float stays precise however long it turns.
    angle = std::fmod(angle + Speed * Engine::Time::Delta(), 360.f);
    // The cosine is the width: 1 at 0 degrees, .5 at 60, none at 90, and mirrored at 180.
    if (Flips) GetTransform().SetLocalScale({std::cos(angle * std::numbers::pi_v<float> / 180), 1, 1});
    else GetTransform().SetLocalRotation(angle);
}

}  // namespace Games
