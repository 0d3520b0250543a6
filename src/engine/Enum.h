#pragma once
#include <algorithm>
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace Engine {

/// The highest value that enumeration names are looked for; give larger ones a specialisation.
template <class E> inline constexpr int EnumMax = 127;
/// Say true for flag sets: their single bits have names, a set prints as "Hitting, Creating".
template <class E> inline constexpr bool EnumIsFlags = false;

namespace Detail {
template <auto V> constexpr std::string_view ValueName() {
    std::string_view name = __PRETTY_FUNCTION__;  // "... [V = Games::ItemType::Sun]" or "[V = (Games::ItemType)99]"
    name.remove_suffix(1);
    // By hand, as a thousand searches are more than some compilers allow.
    std::size_t start = name.size();
    for (; name[start - 1] != ':' && name[start - 1] != ' '; start--)
        if (name[start - 1] == ')') return {};
    return name.substr(start);
}
template <class E, int... I> constexpr auto Names(std::integer_sequence<int, I...>) {
    if constexpr (EnumIsFlags<E>)
        return std::array<std::string_view, sizeof...(I)>{ValueName<E(std::underlying_type_t<E>(1) << I)>()...};
    else return std::array<std::string_view, sizeof...(I)>{ValueName<E(I)>()...};
}
template <class E>
inline constexpr auto EnumNames = Names<E>(std::make_integer_sequence<int,
    EnumIsFlags<E> ? 8 * sizeof(E) - std::is_signed_v<std::underlying_type_t<E>> : EnumMax<E> + 1>());
}  // namespace Detail

/// One more than the highest value that has a name.
template <class E>
inline constexpr int EnumCount = [] {
    int count = Detail::EnumNames<E>.size();
    while (count > 0 && Detail::EnumNames<E>[count - 1].empty()) count--;
    return count;
}();

/// The name of a value as it stands in the code, or its number when it has none.
template <class E>
    requires std::is_enum_v<E>
std::string EnumName(E value) {
    auto number = static_cast<long long>(value);
    const auto& names = Detail::EnumNames<E>;
    if constexpr (EnumIsFlags<E>) {
        std::string text;
        for (std::size_t i = 0; i < names.size(); i++)
            if (static_cast<unsigned long long>(value) >> i & 1 && !names[i].empty()) {
                if (!text.empty()) text += ", ";
                text += names[i];
            }
        return text.empty() ? "None" : text;
    } else {
        if (number >= 0 && number < static_cast<long long>(names.size()) && !names[number].empty())
            return std::string(names[number]);
        return std::to_string(number);
    }
}

/// The value of that exact name, or none.
template <class E>
    requires std::is_enum_v<E>
std::optional<E> EnumParse(std::string_view name) {
    if (name.empty()) return {};
    const auto& names = Detail::EnumNames<E>;
    for (std::size_t i = 0; i < names.size(); i++)
        if (names[i] == name) {
            if constexpr (EnumIsFlags<E>) return E(std::underlying_type_t<E>(1) << i);
            else return E(i);
        }
    return {};
}

/// The same whatever the case of its letters: "sun" for Sun.
template <class E>
    requires std::is_enum_v<E>
std::optional<E> EnumParseAnyCase(std::string_view text) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; };
    for (std::string_view name : Detail::EnumNames<E>)
        if (name.size() == text.size() &&
            std::equal(name.begin(), name.end(), text.begin(), [&](char a, char b) { return lower(a) == lower(b); }))
            return EnumParse<E>(name);
    return {};
}

}  // namespace Engine
