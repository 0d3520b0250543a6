#include "engine/Font.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>
#include <memory>
#include <string>
#include <unordered_map>

namespace Engine {

constexpr int Spread = 9, Fine = 2;  // the outline is measured at twice the page's size
constexpr int PageSide = 1024;
constexpr float Units = 2048;

/// Squared distances to the nearest zero, one line at a time (lower envelope of parabolas). FreeType measures them too,
/// but takes eight times as long: popups with new letters would stutter.
static void Transform(
    float* line, int count, int step, std::vector<float>& f, std::vector<float>& z, std::vector<int>& v) {
    f.resize(count), z.resize(count + 1), v.resize(count);
    for (int i = 0; i < count; i++) f[i] = line[i * step];
    int k = 0;
    v[0] = 0, z[0] = -1e20f, z[1] = 1e20f;
    for (int q = 1; q < count; q++) {
        float s;
        do {
            int r = v[k];
            s = (f[q] - f[r] + float(q * q - r * r)) / float(2 * (q - r));
        } while (s <= z[k] && --k > -1);
        v[++k] = q, z[k] = s, z[k + 1] = 1e20f;
    }
    for (int q = 0, r = 0; q < count; q++) {
        while (z[r + 1] < float(q)) r++;
        float d = float(q - v[r]);
        line[q * step] = f[v[r]] + d * d;
    }
}

namespace {

struct Face {
    std::string file;
    hb_blob_t* blob = nullptr;
    hb_face_t* shapes = nullptr;
    hb_font_t* font = nullptr;
    hb_buffer_t* buffer = nullptr;
    FT_Library library = nullptr;
    FT_Face outlines = nullptr;
    std::unordered_map<unsigned, Font::Picture> pictures;
    std::vector<std::unique_ptr<Texture>> pages;
    int x = 0, y = 0, shelf = 0;
    std::vector<float> outside, inside, f, z;
    std::vector<int> v;

    Face() {
        auto data = Files::ReadShipped("fonts/Nunito-Black.ttf");
        if (!data) Log::Error("The typeface is missing: fonts/Nunito-Black.ttf");
        file = data.value_or("");
        blob = hb_blob_create(file.data(), unsigned(file.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
        shapes = hb_face_create(blob, 0);
        font = hb_font_create(shapes);
        hb_font_set_scale(font, int(Units), int(Units));
        buffer = hb_buffer_create();
    }
    ~Face() {
        if (outlines) FT_Done_Face(outlines);
        if (library) FT_Done_FreeType(library);
        hb_buffer_destroy(buffer);
        hb_font_destroy(font);
        hb_face_destroy(shapes);
        hb_blob_destroy(blob);
    }
    bool Open() {
        if (outlines) return true;
        if (file.empty() || FT_Init_FreeType(&library)) return false;
        if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(file.data()),
                static_cast<FT_Long>(file.size()), 0, &outlines))
            return false;
        FT_Set_Pixel_Sizes(outlines, 0, static_cast<FT_UInt>(Font::PagePixels * Fine));
        return true;
    }

