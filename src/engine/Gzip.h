#pragma once
#include <string>
#include <string_view>

namespace Engine {

class Gzip {
public:
    static std::string Pack(std::string_view data);
    /// Throws std::runtime_error when the data is no whole gzip, or unpacks to more than `maxSize` bytes.
    static std::string Unpack(std::string_view data, std::size_t maxSize = 64 << 20);
    static bool IsPacked(std::string_view data) { return data.starts_with("\x1F\x8B"); }
};

}  // namespace Engine
