#pragma once
#include <string>
#include <string_view>

namespace Engine {

class Base64 {
public:
    static std::string Encode(std::string_view data);
    /// Throws std::runtime_error for a text that isn't Base64.
    static std::string Decode(std::string_view text);
};

}  // namespace Engine
