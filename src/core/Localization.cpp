#include "core/Localization.h"
#include "core/LocalizationNumbers.h"

namespace Games {

void Localization::Init(Games::Language to) {
    language = to;
    std::string name = to == Games::Language::Ru ? "ru" : "en";
    localizationPath = to == DefaultLanguage ? "" : "localizations_" + name + "_";
    LocalizationNumbers::SetLocale(name);
}

Language Localization::Choose(std::string_view systemLanguage) {
    bool russian = systemLanguage == "be" || systemLanguage == "ru" || systemLanguage == "uk";
    return russian ? Games::Language::Ru : Games::Language::En;
}

std::string Localization::PreparePath(std::string_view path, bool isLocalized, bool isBundle) const {
    std::string prepared(path);
    if (language == DefaultLanguage || !isLocalized) return prepared;
    if (!isBundle) return localizationPath + prepared;

    constexpr std::string_view folder = "bundles/";
    for (std::size_t at = 0; (at = prepared.find(folder, at)) != std::string::npos;) {
        at += folder.size();
        prepared.insert(at, localizationPath);
        at += localizationPath.size();
    }
    return prepared;
}

}  // namespace Games
