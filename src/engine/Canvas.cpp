#include "engine/Canvas.h"
#include "engine/Batch.h"
#include "engine/Camera.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "engine/Static.h"

namespace Engine {

static Registered<Canvas> canvas("Canvas");
static Registered<CanvasGroup> canvasGroup("CanvasGroup");
static Registered<RectMask> rectMask("RectMask");
static Registered<Image> image("Image");

static Static<std::vector<Canvas*>> canvases;

void Canvas::SetLayer(SortingLayer to) { layer = to; }
void Canvas::SetOrder(int to) { order = to; }
float Canvas::GetScale() const { return GetTransform().GetLocalScale().x; }
void Canvas::Describe(Fields& f) { f("Layer", layer)("Order", order); }

void Canvas::Created() { Fit(); }
void Canvas::Enabled() {
    canvases->push_back(this);
    Fit();
}
void Canvas::Disabled() { std::erase(*canvases, this); }
std::span<Canvas* const> Canvas::GetAll() { return *canvases; }

void Canvas::FitAll() {
    for (Canvas* one : *canvases) one->Fit();
}

void Canvas::SetWorldSpace(bool on) {
    if (on) {
        worldSpace = false;
        Fit();
    }
    worldSpace = on;
    if (!on) Fit();
}

void Canvas::Fit() {
    RectTransform* rect = GetObject().GetRect();
    if (worldSpace || !rect) return;
    Vec2 screen = Screen::GetSize();
    Vec2 size = screen / std::min(screen.x / 1080, screen.y / 1920);
    rect->SetAnchors({.5f, .5f}, {.5f, .5f});
    rect->SetPivot({.5f, .5f});
    rect->SetSizeDelta(size);
    float scale = 2 * Camera::GetSize() / size.y;
    rect->SetLocalScale({scale, scale, scale});
    rect->SetPosition(Camera::GetPosition());
}

void CanvasGroup::SetAlpha(float to) { alpha = to; }
void CanvasGroup::Describe(Fields& f) { f("Alpha", alpha)("TakesTouches", TakesTouches); }

// ---------------------------------------------------------------- pictures

Rect Graphic::GetBounds() const {
    const RectTransform* rect = GetObject().GetRect();
    if (!rect) return {};
    Rect r = rect->GetRect();
    const Affine& m = rect->ToWorld();
    Vec2 a = m * Vec2(r.x, r.y), b = m * Vec2(r.Right(), r.y), c = m * Vec2(r.x, r.Top()),
         d = m * Vec2(r.Right(), r.Top());
    float left = std::min({a.x, b.x, c.x, d.x}), low = std::min({a.y, b.y, c.y, d.y});
    return {left, low, std::max({a.x, b.x, c.x, d.x}) - left, std::max({a.y, b.y, c.y, d.y}) - low};
}
void Graphic::Describe(Fields& f) {
    Renderer::Describe(f);
    f("TakesTouches", TakesTouches);
}

void Image::SetSprite(const Sprite* to) {
    if (sprite == to && spriteName.empty()) return;
    sprite = to;
    spriteName = to ? to->name : "";
    Touch();
}
void Image::SetSprite(std::string_view name) {
    if (name == spriteName && (sprite || name.empty())) return;
    spriteName = name;
    sprite = name.empty() ? nullptr : Sprites::Find(name);
    if (!sprite && !name.empty()) Log::Error("There is no sprite \"{0}\"", name);
    Touch();
}
void Image::SetMode(DrawMode to) {
    mode = to;
    Touch();
}
void Image::SetFill(float to) {
    fill = Clamp01(to);
    Touch();
}
void Image::SetNativeSize() {
    if (const Sprite* s = GetSprite(); s && GetObject().GetRect()) GetObject().GetRect()->SetSize(s->size);
}
void Image::Describe(Fields& f) {
    Graphic::Describe(f);
    f("Sprite", spriteName)("Mode", mode)("KeepsAspect", KeepsAspect)("Fill", fill)("SliceScale", sliceScale);
    if (f.IsReading()) sprite = nullptr;
}

void Image::Draw(Batch& batch) {
    const RectTransform* transform = GetObject().GetRect();
    if (!transform || color.a <= 0 || fill <= 0) return;
    Rect area = transform->GetRect();
    const Sprite* s = GetSprite();
    if (!s) {
        // A name without a picture shows nothing rather than a white box.
        if (spriteName.empty())
            batch.Quad(nullptr, transform->ToWorld(), {area.x, area.y, area.width * fill, area.height}, {},
                Paint(color, look));
        return;
    }
    if (KeepsAspect && s->size.x > 0 && s->size.y > 0) {
        float k = std::min(area.width / s->size.x, area.height / s->size.y);
        Vec2 fitted = s->size * k, middle = area.Center();
        area = {middle.x - fitted.x / 2, middle.y - fitted.y / 2, fitted.x, fitted.y};
    }
    if (fill < 1 && mode == DrawMode::Simple && s->size.x > 0) {
        Vec2 k{area.width / s->size.x, area.height / s->size.y};
        Rect shown{
            area.x + s->trimmed.x * k.x, area.y + s->trimmed.y * k.y, s->trimmed.width * k.x, s->trimmed.height * k.y};
        float part = Clamp01((area.x + area.width * fill - shown.x) / std::max(.001f, shown.width));
        batch.Quad(s->texture, transform->ToWorld(), {shown.x, shown.y, shown.width * part, shown.height},
            {s->uv.x, s->uv.y, s->uv.width * part, s->uv.height}, Paint(color, look));
        return;
    }
    area.width *= fill;
    batch.Sprite(*s, transform->ToWorld(), area, mode, sliceScale, Paint(color, look));
}

}  // namespace Engine
