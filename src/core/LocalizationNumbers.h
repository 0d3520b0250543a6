#pragma once
#include <string>
#include <string_view>

namespace Games {

/// Numbers as the player's language writes them.
class LocalizationNumbers {
public:
    /// "en" or "ru".
    static void SetLocale(std::string_view culture);
    /// 1,234,567
    static std::string ToStringLocalized(int number);
};

}  // namespace Games
