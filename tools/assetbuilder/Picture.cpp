/*
 * Encodes a picture as an 8-bit RGBA PNG in memory: libpng hands its output piece by piece to a
 * callback that appends it to the returned string.
 */
#include "Picture.h"

#include <png.h>

std::string ToPng(const Picture& picture) {
    std::string out;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    png_set_write_fn(
        png, &out,
        [](png_structp p, png_bytep data, std::size_t size) {
            static_cast<std::string*>(png_get_io_ptr(p))->append(reinterpret_cast<char*>(data), size);
        },
        nullptr);
    png_set_IHDR(png, info, png_uint_32(picture.Width), png_uint_32(picture.Height), 8, PNG_COLOR_TYPE_RGBA,
        PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_set_compression_level(png, 9);
    png_set_filter(png, 0, PNG_FILTER_NONE);  // drawings have many equal pixels: nothing else is read as quickly
    png_write_info(png, info);
    // Rows go out as plain bytes in the order red, green, blue, alpha, so on a little-endian
    // machine red must be the lowest byte of a pixel.
    for (int y = 0; y < picture.Height; ++y)
        png_write_row(png, reinterpret_cast<png_const_bytep>(&picture.Pixels[std::size_t(y) * picture.Width]));
    png_write_end(png, nullptr);
    png_destroy_write_struct(&png, &info);
    return out;
}
