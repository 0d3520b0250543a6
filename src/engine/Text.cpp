#include "engine/Text.h"
#include "engine/Batch.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Font.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <charconv>
#include <map>

namespace Engine {

static Registered<Text> registered("Text");

namespace {

struct Styles {
    std::map<std::string, TextStyle, std::less<>> all;
    Styles() {
        Json json = Files::ReadShippedJson("settings/text_styles.json");
        for (auto& [name, style] : json.Entries()) Fields::Read(style, all[name], "settings/text_styles.json: " + name);
    }
};
Static<Styles> styles;

/// Sprites that texts name by number.
constexpr std::pair<int, std::string_view> Pictures[] = {
    {0, "icon_heart"}, {2, "icon_coin"}, {4, "icon_gem"}, {5, "icon_infinity"}};

}  // namespace

void TextStyle::Describe(Fields& f) {
    f("Top", top)("Bottom", bottom)("Stroke", stroke)("StrokeWidth", strokeWidth)("Lip", lip)("Weight", weight)(
        "Spacing", spacing);
}

const TextStyle* TextStyle::Find(std::string_view name) {
    auto found = styles->all.find(name);
    if (found == styles->all.end()) {
        Log::Error("There is no text style \"{0}\"", name);
        found = styles->all.emplace(std::string(name), TextStyle()).first;
    }
    return &found->second;
}

void Text::Changed() {
    unread = true;
    fittedArea = {-1, -1};
    Touch();
    SceneObject* parent = GetObject().GetParent();
    if (auto* group = parent ? parent->Get<LayoutGroup>() : nullptr) group->SetDirty();
}
void Text::SetText(std::string_view to) {
    if (text == to) return;
    text = to;
    Changed();
}
void Text::SetSize(float pixels) {
    if (size == pixels) return;
    size = pixels;
    Changed();
}
void Text::SetStyle(std::string_view name) {
    if (style == name) return;
    style = name;
    Changed();
}
void Text::SetAlign(Align horizontal, VerticalAlign vertical) {
    align = horizontal, verticalAlign = vertical;
    Touch();
}
void Text::Describe(Fields& f) {
    Graphic::Describe(f);
    f("Text", text)("Size", size)("Style", style)("Align", align)("VerticalAlign", verticalAlign)("Wraps", wraps)(
        "Smallest", smallest);
    if (f.IsReading()) unread = true, fittedArea = {-1, -1};
}

// ---------------------------------------------------------------- reading

void Text::ReadRun(unsigned from, unsigned to, float scale, const Color* tint) const {
    static Static<std::vector<Font::Glyph>> shaped;
    float spacing = TextStyle::Find(style)->spacing;
    while (from < to) {
        auto end = std::min<std::size_t>(text.find('\n', from), to);
        shaped->clear();
        Font::Shape(std::string_view(text).substr(from, end - from), from, *shaped);
        for (const Font::Glyph& g : *shaped)
            items.push_back({text[g.letter] == ' ' ? Item::Blank : Item::Glyph, tint != nullptr, g.id,
                (g.advance + spacing) * scale, scale, g.offset * scale, tint ? *tint : Color(), nullptr});
        if (end < to) items.push_back({Item::Break, false, 0, 0, scale, {}, {}, nullptr});
        from = unsigned(end) + 1;
    }
}

void Text::Read() const {
    if (!unread) return;
    unread = false;
    items.clear();
    float scale = 1;
    Color tint;
    bool tinted = false;
    unsigned start = 0, size = unsigned(text.size());
    auto finish = [&](unsigned end) { ReadRun(start, end, scale, tinted ? &tint : nullptr); };
    for (auto open = text.find('<'); open != std::string::npos; open = text.find('<', open + 1)) {
        auto close = text.find('>', open);
        if (close == std::string::npos) break;
        std::string_view tag = std::string_view(text).substr(open + 1, close - open - 1);
        float newScale = scale;
        Color newTint = tint;
        bool newTinted = tinted;
        const Sprite* sprite = nullptr;
        if (tag.starts_with("size=") && tag.ends_with("%")) {
            int percent = 100;
            std::from_chars(tag.data() + 5, tag.data() + tag.size(), percent);
            newScale = float(percent) / 100;
        } else if (tag == "/size") {
            newScale = 1;
        } else if (tag.starts_with("color=#")) {
            unsigned bits = 0;
            std::from_chars(tag.data() + 7, tag.data() + std::min<std::size_t>(tag.size(), 13), bits, 16);
            newTint = {float(bits >> 16 & 255) / 255, float(bits >> 8 & 255) / 255, float(bits & 255) / 255, 1};
            newTinted = true;
        } else if (tag == "/color") {
            newTinted = false;
        } else if (tag.starts_with("sprite")) {
            if (auto name = tag.find("name=\""); name != std::string_view::npos) {
                sprite = Sprites::Find(tag.substr(name + 6, tag.find('"', name + 6) - name - 6));
            } else {
                int number = -1;
                if (tag.size() > 7) std::from_chars(tag.data() + 7, tag.data() + tag.size(), number);
                for (auto& [n, picture] : Pictures)
                    if (n == number) sprite = Sprites::Find(picture);
            }
            finish(unsigned(open));
            Vec2 wide = sprite ? sprite->size / std::max(1.f, sprite->size.y) : Vec2(1, 1);
            // A little air on both sides, or it sticks to the figure beside it.
            items.push_back({Item::Picture, false, 0, (wide.x * 1.12f + .3f) * scale, scale * 1.12f, {}, {}, sprite});
            start = unsigned(close) + 1;
            continue;
        } else {
            continue;  // no tag of ours: a text with a "<" in it
        }
        finish(unsigned(open));
        scale = newScale, tint = newTint, tinted = newTinted;
        start = unsigned(close) + 1;
    }
    finish(size);
}

void Text::Wrap(float width) const {
    Read();
    fittedArea = {-1, -1};
    lines.clear();
    int from = 0, blank = -1, count = int(items.size());
    float x = 0, atBlank = 0, ink = 0;
    auto end = [&](int to, float w) {
        float largest = 0;
        for (int i = from; i < to; i++)
            if (items[i].kind == Item::Glyph) largest = std::max(largest, items[i].scale);
        lines.push_back({from, to, w, Font::LineHeight * (largest > 0 ? largest : 1)});
    };
    for (int i = 0; i < count; i++) {
        const Item& item = items[i];
        if (item.kind == Item::Break) {
            end(i, ink);
            from = i + 1, x = ink = 0, blank = -1;
            continue;
        }
        if (item.kind == Item::Blank) {
            if (i == from && from > 0 && items[from - 1].kind != Item::Break) {
                from = i + 1;  // a line that was wrapped never begins with a blank
                continue;
            }
            blank = i, atBlank = ink;
            x += item.advance;
            continue;
        }
        x += item.advance;
        ink = x;
        if (width > 0 && x > width + .001f && blank > from) {
            end(blank, atBlank);
            i = blank;
            from = blank + 1, x = ink = 0, blank = -1;
        }
    }
    end(count, ink);
}

float Text::Widest() const {
    float widest = 0;
    for (const Range& line : lines) widest = std::max(widest, line.width);
    return widest;
}
float Text::Height() const {
    float height = 0;
    for (const Range& line : lines) height += line.height;
    return height;
}

Vec2 Text::Area() const {
    const RectTransform* rect = GetObject().GetRect();
    return rect ? rect->GetSize() : Vec2();
}

float Text::Fit() const {
    Vec2 area = Area();
    if (area == fittedArea) return fittedScale;
    fittedScale = FitTo(area);
    fittedArea = area;
    return fittedScale;
}
float Text::FitTo(Vec2 area) const {
    if (area.x <= 0 || size <= 0) {
        Wrap(0);
        return 1;
    }
    // Alone in its line a text may be higher than its rectangle: the rectangle then only tells its place.
    for (float scale = 1;; scale -= .04f) {
        bool last = scale <= smallest + .001f;
        if (last) scale = std::min(1.f, std::max(smallest, .05f));
        Wrap(wraps ? area.x / (size * scale) : 0);
        bool fits = Widest() * size * scale <= area.x + .5f &&
            (lines.size() == 1 || (Height() - .25f) * size * scale <= area.y);
        if (!fits && !last) continue;
        if (wraps && lines.size() > 1) Balance(area.x / (size * scale));
        return scale;
    }
}

void Text::Balance(float width) const {
    const std::size_t count = lines.size();
    float narrow = width / 2;
    for (int i = 0; i < 6; i++) {
        const float middle = (narrow + width) / 2;
        Wrap(middle);
        (lines.size() > count || Widest() > middle ? narrow : width) = middle;
    }
    Wrap(width);
}

Vec2 Text::GetPreferredSize(float width) const {
    Wrap(width > 0 && size > 0 ? width / size : 0);
    return Vec2(Widest(), Height()) * size;
}

std::vector<Text::Line> Text::GetLines() const {
    float scale = Fit();
    std::vector<Line> all;
    for (const Range& line : lines)
        all.push_back({line.width * size * scale, line.height * size * scale, line.to - line.from});
    return all;
}

// ---------------------------------------------------------------- drawing

Rect Text::GetBounds() const {
    if (GetObject().GetRect()) return Graphic::GetBounds();
    Vec2 half = GetPreferredSize() / 200, scale = GetTransform().GetWorldScale();
    Vec3 at = GetTransform().GetPosition();
    half = {half.x * std::abs(scale.x), half.y * std::abs(scale.y)};
    return {at.x - half.x, at.y - half.y, 2 * half.x, 2 * half.y};
}

void Text::SetArc(const Arc& to) {
    if (arc == to) return;
    arc = to;
    Touch();
}

void Text::Draw(Batch& batch) {
    if (text.empty() || color.a <= 0) return;
    float em = size * Fit();
    Affine place = GetTransform().ToWorld();
    Rect area;
    if (const RectTransform* rect = GetObject().GetRect()) area = rect->GetRect();
    else place = place * Affine{.01f, 0, 0, .01f, 0, 0};
    const TextStyle& look = *TextStyle::Find(style);

    float height = Height() * em;
    float top = area.y + area.height / 2 + height / 2;
    if (verticalAlign == VerticalAlign::Top) top = area.Top();
    if (verticalAlign == VerticalAlign::Bottom) top = area.y + height;

    float widest = 0;
    for (const Range& line : lines) widest = std::max(widest, line.width * em);
    // Takes a letter from the straight line to its place on the arc.
    auto bent = [&](const Range& line, float letter, float baseline) {
        if (!arc.radius || !(widest > 0)) return place;
        float turn = Radians(arc.middle + (letter - area.Center().x) / widest * line.width * em * arc.spread);
        float radius = arc.radius - lines[0].height * em * float(&line - lines.data());
        Vec2 to{std::cos(turn) * radius, -std::sin(turn) * radius - arc.radius};
        return place * Affine::Place(to, -Degrees(turn) - 90, {1, 1}) * Affine{1, 0, 0, 1, -letter, -baseline};
    };
    auto pass = [&](float grow, float drop, bool isFill) {
        float lineTop = top - drop * em;
        for (const Range& line : lines) {
            // Capitals stand in the middle of their line.
            float capitals = Font::CapHeight * em * line.height / Font::LineHeight;
            float baseline = lineTop - line.height * em / 2 - capitals / 2;
            lineTop -= line.height * em;
            float x = area.x +
                (area.width - line.width * em) *
                    (align == Align::Left           ? 0
                            : align == Align::Right ? 1
                                                    : .5f);
            for (int i = line.from; i < line.to; i++) {
                const Item& item = items[i];
                float pen = x + item.offset.x * em;
                x += item.advance * em;
                if (item.kind == Item::Picture && isFill && item.sprite) {
                    const Vec2 size = item.sprite->size * (item.scale * em / std::max(1.f, item.sprite->size.y));
                    const float middle = pen + item.advance * em / 2;
                    batch.Sprite(*item.sprite, bent(line, middle, baseline),
                        Rect{middle - size.x / 2, baseline + (Font::CapHeight * em - size.y) / 2, size.x, size.y},
                        DrawMode::Simple, 1, Paint(Color{1, 1, 1, color.a}, this->look));
                }
                if (item.kind != Item::Glyph) continue;
                const Font::Picture& picture = Font::Find(item.id);
                if (!picture.page) continue;
                float k = em * item.scale, y = baseline + item.offset.y * em;
                Rect over{pen + picture.place.x * k, y + picture.place.y * k, picture.place.width * k,
                    picture.place.height * k};
                Paint paint(look.stroke * color, this->look);
                if (isFill) {
                    auto at = [&](float y0) { return Clamp01(1 - (y0 - baseline) / capitals); };
                    auto mix = [&](float t) {
                        Color a = look.top, b = look.bottom;
                        return Color{Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)} *
                            color;
                    };
                    paint.top = item.tinted ? item.color.WithAlpha(color.a) : mix(at(over.Top()));
                    paint.bottom = item.tinted ? item.color.WithAlpha(color.a) : mix(at(over.y));
                }
                paint.grow = grow * Font::PagePixels;
                batch.Quad(
                    picture.page, bent(line, over.x + over.width / 2, baseline + drop * em), over, picture.uv, paint);
            }
        }
    };
    if (look.stroke.a > 0 && look.strokeWidth > 0) {
        if (look.lip > 0) pass(look.strokeWidth / 2, look.lip, false);
        pass(look.strokeWidth / 2, 0, false);
    }
    pass(look.weight / 2, 0, true);
}

}  // namespace Engine
