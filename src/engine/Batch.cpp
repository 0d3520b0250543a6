#include "engine/Batch.h"
#include "engine/Material.h"

namespace Engine {

static std::uint8_t Byte(float v) { return std::uint8_t(Clamp01(v) * 255 + .5f); }
static std::uint16_t Word(float v) { return std::uint16_t(Clamp01(v) * 65535 + .5f); }
static std::int16_t Short(float v) { return std::int16_t(std::max(-32767.f, std::min(v, 32767.f))); }

constexpr float ShineUnit = 4096;  // as in the shader
constexpr float ShineSlant = .35f, ShineMargin = .5f;

static Rect Bounds(const Vec2 (&c)[4]) {
    float left = std::min(std::min(c[0].x, c[1].x), std::min(c[2].x, c[3].x));
    float low = std::min(std::min(c[0].y, c[1].y), std::min(c[2].y, c[3].y));
    float right = std::max(std::max(c[0].x, c[1].x), std::max(c[2].x, c[3].x));
    float high = std::max(std::max(c[0].y, c[1].y), std::max(c[2].y, c[3].y));
    return {left, low, right - left, high - low};
}
static bool Covers(const Rect& outer, const Rect& r) {
    return r.x >= outer.x && r.y >= outer.y && r.Right() <= outer.Right() && r.Top() <= outer.Top();
}

void Batch::Begin(const Rect& newView, float newPixelsPerUnit) {
    view = newView;
    pixelsPerUnit = newPixelsPerUnit;
    quads.clear();
    covers.clear();
    steps.clear();
    bent = {};
    clips.clear();
    isClipped = false;
    alpha = 1;
}

void Batch::SetWay(Way to, int reference) {
    if (!steps.empty() && steps.back().way == to && steps.back().reference == reference) return;
    Step& step = steps.emplace_back();
    step.firstQuad = int(quads.size());
    step.way = to;
    step.reference = reference;
}

bool Batch::UseMaterial(const Look& look, const Affine& m, const Rect& over, float pixel) {
    const bool fills = look.material->GetKind() == Material::Kind::Fill;
    if (!fills && !(look.displacement > 0)) return false;
    if (steps.empty() || steps.back().way == Way::Stencil || steps.back().way == Way::Inside) return fills;
    Step& step = steps.emplace_back();
    step.firstQuad = int(quads.size());
    step.way = fills ? Way::Fill : Way::Wave;
    step.material = look.material;
    step.displacement = look.displacement;
    const Vec2 middle = over.Center();
    step.toWorld = m * Affine{pixel, 0, 0, pixel, middle.x, middle.y};
    step.bounds = Bounds({m * Vec2(over.x, over.y), m * Vec2(over.Right(), over.y), m * Vec2(over.Right(), over.Top()),
        m * Vec2(over.x, over.Top())});
    if (!fills) {
        const Rect all = bent.width > 0 ? bent : step.bounds;
        const float left = std::min(all.x, step.bounds.x), low = std::min(all.y, step.bounds.y);
        bent = {
            left, low, std::max(all.Right(), step.bounds.Right()) - left, std::max(all.Top(), step.bounds.Top()) - low};
    }
    return true;
}

int Batch::PageOf(const Texture* texture) {
    if (steps.empty()) steps.emplace_back();
    Step* step = &steps.back();
    if (!texture) return 0;
    for (int i = 0; i < step->pages; i++)
        if (step->page[i] == texture) return i;
    // A large picture of its own goes alone, since every page of a step costs all that the step draws.
    bool large = texture->IsLarge();
    if (step->pages == Step::MaxPages || (step->pages && (large || step->large))) {
        Step next;
        next.firstQuad = int(quads.size());
        next.way = step->way;
        next.reference = step->reference;
        step = &steps.emplace_back(next);
    }
    step->large = large;
    step->page[step->pages] = texture;
    return step->pages++;
}

void Batch::Put(const Quad4& quad) {
    quads.push_back(quad);
    steps.back().quads++;
}

/// Cuts a convex shape at the four sides of a rectangle; what remains goes out as quads around its first corner.
void Batch::PutClipped(const Quad4& quad, const Rect& clip) {
    Vertex shape[8], cut[8];
    int count = 4;
    std::copy(quad.corners, quad.corners + 4, shape);
    auto side = [&](auto&& inside) {  // how far a vertex lies inside
        int kept = 0;
        for (int i = 0; i < count; i++) {
            const Vertex &a = shape[i], &b = shape[(i + 1) % count];
            float da = inside(a), db = inside(b);
            if (da >= 0) cut[kept++] = a;
            if ((da >= 0) == (db >= 0)) continue;
            float t = da / (da - db);
            auto mix = [t](auto from, auto to) { return static_cast<decltype(from)>(from + (to - from) * t + .5f); };
            Vertex& v = cut[kept++] = a;
            v.x = a.x + (b.x - a.x) * t, v.y = a.y + (b.y - a.y) * t;
            v.u = mix(a.u, b.u), v.v = mix(a.v, b.v), v.shine = mix(a.shine, b.shine);
            v.red = mix(a.red, b.red), v.green = mix(a.green, b.green), v.blue = mix(a.blue, b.blue),
            v.alpha = mix(a.alpha, b.alpha);
        }
        count = kept;
        std::copy(cut, cut + count, shape);
    };
    side([&](const Vertex& v) { return v.x - clip.x; });
    side([&](const Vertex& v) { return clip.Right() - v.x; });
    side([&](const Vertex& v) { return v.y - clip.y; });
    side([&](const Vertex& v) { return clip.Top() - v.y; });
    for (int i = 1; i + 1 < count; i += 2) Put({{shape[0], shape[i], shape[i + 1], shape[std::min(i + 2, count - 1)]}});
}

void Batch::Cover(const Texture* page, const Vec2 (&c)[4], const Rect& uv, const Rect& opaque) {
    Rect r = uv.Intersect(opaque);
    if (!(r.width > 0 && r.height > 0)) return;
    Vec2 right = (c[1] - c[0]) / uv.width, up = (c[3] - c[0]) / uv.height;
    constexpr float worth = 200;  // pixels of the screen
    if (std::abs((right.x * up.y - right.y * up.x) * r.width * r.height) * pixelsPerUnit * pixelsPerUnit < worth)
        return;
    Vec2 low = c[0] + right * (r.x - uv.x) + up * (uv.Top() - r.Top());
    right = right * r.width, up = up * r.height;
    covers.push_back({{low, low + right, low + right + up, low + up}, int(quads.size()), page});
}

/// What all corners of a shape share.
Batch::Vertex Batch::Dress(const Texture* texture, const Vec2 (&c)[4], const Rect& uv, const Paint& paint) {
    Vertex v{};
    v.highlight = Byte(paint.look.highlight);
    v.grayscale = Byte(paint.look.grayscale);
    if (v.grayscale) {
        const Vec3 weights = paint.look.grayWeights;
        for (int i = 0; const float weight : {weights.x, weights.y, weights.z}) v.grayWeights[i++] = Byte(weight);
    }
    v.shine = Short(-8 * ShineUnit);
    if (!texture) {
        v.sharpness = -1;
    } else if (texture->GetKind() == Texture::Kind::Distance) {
        // Screen pixels that a texture pixel takes, so that edges are as sharp as the screen at every size.
        float across = (c[1] - c[0]).Length() * pixelsPerUnit / std::max(1.f, uv.width * texture->GetWidth());
        float reach = 2 * texture->GetSpread();
        v.edge = Byte(.5f - paint.grow / reach);
        v.sharpness = Short(std::max(1.f, 64 * reach * across / (1 + paint.soft * across)));
    }
    v.page = std::uint8_t(PageOf(texture));
    return v;
}

void Batch::Emit(const Texture* texture, const Vec2 (&c)[4], const Rect& uv, const Paint& paint, const Rect& shinePart,
    const Rect& opaque) {
    Rect bounds = Bounds(c);
    if (!Touches(bounds, view)) return;
    bool whole = !isClipped;
    if (isClipped) {
        bool seen = false;
        for (const Rect& clip : clips) {
            seen |= Touches(bounds, clip);
            whole |= Covers(clip, bounds);
        }
        if (!seen) return;
    }

    const Vertex common = Dress(texture, c, uv, paint);
    auto tinted = [&](const Color& color) {
        Vertex v = common;
        const float a = Clamp01(color.a * alpha);
        v.red = Byte(color.r * a), v.green = Byte(color.g * a), v.blue = Byte(color.b * a);
        v.alpha = Byte(a * (1 - paint.additive));
        return v;
    };
    const Vertex low = tinted(paint.bottom), high = paint.top == paint.bottom ? low : tinted(paint.top);
    const std::uint16_t left = Word(uv.x), right = Word(uv.Right()), top = Word(uv.y), bottom = Word(uv.Top());
    auto at = [](Vec2 place, std::uint16_t u, std::uint16_t v, const Vertex& look) {
        Vertex vertex = look;
        vertex.x = place.x, vertex.y = place.y, vertex.u = u, vertex.v = v;
        return vertex;
    };
    Quad4 quad{at(c[0], left, bottom, low), at(c[1], right, bottom, low), at(c[2], right, top, high),
        at(c[3], left, top, high)};
    if (paint.look.shine >= 0) {
        // The light crosses the whole picture from left to right, leaning forward.
        const float middle = Lerp(-ShineMargin - ShineSlant, 1 + ShineMargin, paint.look.shine);
        for (int i = 0; i < 4; i++) {
            float x = i == 1 || i == 2 ? shinePart.Right() : shinePart.x, y = i < 2 ? shinePart.y : shinePart.Top();
            quad.corners[i].shine = Short((x - ShineSlant * y - middle) * ShineUnit);
        }
    }
    if (whole) {
        if (opaque.width > 0 && !quads.empty() && low.alpha == 255 && high.alpha == 255 &&
            (steps.back().way == Way::Paint || steps.back().way == Way::Fill) &&
            !(bent.width > 0 && Touches(bounds, bent)))
            Cover(texture, c, uv, opaque);
        return Put(quad);
    }
    for (const Rect& clip : clips)
        if (Touches(bounds, clip)) PutClipped(quad, clip);
}

void Batch::Quad(const Texture* texture, const Vec2 (&corners)[4], const Rect& uv, const Paint& paint) {
    Emit(texture, corners, uv, paint, {0, 0, 1, 1});
}

void Batch::Quad(const Texture* texture, const Affine& m, const Rect& r, const Rect& uv, const Paint& paint) {
    Emit(texture, {m * Vec2(r.x, r.y), m * Vec2(r.Right(), r.y), m * Vec2(r.Right(), r.Top()), m * Vec2(r.x, r.Top())},
        uv, paint, {0, 0, 1, 1});
}

void Batch::Sprite(const Engine::Sprite& s, const Affine& m, const Paint& paint) {
    if (!s.texture) return;
    constexpr float unit = .01f;
    const Rect whole{-s.pivot.x * s.size.x * unit, -s.pivot.y * s.size.y * unit, s.size.x * unit, s.size.y * unit};
    if (paint.look.material && !UseMaterial(paint.look, m, whole, unit)) return;
    Rect r{(s.trimmed.x - s.pivot.x * s.size.x) * unit, (s.trimmed.y - s.pivot.y * s.size.y) * unit,
        s.trimmed.width * unit, s.trimmed.height * unit};
    Emit(s.texture,
        {m * Vec2(r.x, r.y), m * Vec2(r.Right(), r.y), m * Vec2(r.Right(), r.Top()), m * Vec2(r.x, r.Top())}, s.uv,
        paint, {0, 0, 1, 1}, s.opaque);
}

void Batch::Sprite(
    const Engine::Sprite& s, const Affine& m, const Rect& over, DrawMode mode, float sliceScale, const Paint& paint) {
    if (!(s.size.x > 0 && s.size.y > 0) || !(over.width > 0 && over.height > 0)) return;
    if (paint.look.material && !UseMaterial(paint.look, m, over, sliceScale)) return;
    // A piece between four lines of the untrimmed picture (fractions, from the lower left) over a part of the
    // rectangle.
    auto piece = [&](Rect part, Rect place) {
        Rect pixels{
            s.trimmed.x / s.size.x, s.trimmed.y / s.size.y, s.trimmed.width / s.size.x, s.trimmed.height / s.size.y};
        Rect seen = part.Intersect(pixels);
        if (!(seen.width > 0 && seen.height > 0)) return;
        Vec2 stretch{place.width / part.width, place.height / part.height};
        Rect r{place.x + (seen.x - part.x) * stretch.x, place.y + (seen.y - part.y) * stretch.y, seen.width * stretch.x,
            seen.height * stretch.y};
        Rect uv{s.uv.x + (seen.x - pixels.x) / pixels.width * s.uv.width,
            s.uv.y + (pixels.Top() - seen.Top()) / pixels.height * s.uv.height, seen.width / pixels.width * s.uv.width,
            seen.height / pixels.height * s.uv.height};
        Rect shine{
            (r.x - over.x) / over.width, (r.y - over.y) / over.height, r.width / over.width, r.height / over.height};
        Emit(s.texture,
            {m * Vec2(r.x, r.y), m * Vec2(r.Right(), r.y), m * Vec2(r.Right(), r.Top()), m * Vec2(r.x, r.Top())}, uv,
            paint, shine, s.opaque);
    };

    if (mode == DrawMode::Tiled) {
        Vec2 tile = s.size * sliceScale;
        if (!(over.width / tile.x * over.height / tile.y < 4096)) return;
        for (float y = 0; y < over.height - 1e-4f; y += tile.y)
            for (float x = 0; x < over.width - 1e-4f; x += tile.x) {
                float w = std::min(tile.x, over.width - x), h = std::min(tile.y, over.height - y);
                piece({0, 0, w / tile.x, h / tile.y}, {over.x + x, over.y + y, w, h});
            }
        return;
    }
    if (mode == DrawMode::Simple || !s.HasSlices()) return piece({0, 0, 1, 1}, over);

    // Edges keep their size until they don't fit any more, then shrink together.
    float fit = std::min(
        {sliceScale, over.width / std::max(1.f, s.left + s.right), over.height / std::max(1.f, s.top + s.bottom)});
    float fromX[4] = {0, s.left / s.size.x, 1 - s.right / s.size.x, 1};
    float fromY[4] = {0, s.bottom / s.size.y, 1 - s.top / s.size.y, 1};
    float toX[4] = {over.x, over.x + s.left * fit, over.Right() - s.right * fit, over.Right()};
    float toY[4] = {over.y, over.y + s.bottom * fit, over.Top() - s.top * fit, over.Top()};
    for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++) {
            Rect part{fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]};
            Rect place{toX[x], toY[y], toX[x + 1] - toX[x], toY[y + 1] - toY[y]};
            if (part.width > 1e-5f && part.height > 1e-5f && place.width > 1e-5f && place.height > 1e-5f)
                piece(part, place);
        }
}

}  // namespace Engine
