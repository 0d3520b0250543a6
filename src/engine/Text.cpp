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

void Text::ReadRun(unsigned from, unsigned to, const Run& run) const {
    static Static<std::vector<Font::Glyph>> shaped;
    float spacing = TextStyle::Find(style)->spacing;
    while (from < to) {
        auto end = std::min<std::size_t>(text.find('\n', from), to);
        shaped->clear();
        Font::Shape(std::string_view(text).substr(from, end - from), from, *shaped);
        for (const Font::Glyph& g : *shaped)
            items.push_back({text[g.letter] == ' ' ? Item::Blank : Item::Glyph, g.id, (g.advance + spacing) * run.scale,
                run.scale, g.offset * run.scale, run.tint, nullptr});
        if (end < to) items.push_back({Item::Break, 0, 0, run.scale, {}, {}, nullptr});
        from = unsigned(end) + 1;
    }
}

/// False when it is no tag of ours: a text with a "<" in it.
bool Text::Run::Read(std::string_view tag) {
    if (tag.starts_with("size=") && tag.ends_with("%")) {
        int percent = 100;
        std::from_chars(tag.data() + 5, tag.data() + tag.size(), percent);
        scale = float(percent) / 100;
    } else if (tag == "/size") {
        scale = 1;
    } else if (tag.starts_with("color=#")) {
        unsigned bits = 0;
        std::from_chars(tag.data() + 7, tag.data() + std::min<std::size_t>(tag.size(), 13), bits, 16);
        tint = {float(bits >> 16 & 255) / 255, float(bits >> 8 & 255) / 255, float(bits & 255) / 255, 1};
    } else if (tag == "/color") {
        tint.reset();
    } else {
        return false;
    }
    return true;
}

static const Sprite* FindPicture(std::string_view tag) {
    if (auto name = tag.find("name=\""); name != std::string_view::npos)
        return Sprites::Find(tag.substr(name + 6, tag.find('"', name + 6) - name - 6));
    int number = -1;
    if (tag.size() > 7) std::from_chars(tag.data() + 7, tag.data() + tag.size(), number);
    for (auto& [n, picture] : Pictures)
        if (n == number) return Sprites::Find(picture);
    return nullptr;
}

void Text::Read() const {
    if (!unread) return;
    unread = false;
    items.clear();
    Run run;
    std::size_t start = 0;
    for (auto open = text.find('<'); open != std::string::npos; open = text.find('<', open + 1)) {
        auto close = text.find('>', open);
        if (close == std::string::npos) break;
        std::string_view tag = std::string_view(text).substr(open + 1, close - open - 1);
        Run next = run;
        const bool isPicture = tag.starts_with("sprite");
        if (!isPicture && !next.Read(tag)) continue;
        ReadRun(unsigned(start), unsigned(open), run);
        if (isPicture) {
            const Sprite* sprite = FindPicture(tag);
            Vec2 wide = sprite ? sprite->size / std::max(1.f, sprite->size.y) : Vec2(1, 1);
            // A little air on both sides, or it sticks to the figure beside it.
            items.push_back({Item::Picture, 0, (wide.x * 1.12f + .3f) * run.scale, run.scale * 1.12f, {}, {}, sprite});
        }
        run = next;
        start = close + 1;
    }
    ReadRun(unsigned(start), unsigned(text.size()), run);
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
    const TextStyle& own = *TextStyle::Find(style);
    Pass pass{batch, own, size * Fit(), GetTransform().ToWorld(), {}};
    if (const RectTransform* rect = GetObject().GetRect()) pass.area = rect->GetRect();
    else pass.place = pass.place * Affine{.01f, 0, 0, .01f, 0, 0};
    if (own.stroke.a > 0 && own.strokeWidth > 0) {
        pass.grow = own.strokeWidth / 2;
        pass.drop = own.lip;
        if (own.lip > 0) DrawLines(pass);
        pass.drop = 0;
        DrawLines(pass);
    }
    pass.grow = own.weight / 2;
    pass.isFill = true;
    DrawLines(pass);
}

