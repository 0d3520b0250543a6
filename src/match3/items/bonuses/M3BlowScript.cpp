#include "match3/items/bonuses/M3BlowScript.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"
#include "engine/Transform.h"

namespace Games {

static Engine::Registered<M3BlowScript> registered("M3BlowScript");

void M3BlowScript::Describe(Engine::Fields& f) {
    f("Duration", Duration)("ScaleProgress", ScaleProgress.Points)("ScalePower", ScalePower);
    f("PropertyProgress", PropertyProgress.Points)("PropertyPower", PropertyPower);
    f("AlphaProgress", AlphaProgress.Points);
}

void M3BlowScript::Created() { renderer = GetObject().Get<Engine::SpriteRenderer>(); }

void M3BlowScript::Update() {
    if (elapsedTime >= Duration) {
        elapsedTime = 0;
        return;
    }
    const float t = elapsedTime / Duration;
    GetTransform().SetLocalScale(ScalePower * ScaleProgress(t));
    if (renderer) {
        renderer->SetDisplacement(PropertyProgress(t) * PropertyPower);
        renderer->SetAlpha(AlphaProgress(t));
    }
    elapsedTime += Engine::Time::Delta();
}

}  // namespace Games
