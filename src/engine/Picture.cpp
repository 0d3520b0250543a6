#include "engine/Picture.h"
#include <csetjmp>
#include <cstdio>
#include <cstring>
#include <jpeglib.h>
#include <png.h>

namespace Engine {

namespace {

// The library leaves by a jump, past destructors: what it fills belongs to the caller.
struct JpegReader : jpeg_error_mgr {
    std::jmp_buf faulty;
};

}  // namespace

static bool ReadJpeg(std::string_view data, int largest, Picture& picture) {
    JpegReader errors;
    jpeg_decompress_struct jpeg{};
    jpeg.err = jpeg_std_error(&errors);
    errors.error_exit = [](j_common_ptr j) { std::longjmp(static_cast<JpegReader*>(j->err)->faulty, 1); };
    errors.output_message = [](j_common_ptr) {};
    if (setjmp(errors.faulty)) {
        jpeg_destroy_decompress(&jpeg);
        return false;
    }
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(data.data()), data.size());
    jpeg_read_header(&jpeg, TRUE);
    if (jpeg.image_width > unsigned(largest) || jpeg.image_height > unsigned(largest))
        errors.error_exit(reinterpret_cast<j_common_ptr>(&jpeg));
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    picture.width = int(jpeg.output_width), picture.height = int(jpeg.output_height);
    picture.pixels.resize(std::size_t(picture.width) * picture.height * 4);
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW row = picture.pixels.data() + std::size_t(jpeg.output_scanline) * picture.width * 4;
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    // A picture that breaks off is faulty too, though the library only warns of it.
    bool whole = errors.num_warnings == 0;
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return whole;
}

Picture Picture::Read(std::string_view data, bool isPremultiplied, int largest) {
    Picture picture;
    if (data.starts_with("\xff\xd8")) return ReadJpeg(data, largest, picture) ? std::move(picture) : Picture();
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, data.data(), data.size())) return picture;
    if (image.width > unsigned(largest) || image.height > unsigned(largest)) {
        png_image_free(&image);
        return picture;
    }
    image.format = PNG_FORMAT_RGBA;
    Pixels pixels(PNG_IMAGE_SIZE(image));
    int width = int(image.width), height = int(image.height);
    if (!png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr)) return picture;
    if (!isPremultiplied)
        for (std::size_t i = 0; i < pixels.size(); i += 4)
            for (std::size_t j = i; j < i + 3; j++) pixels[j] = std::uint8_t((pixels[j] * pixels[i + 3] + 127) / 255);
    return {width, height, std::move(pixels)};
}

std::string Picture::ToPng() const {
    std::string out;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    if (setjmp(png_jmpbuf(png))) {
        png_destroy_write_struct(&png, &info);
        return {};
    }
    png_set_write_fn(
        png, &out,
        [](png_structp p, png_bytep bytes, std::size_t size) {
            static_cast<std::string*>(png_get_io_ptr(p))->append(reinterpret_cast<char*>(bytes), size);
        },
        nullptr);
    png_set_IHDR(png, info, png_uint_32(width), png_uint_32(height), 8, PNG_COLOR_TYPE_RGB, PNG_INTERLACE_NONE,
        PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_set_compression_level(png, 1);
    png_set_filter(png, 0, PNG_FILTER_SUB);
    png_write_info(png, info);
    png_set_filler(png, 0, PNG_FILLER_AFTER);
    for (int y = 0; y < height; y++) png_write_row(png, pixels.data() + std::size_t(y) * width * 4);
    png_write_end(png, nullptr);
    png_destroy_write_struct(&png, &info);
    return out;
}

}  // namespace Engine
