#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// Pixels in memory: premultiplied RGBA, rows from the top.
struct Picture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    /// Empty when the data is no sound PNG or JPEG, or is larger than `largest` in a direction. Shipped pages are
    /// stored premultiplied.
    static Picture Read(std::string_view data, bool isPremultiplied = false, int largest = 8192);
    /// Opaque, quick to write.
    std::string ToPng() const;
    bool IsEmpty() const { return pixels.empty(); }
};

}  // namespace Engine
