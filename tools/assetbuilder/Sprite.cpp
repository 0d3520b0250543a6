/*
 * Turns SVG text into premultiplied pixels cut to what is visible, with a cache of files in front.
 * Draw looks for an earlier result first; without one it lints the text, renders it through
 * librsvg and cairo and cuts the picture. A fault in rendering replaces the picture with a striped
 * placeholder, so the caller gets an Image either way. Only a drawing without any report is
 * cached, which is why a faulty one is reported in every run.
 */
#include "Sprite.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <cstring>

// Raise it when drawing or cutting changes.
constexpr int DrawingVersion = 1;
constexpr int LargestPicture = 8192;  // the game reads no larger ones

namespace {

// Written to the cache byte for byte in front of the pixels. After a change of its fields old
// files would be misread, so DrawingVersion has to be raised then too.
struct CacheHeader {
    double SourceWidth, SourceHeight;
    int Left, Top, Width, Height;
};

}  // namespace

// Reports what the renderer drops without a word.
static bool Lint(const fs::path& file, const std::string& svg) {
    const std::pair<const char*, const char*> unsupported[] = {
        {"<feDropShadow", "feDropShadow makes its element vanish: blur a copy instead"},
        {"var(--", "var() is drawn black: write the colour itself"},
        {"<text", "text depends on the fonts of the machine: turn it into paths"},
        {"<image", "bitmaps aren't allowed in drawings"},
    };
    bool clean = true;
    // A plain text search: it reports the first place of each word only, and finds words inside
    // XML comments as well.
    for (auto [word, why] : unsupported)
        if (std::size_t at = svg.find(word); at != svg.npos) {
            Report(file, LineAt(svg, at), why);
            clean = false;
        }
    return clean;
}

static Picture Rendered(const std::string& svg, double density, double& width, double& height, std::string& fault) {
    GError* error = nullptr;
    RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
    Picture picture;
    const bool hasSize =
        handle && rsvg_handle_get_intrinsic_size_in_pixels(handle, &width, &height) && width > 0 && height > 0;
    if (hasSize && std::max(width, height) * density > LargestPicture) {
        fault = "larger than " + std::to_string(LargestPicture) + " pixels: the game can't read it";
        // Zero makes Draw fall back to 128 for the placeholder, which would otherwise be as large
        // as the refused drawing.
        width = height = 0;
    } else if (hasSize) {
        picture = Picture(int(std::ceil(width * density)), int(std::ceil(height * density)));
        // Cairo draws straight into Pixels, which start out as zeros and so fully clear. The
        // picture must not be resized while the surface lives.
        cairo_surface_t* surface =
            cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(picture.Pixels.data()),
                CAIRO_FORMAT_ARGB32, picture.Width, picture.Height, picture.Width * 4);
        cairo_t* cairo = cairo_create(surface);
        RsvgRectangle viewport{0, 0, width * density, height * density};
        rsvg_handle_render_document(handle, cairo, &viewport, &error);
        cairo_destroy(cairo);
        cairo_surface_destroy(surface);
        // Cairo keeps 0xAARRGGBB in each value. Swapping red and blue turns 0xff102030 into
        // 0xff302010, with red in the lowest byte.
        for (uint32_t& p : picture.Pixels)  // BGRA to RGBA
            p = (p & 0xff00ff00) | (p & 0xff) << 16 | (p >> 16 & 0xff);
    } else if (!error) fault = "the drawing needs a width and a height in pixels";
    if (error) fault = std::string(error->message, std::strcspn(error->message, "\n"));
    g_clear_error(&error);
    g_clear_object(&handle);
    return picture;
}

// Keeps one clear pixel around what is visible, for smooth edges.
static Picture Cut(const Picture& whole, int& left, int& top) {
    // With visible columns 5 to 9 in a picture 20 wide, left becomes 4 and the width min(11, 20) -
    // 4 = 7, which is columns 4 to 10. At the picture's edge the clear pixel is left out.
    int right = -1, bottom = -1;
    left = whole.Width, top = whole.Height;
    for (int y = 0; y < whole.Height; ++y)
        for (int x = 0; x < whole.Width; ++x)
            if (whole.At(x, y)) {
                left = std::min(left, x), right = std::max(right, x);
                top = std::min(top, y), bottom = y;
            }
    if (right < 0) return {};
    left = std::max(left - 1, 0), top = std::max(top - 1, 0);
    Picture cut(std::min(right + 2, whole.Width) - left, std::min(bottom + 2, whole.Height) - top);
    for (int y = 0; y < cut.Height; ++y)
        std::memcpy(
            &cut.At(0, y), &whole.Pixels[std::size_t(y + top) * whole.Width + left], std::size_t(cut.Width) * 4);
    return cut;
}

// Opaque diagonal stripes of magenta and black, each eight pixels wide along a row.
static Picture Placeholder(int width, int height) {
    Picture picture(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) picture.At(x, y) = (x + y) / 8 % 2 ? 0xffff00ff : 0xff000000;
    return picture;
}

bool Sprite::Draw(const fs::path& cache) {
    char key[40];
    // The file's name isn't part of the key, so a renamed drawing is still found and equal
    // drawings share one entry.
    std::snprintf(
        key, sizeof key, "%016llx_%g_%d", static_cast<unsigned long long>(Hash(Svg)), Density, DrawingVersion);

    CacheHeader header{};
    if (std::string drawn = Read(cache / key); drawn.size() > sizeof header) {
        std::memcpy(&header, drawn.data(), sizeof header);
        Image = Picture(header.Width, header.Height);
        // A file that was cut short fails this test, and the drawing is made anew.
        if (drawn.size() == sizeof header + Image.Pixels.size() * 4) {
            std::memcpy(Image.Pixels.data(), drawn.data() + sizeof header, Image.Pixels.size() * 4);
            SourceWidth = header.SourceWidth, SourceHeight = header.SourceHeight;
            Left = header.Left, Top = header.Top;
            return true;
        }
    }

    std::string fault;
    // A lint report alone keeps the rendered picture; it only makes the answer false and skips the
    // cache.
    bool clean = Lint(File, Svg);
    Image = Cut(Rendered(Svg, Density, SourceWidth, SourceHeight, fault), Left, Top);
    if (fault.empty() && Image.Pixels.empty()) fault = "nothing is visible";
    if (!fault.empty()) {
        std::size_t line = fault.find("line ");
        Report(File, line == fault.npos ? 1 : std::max(1, std::atoi(fault.c_str() + line + 5)), fault);
        SourceWidth = SourceWidth > 0 ? SourceWidth : 128, SourceHeight = SourceHeight > 0 ? SourceHeight : 128;
        Left = Top = 0;
        Image = Placeholder(int(std::ceil(SourceWidth * Density)), int(std::ceil(SourceHeight * Density)));
    }
    if (!clean || !fault.empty()) return false;  // drawn and reported again next time

    header = {SourceWidth, SourceHeight, Left, Top, Image.Width, Image.Height};
    std::string drawn(reinterpret_cast<const char*>(&header), sizeof header);
    drawn.append(reinterpret_cast<const char*>(Image.Pixels.data()), Image.Pixels.size() * 4);
    Write(cache / key, drawn);
    return true;
}
