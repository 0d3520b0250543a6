#pragma once
#include <string>
#include <string_view>

namespace Games {

enum class Language { En, Ru };

/// The language of this run. Russian files are the base; an asset that is marked as localized has an English file
/// beside it.
class Localization {
public:
    static constexpr Games::Language DefaultLanguage = Games::Language::Ru;

    void Init(Games::Language to);
    Games::Language Language() const { return language; }
    /// The language for the code of a system language.
    static Games::Language Choose(std::string_view systemLanguage);
    /// Where the asset's file lies in this language.
    std::string PreparePath(std::string_view path, bool isLocalized, bool isBundle = false) const;

private:
    Games::Language language = Games::Language::En;
    std::string localizationPath;
};

}  // namespace Games
