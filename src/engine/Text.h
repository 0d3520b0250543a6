#pragma once
#include "engine/Canvas.h"
#include <optional>

namespace Engine {

enum class Align : char { Left, Center, Right };
enum class VerticalAlign : char { Top, Middle, Bottom };

/// The looks of texts by name ("Title", "Button", "Ink", "Counter" …): settings/text_styles.json.
struct TextStyle {
    Color top{1, 1, 1, 1}, bottom{1, 1, 1, 1};  // fill
    Color stroke{0, 0, 0, 0};
    float strokeWidth = 0;  // fraction of the size
    float lip = 0;          // the stroke again, that much lower
    float weight = .045f;   // rounding stroke of the fill's own colour
    float spacing = .02f;
    void Describe(Fields& f);
    /// The default style, with a log line, when there is no such one.
    static const TextStyle* Find(std::string_view name);
};

/// A text. On a rectangle it wraps and shrinks to fit; on a plain object it stands around its position (1 pixel = 0.01
/// units). Knows <size=85%>…</size>, <color=#RRGGBB>…</color>, <sprite=N>, <sprite name="…"> and \n. Setting an equal
/// text does nothing. Measurements are up to date in the same call.
class Text : public Graphic {
public:
    const std::string& GetText() const { return text; }
    void SetText(std::string_view to);
    void SetSize(float pixels);
    float GetSize() const { return size; }
    void SetStyle(std::string_view name);
    const std::string& GetStyle() const { return style; }
    void SetAlign(Align horizontal, VerticalAlign vertical);
    /// Bends the lines about a circle below their middle; a radius of 0 leaves them straight. `spread` is the arc in
    /// degrees for a pixel of line, `middle` the place of the text's middle: -90 is the top of the circle.
    struct Arc {
        float radius = 0, middle = -90, spread = .05f;
        bool operator==(const Arc&) const = default;
    };
    void SetArc(const Arc& to);

    /// Size that it needs without wrapping, or wrapped to that width; in pixels.
    Vec2 GetPreferredSize(float width = 0) const;
    struct Line {
        float width, height;
        int letters;
    };
    std::vector<Line> GetLines() const;
    Rect GetBounds() const override;
    void Describe(Fields& f) override;

protected:
    void Draw(Batch& batch) override;

private:
    /// A glyph or a sprite, in the order of the text. Lengths are fractions of the text's size.
    struct Item {
        enum Kind : char { Glyph, Blank, Break, Picture } kind;
        unsigned id;
        float advance, scale;
        Vec2 offset;
        std::optional<Color> tint;
        const Sprite* sprite;
    };
    /// How tags want the letters after them.
    struct Run {
        float scale = 1;
        std::optional<Color> tint;
        bool Read(std::string_view tag);
    };
    struct Range {
        int from, to;  // items; blanks at the end don't count
        float width;
        float height = 0;  // of its largest letters
    };
    /// One layer of all letters: the stroke's lip, the stroke or the fill.
    struct Pass {
        Batch& batch;
        const TextStyle& style;
        float em;
        Affine place;
        Rect area;
        float grow = 0, drop = 0;  // in ems
        bool isFill = false;
    };
    void Changed();
    void Read() const;
    void ReadRun(unsigned from, unsigned to, const Run& run) const;
    /// Into lines of at most that width in ems; 0 for any.
    void Wrap(float width) const;
    float Widest() const;
    /// Lines and scale that fit the rectangle.
    float Fit() const;
    float FitTo(Vec2 area) const;
    /// As many lines as now, but of like length: no single word stays behind on the last.
    void Balance(float width) const;
    float Height() const;
    Vec2 Area() const;
    void DrawLines(const Pass& pass) const;
    void DrawGlyph(const Pass& pass, const Range& line, const Item& item, Vec2 pen) const;
    void DrawPicture(const Pass& pass, const Range& line, const Item& item, Vec2 pen) const;
    Affine Bend(const Pass& pass, const Range& line, Vec2 foot) const;
    static float CapitalsOf(const Range& line, float em);

    mutable std::vector<Item> items;
    mutable std::vector<Range> lines;
    mutable bool unread = true;
    // What the lines were last fitted to; measuring in between undoes it.
    mutable Vec2 fittedArea{-1, -1};
    mutable float fittedScale = 1;
    std::string text, style = "Ink";
    float size = 40, smallest = .75f;
    Align align = Align::Center;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    bool wraps = true;
    Arc arc;
};

}  // namespace Engine
