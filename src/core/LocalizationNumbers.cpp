#include "core/LocalizationNumbers.h"
#include "engine/Static.h"
#include <cmath>
#include <cstdio>

namespace Games {

namespace {

constexpr std::string_view Comma = ",", NoBreakSpace = "\u00A0";
struct Culture {
    std::string_view separator = Comma;
    char point = '.';
};
Engine::Static<Culture> culture;

}  // namespace

void LocalizationNumbers::SetLocale(std::string_view name) {
    *culture = name == "ru" ? Culture{NoBreakSpace, ','} : Culture{};
}

std::string LocalizationNumbers::ToStringLocalized(int number) {
    std::string text = std::to_string(number);
    int first = number < 0 ? 1 : 0;
    for (int at = int(text.size()) - 3; at > first; at -= 3) text.insert(at, culture->separator);
    return text;
}

std::string LocalizationNumbers::ToTenthsLocalized(double number) {
    char text[32];
    std::snprintf(text, sizeof text, "%.1f", std::nearbyint(number * 10) / 10);
    std::string localized = text;
    if (auto point = localized.find('.'); point != localized.npos) localized[point] = culture->point;
    return localized;
}

}  // namespace Games
