#pragma once
#include <cstddef>
#include <string>
#include <string_view>

namespace Games {

class Utf8 {
public:
    /// Reads one character and moves past it; a broken one gives U+FFFD and moves by one byte.
    static char32_t Take(std::string_view text, std::size_t& at);
    static void Add(std::string& to, char32_t character);
    /// Puts U+FFFD for whatever isn't UTF-8.
    static std::string Repair(std::string text);
};

}  // namespace Games
