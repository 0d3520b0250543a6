#pragma once
#include "engine/Math.h"
#include "engine/Texture.h"
#include <string_view>
#include <vector>

namespace Engine {

/// The typeface of all texts. Lengths are in ems: fractions of the text's size.
class Font {
public:
    struct Glyph {
        unsigned id;
        float advance;
        Vec2 offset;
        unsigned letter;  // place of its first byte in the text
    };
    /// Appends the glyphs of a piece of text; kerned. `from` is added to their places.
    static void Shape(std::string_view text, unsigned from, std::vector<Glyph>& to);
    /// Whether it has all signs of that text; others would stand there as empty boxes.
    static bool Knows(std::string_view text);

    /// A glyph's place on a distance page. Drawn on first use.
    struct Picture {
        const Texture* page = nullptr;  // none for blanks
        Rect uv;
        Rect place;  // about the pen's place on the baseline
    };
    static const Picture& Find(unsigned glyph);
    /// Texture pixels an em takes on the pages.
    static constexpr float PagePixels = 56;

    static constexpr float CapHeight = .705f, LineHeight = 1.22f;
};

}  // namespace Engine
