#include "core/LocalizationNumbers.h"
#include "engine/Static.h"

namespace Games {

namespace {

constexpr std::string_view Comma = ",", NoBreakSpace = "\u00A0";
struct Culture {
    std::string_view separator = Comma;
};
Engine::Static<Culture> culture;

}  // namespace

void LocalizationNumbers::SetLocale(std::string_view name) {
    *culture = name == "ru" ? Culture{NoBreakSpace} : Culture{};
}

std::string LocalizationNumbers::ToStringLocalized(int number) {
    std::string text = std::to_string(number);
    int first = number < 0 ? 1 : 0;
    for (int at = int(text.size()) - 3; at > first; at -= 3) text.insert(at, culture->separator);
    return text;
}

}  // namespace Games
