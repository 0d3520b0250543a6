#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace Games {

enum class ResFileType { Unknown, Text, Texture, Bundle };

class ResUtils {
public:
    /// By the ending: json, csv and xml are texts, png and jpg pictures; without one it is a bundle.
    static ResFileType ChooseResFileType(std::string_view path);
    static std::string_view RemoveVersion(std::string_view url);
    /// Without folders and ending.
    static std::string GetFileName(std::string_view path);
    static bool IsWebUrl(std::string_view url);
    /// What the statistics know an id by.
    static std::int32_t Hash(std::string_view id);
    /// Seconds of the game's clock.
    static std::int64_t Now();
};

}  // namespace Games
