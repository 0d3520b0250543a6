/*
 * Makes the arrows that point at a tutorial area, single or double, and owns their scene object
 * until destruction. Position, direction and scale are set on the root object, while transparency
 * and the single arrow's animation go to renderers below it. Both kinds note the template's
 * transparency and then start out invisible, so they are seen only after SetTransparency raises
 * it.
 */
#include "tutorials/Arrow.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"

namespace Games {

using Engine::Vec2;

Arrow::Arrow(std::string_view prefabName, Engine::SceneObject* parent)
    : object(Res::Prefabs->Instantiate(prefabName, parent)) {}

Arrow::~Arrow() {
    if (object) object->Destroy();
}

// Every type other than Double gives a single arrow.
std::unique_ptr<Arrow> Arrow::Create(ArrowType type, Engine::SceneObject* parent) {
    if (type == ArrowType::Double) return std::make_unique<ArrowDouble>(parent);
    return std::make_unique<ArrowSingle>(parent);
}

void Arrow::SetPositionAndDirection(Vec2 world, ArrowDirection direction) {
    if (!object) return;
    object->GetTransform().SetPosition(world);
    object->GetTransform().SetLocalRotation(GetAngle(direction));
}

void Arrow::SetLocalScale(Vec2 to) {
    if (object) object->GetTransform().SetLocalScale({to.x, to.y, 1});
}

// Angles are turns from Down, which takes the default of 0; Right is a quarter turn one way, Left
// the other.
float Arrow::GetAngle(ArrowDirection direction) {
    switch (direction) {
        case ArrowDirection::Up:
            return 180;
        case ArrowDirection::Left:
            return -90;
        case ArrowDirection::Right:
            return 90;
        default:
            return 0;
    }
}

// ---- One

ArrowSingle::ArrowSingle(Engine::SceneObject* parent) : Arrow("Arrow", parent) {
    if (object) spriteRenderer = object->GetBelow<Engine::SpriteRenderer>();
    if (!spriteRenderer) return;
    // Read before the next line sets it to 0, or the template's own value would be lost.
    defaultTransparency = spriteRenderer->GetAlpha();
    SetTransparency(0);
}

void ArrowSingle::SetTransparency(float alpha) {
    if (spriteRenderer) spriteRenderer->SetAlpha(alpha);
    else Engine::Log::Error("Clip is null");
}

void ArrowSingle::PlayEffect() {
    if (!spriteRenderer) return;
    tween.Reset();
    // Both tweens work on the renderer, so they don't disturb the place and scale that the root
    // gets from outside. Equal durations of .5 keep the bounce and the squeeze in step.
    tween->Move(spriteRenderer.Get(), Vec2(0, .5f), Vec2(0, .1f), .5f)
        .SetEase(EaseType::SineInOut)
        .SetRepeat(-1, RepeatType::Yoyo);
    tween->Scale(spriteRenderer.Get(), Vec2(.95f, 1), Vec2(1.05f, .95f), .5f)
        .SetEase(EaseType::SineInOut)
        .SetRepeat(-1, RepeatType::Yoyo);
}

// ---- Two

ArrowDouble::ArrowDouble(Engine::SceneObject* parent) : Arrow("DoubleArrows", parent) {
    if (!object) return;
    clips[0] = object->Need("ArrowsRoot/Arrow 1 Container")->GetBelow<Engine::ClipRenderer>();
    clips[1] = object->Need("ArrowsRoot/Arrow 2 Container")->GetBelow<Engine::ClipRenderer>();
    // The first clip's value stands for both, as SetTransparency gives them the same one.
    defaultTransparency = clips[0]->GetAlpha();
    SetTransparency(0);
}

void ArrowDouble::SetTransparency(float alpha) {
    for (auto& clip : clips)
        if (clip) clip->SetAlpha(alpha);
}

}  // namespace Games
