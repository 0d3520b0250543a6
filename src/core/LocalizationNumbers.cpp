#include "core/LocalizationNumbers.h"
#include "engine/Static.h"

namespace Games {

static Engine::Static<bool> isRussian;

void LocalizationNumbers::SetLocale(std::string_view culture) { *isRussian = culture == "ru"; }

std::string LocalizationNumbers::ToStringLocalized(int number) {
    const std::string_view separator = *isRussian ? "\u00A0" : ",";  // a space that no line breaks at
    std::string text = std::to_string(number);
    int first = number < 0 ? 1 : 0;
    for (int at = int(text.size()) - 3; at > first; at -= 3) text.insert(at, separator);
    return text;
}

}  // namespace Games
