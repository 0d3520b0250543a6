#include "interface/effects/TurnEffect.h"
#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"
#include <cmath>

namespace Games {

static Engine::Registered<TurnEffect> registered("TurnEffect");

void TurnEffect::Describe(Engine::Fields& f) { f("Speed", Speed); }

void TurnEffect::Update() {
    angle = std::fmod(angle + Speed * Engine::Time::Delta(), 360.f);
    GetTransform().SetLocalRotation(angle);
}

}  // namespace Games
