#pragma once

#include "Files.h"

// Premultiplied RGBA, rows from the top.
struct Picture {
    int Width = 0;
    int Height = 0;
    std::vector<uint32_t> Pixels;

    Picture() = default;
    Picture(int width, int height) : Width(width), Height(height), Pixels(std::size_t(width) * height) {}
    uint32_t& At(int x, int y) { return Pixels[std::size_t(y) * Width + x]; }
    uint32_t At(int x, int y) const { return Pixels[std::size_t(y) * Width + x]; }
    auto operator<=>(const Picture&) const = default;
};

// A PNG that is quick to read. It holds the premultiplied colours as they are.
std::string ToPng(const Picture& picture);
