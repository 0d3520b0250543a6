#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// Leaves new bytes as they are, since all of them are written anyway.
template <class T> struct Unfilled : std::allocator<T> {
    template <class U> struct rebind {
        using other = Unfilled<U>;
    };
    template <class U> void construct(U* at) { ::new (static_cast<void*>(at)) U; }
    template <class U, class... A> void construct(U* at, A&&... from) {
        ::new (static_cast<void*>(at)) U(std::forward<A>(from)...);
    }
};
using Pixels = std::vector<std::uint8_t, Unfilled<std::uint8_t>>;

/// Pixels in memory: premultiplied RGBA, rows from the top.
struct Picture {
    int width = 0, height = 0;
    Pixels pixels;

    /// Empty when the data is no sound PNG or JPEG, or is larger than `largest` in a direction. Shipped pages are
    /// stored premultiplied.
    static Picture Read(std::string_view data, bool isPremultiplied = false, int largest = 8192);
    /// Opaque, quick to write.
    std::string ToPng() const;
    bool IsEmpty() const { return pixels.empty(); }
};

}  // namespace Engine
