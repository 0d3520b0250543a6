#pragma once
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <string>
#include <string_view>

namespace Engine {

/// Reads a whole text as a number with a fraction, whatever the language. False when it is none, or out of range.
inline bool ReadReal(std::string_view text, double& to) {
#ifdef __cpp_lib_to_chars
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
    return error == std::errc() && end == text.data() + text.size();
#else  // phones' standard libraries
    const std::string whole(text);
    char* end = nullptr;
    const double read = std::strtod(whole.c_str(), &end);
    const bool vanished = read == 0 && text.find_first_of("123456789") < text.find_first_of("eE");
    if (whole.empty() || end != whole.c_str() + whole.size() || std::isinf(read) || vanished) return false;
    to = read;
    return true;
#endif
}

}  // namespace Engine