    void Draw(unsigned glyph, Font::Picture& picture);
    /// Coverage to distances, in page pixels: 128 on the edge.
    std::vector<std::uint8_t> Measure(const FT_Bitmap& bitmap, int width, int height, int left, int top);
};
Static<Face> face;

std::vector<std::uint8_t> Face::Measure(const FT_Bitmap& bitmap, int width, int height, int left, int top) {
    int w = width * Fine, h = height * Fine;
    outside.assign(std::size_t(w) * h, 1e10f);
    inside.assign(outside.size(), 0);
    for (unsigned row = 0; row < bitmap.rows; row++)
        for (unsigned column = 0; column < bitmap.width; column++) {
            float a = bitmap.buffer[int(row) * bitmap.pitch + int(column)] / 255.f;
            if (a == 0) continue;
            auto i = std::size_t(int(row) + top) * w + left + column;
            // A pixel cut by the edge lies that far from it.
            float d = .5f - a;
            outside[i] = a == 1 ? 0 : d > 0 ? d * d : 0;
            inside[i] = a == 1 ? 1e10f : d < 0 ? d * d : 0;
        }
    for (auto* field : {&outside, &inside}) {
        for (int i = 0; i < w; i++) Transform(field->data() + i, h, w, f, z, v);
        for (int i = 0; i < h; i++) Transform(field->data() + std::ptrdiff_t(i) * w, w, 1, f, z, v);
    }
    std::vector<std::uint8_t> pixels(std::size_t(width) * height);
    for (int row = 0; row < height; row++)
        for (int column = 0; column < width; column++) {
            float sum = 0;
            for (int k = 0; k < Fine * Fine; k++) {
                auto i = std::size_t(row * Fine + k / Fine) * w + column * Fine + k % Fine;
                sum += std::sqrt(inside[i]) - std::sqrt(outside[i]);
            }
            float distance = sum / (Fine * Fine) / Fine;
            pixels[std::size_t(row) * width + column] =
                std::uint8_t(std::clamp(std::lround(128 + distance / Spread * 127), 0L, 255L));
        }
    return pixels;
}

void Face::Draw(unsigned glyph, Font::Picture& picture) {
    if (!Open() || FT_Load_Glyph(outlines, glyph, FT_LOAD_RENDER | FT_LOAD_NO_HINTING)) return;
    const FT_GlyphSlot slot = outlines->glyph;
    if (!slot->bitmap.width) return;
    // Whole page pixels about the outline and its spread.
    auto down = [](int v) { return v >= 0 ? v / Fine : -((-v + Fine - 1) / Fine); };
    int left = down(slot->bitmap_left) - Spread, top = -down(-slot->bitmap_top) + Spread;
    int right = -down(-(slot->bitmap_left + int(slot->bitmap.width))) + Spread;
    int bottom = down(slot->bitmap_top - int(slot->bitmap.rows)) - Spread;
    int width = right - left, height = top - bottom;
    auto pixels = Measure(slot->bitmap, width, height, slot->bitmap_left - left * Fine, top * Fine - slot->bitmap_top);

    if (x + width > PageSide) x = 0, y += shelf + 1, shelf = 0;
    if (pages.empty() || y + height > PageSide) {
        pages.push_back(std::make_unique<Texture>(PageSide, PageSide, Texture::Kind::Distance, float(Spread)));
        x = y = shelf = 0;
    }
    pages.back()->Write(x, y, width, height, pixels.data());
    picture.page = pages.back().get();
    picture.uv = Rect{float(x), float(y), float(width), float(height)};
    for (float* side : {&picture.uv.x, &picture.uv.y, &picture.uv.width, &picture.uv.height}) *side /= PageSide;
    constexpr float k = 1 / Font::PagePixels;
    picture.place = {float(left) * k, float(bottom) * k, float(width) * k, float(height) * k};
    x += width + 1;
    shelf = std::max(shelf, height);
}

}  // namespace

void Font::Shape(std::string_view text, unsigned from, std::vector<Glyph>& to) {
    Face& f = *face;
    hb_buffer_clear_contents(f.buffer);
    hb_buffer_add_utf8(f.buffer, text.data(), int(text.size()), 0, int(text.size()));
    hb_buffer_guess_segment_properties(f.buffer);
    hb_buffer_set_direction(f.buffer, HB_DIRECTION_LTR);
    hb_shape(f.font, f.buffer, nullptr, 0);
    unsigned count;
    auto* infos = hb_buffer_get_glyph_infos(f.buffer, &count);
    auto* places = hb_buffer_get_glyph_positions(f.buffer, &count);
    for (unsigned i = 0; i < count; i++)
        to.push_back({infos[i].codepoint, float(places[i].x_advance) / Units,
            {float(places[i].x_offset) / Units, float(places[i].y_offset) / Units}, infos[i].cluster + from});
}

bool Font::Knows(std::string_view text) {
    std::vector<Glyph> glyphs;
    Shape(text, 0, glyphs);
    return std::ranges::all_of(glyphs, [text](const Glyph& g) { return g.id || text[g.letter] == '\n'; });
}

const Font::Picture& Font::Find(unsigned glyph) {
    auto [found, added] = face->pictures.try_emplace(glyph);
    if (added) face->Draw(glyph, found->second);
    return found->second;
}

}  // namespace Engine
