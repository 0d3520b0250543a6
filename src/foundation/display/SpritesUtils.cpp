#include "foundation/display/SpritesUtils.h"
#include "engine/Camera.h"

namespace Games {

static Engine::Vec2 ViewSize() {
    double height = 2. * Engine::Camera::GetSize();
    Engine::Vec2 screen = Engine::Screen::GetSize();
    return {float(height / screen.y * screen.x), float(height)};
}

static Engine::Vec2 PictureSize(Engine::SpriteRenderer* sprite) {
    const Engine::Vec2 size = sprite->GetSize();  // whatever its scale is now
    return {std::max(size.x, .0001f), std::max(size.y, .0001f)};
}

static void Place(Engine::SpriteRenderer* sprite, Engine::Vec3 scale, Engine::Vec2 position) {
    sprite->GetTransform().SetLocalScale(scale);
    sprite->GetTransform().SetLocalPosition(position);
}

void SpritesUtils::StretchTop(Engine::SpriteRenderer* sprite) {
    Place(sprite, {ViewSize().x / PictureSize(sprite).x, 1, 0}, {});
    sprite->GetTransform().SetLocalPosition(Engine::Vec3(0, Engine::Camera::GetSize(), 0));
}

void SpritesUtils::StretchLeft(Engine::SpriteRenderer* sprite) {
    float s = ViewSize().y / PictureSize(sprite).y;
    Place(sprite, {s, s, 0}, {-ViewSize().x / 2, 0});
}

void SpritesUtils::StretchRight(Engine::SpriteRenderer* sprite) {
    float s = ViewSize().y / PictureSize(sprite).y;
    Place(sprite, {s, s, 0}, {ViewSize().x / 2, 0});
}

void SpritesUtils::StretchCenter(Engine::SpriteRenderer* sprite) {
    if (!sprite->GetSprite()) return;
    Engine::Vec2 view = ViewSize(), picture = sprite->GetSprite()->size / 100;
    float s = std::max(view.x / picture.x, view.y / picture.y);
    // What a background has beyond the design screen is margin: it is shown only where the screen is longer or wider.
    constexpr Engine::Vec2 design{10.8f, 19.2f};
    if (picture.x >= design.x && picture.y >= design.y) s = std::max(s, std::min(view.x / design.x, view.y / design.y));
    if (sprite->GetTransform().AsRect()) s *= 100;
    Place(sprite, {s, s, 0}, {});
}

void SpritesUtils::StretchCenter(Engine::Image* image) {
    Engine::RectTransform* rect = image->GetTransform().AsRect();
    if (!rect) throw std::bad_cast();
    if (const Engine::Sprite* sprite = image->GetSprite())
        rect->SetSizeDelta({rect->GetSizeDelta().x, sprite->size.y * (rect->GetWidth() / sprite->size.x)});
}

void SpritesUtils::StretchFullScreen(Engine::SpriteRenderer* sprite) {
    if (sprite->GetTransform().AsRect()) Place(sprite, {2160, 3840, 0}, {});
}

}  // namespace Games
