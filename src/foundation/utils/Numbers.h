#pragma once
#include <algorithm>
#include <charconv>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Games {

/// Whole numbers as settings write them in texts.
class Numbers {
public:
    /// None when the text isn't a decimal number that fits.
    template <class T> static std::optional<T> TryParse(std::string_view text) {
        constexpr std::string_view space = " \t\r\n\v\f";
        text.remove_prefix(std::min(text.find_first_not_of(space), text.size()));
        text = text.substr(0, text.find_last_not_of(space) + 1);
        if (text.size() > 1 && text.front() == '+' && text[1] != '-') text.remove_prefix(1);
        T number{};
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (text.empty() || error != std::errc() || end != text.data() + text.size()) return {};
        return number;
    }
    template <class T> static T Parse(std::string_view text) {
        if (auto number = TryParse<T>(text)) return *number;
        throw std::invalid_argument("No number: \"" + std::string(text) + "\"");
    }
};

}  // namespace Games