void Text::DrawLines(const Pass& pass) const {
    const float em = pass.em, height = Height() * em;
    const Rect& area = pass.area;
    float top = verticalAlign == VerticalAlign::Top ? area.Top()
        : verticalAlign == VerticalAlign::Bottom    ? area.y + height
                                                    : area.y + area.height / 2 + height / 2;
    top -= pass.drop * em;
    const float left = align == Align::Left ? 0 : align == Align::Right ? 1 : .5f;
    for (const Range& line : lines) {
        // Capitals stand in the middle of their line.
        const float baseline = top - line.height * em / 2 - CapitalsOf(line, em) / 2;
        top -= line.height * em;
        float x = area.x + (area.width - line.width * em) * left;
        for (int i = line.from; i < line.to; i++) {
            const Item& item = items[i];
            if (item.kind == Item::Glyph) DrawGlyph(pass, line, item, {x, baseline});
            else if (item.sprite && pass.isFill) DrawPicture(pass, line, item, {x, baseline});
            x += item.advance * em;
        }
    }
}

float Text::CapitalsOf(const Range& line, float em) { return Font::CapHeight * em * line.height / Font::LineHeight; }

void Text::DrawGlyph(const Pass& pass, const Range& line, const Item& item, Vec2 pen) const {
    const Font::Picture& picture = Font::Find(item.id);
    if (!picture.page) return;
    const float em = pass.em, k = em * item.scale;
    const Rect over{pen.x + item.offset.x * em + picture.place.x * k, pen.y + item.offset.y * em + picture.place.y * k,
        picture.place.width * k, picture.place.height * k};
    Paint paint(pass.style.stroke * color, look);
    if (pass.isFill && item.tint) {
        paint.top = paint.bottom = item.tint->WithAlpha(color.a);
    } else if (pass.isFill) {
        const Color &a = pass.style.top, &b = pass.style.bottom;
        auto at = [&](float y) {
            const float t = Clamp01(1 - (y - pen.y) / CapitalsOf(line, em));
            return Color{Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)} * color;
        };
        paint.top = at(over.Top());
        paint.bottom = at(over.y);
    }
    paint.grow = pass.grow * Font::PagePixels;
    const Vec2 foot{over.x + over.width / 2, pen.y + pass.drop * em};
    pass.batch.Quad(picture.page, Bend(pass, line, foot), over, picture.uv, paint);
}

void Text::DrawPicture(const Pass& pass, const Range& line, const Item& item, Vec2 pen) const {
    const Vec2 size = item.sprite->size * (item.scale * pass.em / std::max(1.f, item.sprite->size.y));
    const float middle = pen.x + item.advance * pass.em / 2;
    const Rect over{middle - size.x / 2, pen.y + (Font::CapHeight * pass.em - size.y) / 2, size.x, size.y};
    pass.batch.Sprite(*item.sprite, Bend(pass, line, {middle, pen.y}), over, DrawMode::Simple, 1,
        Paint(Color{1, 1, 1, color.a}, look));
}

/// Takes a letter from the straight line to its place on the arc.
Affine Text::Bend(const Pass& pass, const Range& line, Vec2 foot) const {
    const float widest = arc.radius ? Widest() * pass.em : 0;
    if (!(widest > 0)) return pass.place;
    float turn = Radians(arc.middle + (foot.x - pass.area.Center().x) / widest * line.width * pass.em * arc.spread);
    float radius = arc.radius - lines[0].height * pass.em * float(&line - lines.data());
    Vec2 to{std::cos(turn) * radius, -std::sin(turn) * radius - arc.radius};
    return pass.place * Affine::Place(to, -Degrees(turn) - 90, {1, 1}) * Affine{1, 0, 0, 1, -foot.x, -foot.y};
}

}  // namespace Engine
