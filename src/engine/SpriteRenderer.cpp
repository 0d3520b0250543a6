/*
 * Draws one sprite, plain or stretched to a size, and tells how much room it takes. The name is
 * stored and the pointer is looked up from it, so the setters change both together. GetSize feeds
 * GetLocalRect, and that feeds GetBounds; Draw mirrors through the matrix instead.
 */
#include "engine/Batch.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"

namespace Engine {

static Registered<SpriteRenderer> registered("SpriteRenderer");

/// World rectangle around a local one.
static Rect Around(const Affine& toWorld, const Rect& r) {
    Vec2 center = toWorld * r.Center();
    // Both sides add to each extent: 4 by 2 turned by 90 degrees becomes 2 by 4, by 45 degrees
    // about 4.2 by 4.2.
    float w = std::abs(toWorld.a * r.width) + std::abs(toWorld.c * r.height);
    float h = std::abs(toWorld.b * r.width) + std::abs(toWorld.d * r.height);
    return {center.x - w / 2, center.y - h / 2, w, h};
}

void SpriteRenderer::SetSprite(const Sprite* to) {
    sprite = to;
    spriteName = to ? to->name : std::string();
}
void SpriteRenderer::SetSprite(std::string_view name) {
    // A name that wasn't found is looked up again at the next call.
    if (name == spriteName && sprite) return;
    spriteName = name;
    sprite = Sprites::Find(name);
    if (!sprite && !name.empty()) Log::Error("There is no sprite {0}", name);
}
void SpriteRenderer::SetMode(DrawMode to) { mode = to; }
void SpriteRenderer::SetSize(Vec2 to) { size = to; }
void SpriteRenderer::SetFlip(bool x, bool y) { flipX = x, flipY = y; }

Vec2 SpriteRenderer::GetSize() const {
    const Sprite* shown = GetSprite();
    // A sprite of 250 by 100 measures 2.5 by 1; the other modes fall back to this while no size is
    // set.
    if (mode == DrawMode::Simple || size == Vec2()) return shown ? shown->size / 100 : Vec2();
    return size;
}

Rect SpriteRenderer::GetLocalRect() const {
    const Sprite* shown = GetSprite();
    if (!shown) return {};
    Vec2 full = GetSize(), pivot = shown->pivot;
    // Mirrors around the pivot: with width 4 and pivot 0.25 the rectangle runs from -1 to 3,
    // flipped from -3 to 1.
    if (flipX) pivot.x = 1 - pivot.x;
    if (flipY) pivot.y = 1 - pivot.y;
    return {-pivot.x * full.x, -pivot.y * full.y, full.x, full.y};
}
Rect SpriteRenderer::GetBounds() const {
    return GetSprite() ? Around(GetTransform().ToWorld(), GetLocalRect()) : Rect();
}

void SpriteRenderer::Describe(Fields& f) {
    Renderer::Describe(f);
    f("Sprite", spriteName)("Mode", mode)("Size", size)("FlipX", flipX)("FlipY", flipY);
    if (f.IsReading()) {
        // The name is new already while the pointer is still the old one; clearing both keeps
        // SetSprite from returning early.
        std::string name = std::exchange(spriteName, {});
        sprite = nullptr;
        SetSprite(name);
    }
}

void SpriteRenderer::Draw(Batch& batch) {
    const Sprite* shown = GetSprite();
    if (!shown) return;
    Affine toWorld = GetTransform().ToWorld();
    // Multiplied from the right, the flip acts around the pivot before the object's own transform.
    // The rectangle below therefore takes the unflipped pivot; GetLocalRect would flip twice.
    if (flipX || flipY) toWorld = toWorld * Affine{flipX ? -1.f : 1.f, 0, 0, flipY ? -1.f : 1.f, 0, 0};
    Paint paint(color, look);
    if (mode == DrawMode::Simple) {
        batch.Sprite(*shown, toWorld, paint);
    } else {
        Vec2 full = GetSize();
        batch.Sprite(
            *shown, toWorld, {-shown->pivot.x * full.x, -shown->pivot.y * full.y, full.x, full.y}, mode, .01f, paint);
    }
}

}  // namespace Engine
