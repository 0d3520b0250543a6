#pragma once
#include "engine/Enum.h"
#include "foundation/utils/Numbers.h"
#include <charconv>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Games {

/// Enumeration values as settings write them: by exact name, or as a number.
class EnumUtils {
public:
    /// Throws std::invalid_argument for a name that isn't one.
    template <class E> static E ToEnum(std::string_view text) {
        if (auto found = TryParse<E>(text)) return *found;
        throw std::invalid_argument("Requested value '" + std::string(text) + "' was not found.");
    }
    template <class E> static std::optional<E> TryParse(std::string_view text) {
        std::underlying_type_t<E> number;
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (!text.empty() && error == std::errc() && end == text.data() + text.size()) return E(number);
        return Engine::EnumParse<E>(text);
    }
    /// As conditions write them: the name in any case, or the number.
    template <class E> static std::optional<E> TryParseAnyCase(std::string_view text) {
        if (auto number = Numbers::TryParse<int>(text)) return E(*number);
        return Engine::EnumParseAnyCase<E>(text);
    }
};

class EnumHelper {
public:
    /// The value 0 for a name that isn't one.
    template <class E> static bool Parse(std::string_view text, E& value) {
        auto found = EnumUtils::TryParse<E>(text);
        value = found.value_or(E());
        return found.has_value();
    }
};

}  // namespace Games
