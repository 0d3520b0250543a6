// Joins pictures side by side: screenshots OUT.jpg IN.png…
#include <algorithm>
#include <cairo.h>
#include <cstdio>
#include <jpeglib.h>
#include <vector>

int main(int count, char** arguments) {
    constexpr int gap = 12;
    if (count < 3) return std::fputs("screenshots OUT.jpg IN.png…\n", stderr), 2;
    std::vector<cairo_surface_t*> pictures;
    int width = -gap, height = 0;
    for (int i = 2; i < count; i++) {
        cairo_surface_t* picture = cairo_image_surface_create_from_png(arguments[i]);
        if (cairo_surface_status(picture)) return std::fprintf(stderr, "Can't read %s\n", arguments[i]), 1;
        width += cairo_image_surface_get_width(picture) + gap;
        height = std::max(height, cairo_image_surface_get_height(picture));
        pictures.push_back(picture);
    }

    cairo_surface_t* whole = cairo_image_surface_create(CAIRO_FORMAT_RGB24, width, height);
    cairo_t* painter = cairo_create(whole);
    cairo_set_source_rgb(painter, 1, 1, 1);
    cairo_paint(painter);
    int left = 0;
    for (cairo_surface_t* picture : pictures) {
        cairo_set_source_surface(painter, picture, left, 0);
        cairo_paint(painter);
        left += cairo_image_surface_get_width(picture) + gap;
    }
    cairo_surface_flush(whole);

    std::FILE* file = std::fopen(arguments[1], "wb");
    if (!file) return std::fprintf(stderr, "Can't write %s\n", arguments[1]), 1;
    jpeg_compress_struct jpeg{};
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, file);
    jpeg.image_width = width;
    jpeg.image_height = height;
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_EXT_BGRX;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 80, TRUE);
    jpeg.comp_info[0].h_samp_factor = jpeg.comp_info[0].v_samp_factor = 1;  // sharp colours
    jpeg_simple_progression(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    unsigned char* pixels = cairo_image_surface_get_data(whole);
    while (jpeg.next_scanline < jpeg.image_height) {
        JSAMPROW row = pixels + std::size_t(jpeg.next_scanline) * cairo_image_surface_get_stride(whole);
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    return std::fclose(file) ? 1 : 0;
}
