/*
 * Runs a looping swell and fade on an object: the time passed, as a part of Duration, is looked up
 * in three curves that give scale, displacement and alpha. Enabling starts it from the beginning.
 */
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

/// It is drawn before its first update, and must not look as it ended the last time.
void M3BlowScript::Enabled() {
    elapsedTime = 0;
    Redraw();
}

void M3BlowScript::Update() {
    // The frame that finds the time used up only rewinds, so no curve is read at 1 or beyond.
    if (elapsedTime >= Duration) {
        elapsedTime = 0;
        return;
    }
    Redraw();
    elapsedTime += Engine::Time::Delta();
}

void M3BlowScript::Redraw() {
    // Half a second into a Duration of 2 gives .25. Duration must be above 0.
    const float t = elapsedTime / Duration;
    GetTransform().SetLocalScale(ScalePower * ScaleProgress(t));
    // Without a sprite renderer only the scale is animated.
    if (!renderer) return;
    renderer->SetDisplacement(PropertyProgress(t) * PropertyPower);
    renderer->SetAlpha(AlphaProgress(t));
}

}  // namespace Games
