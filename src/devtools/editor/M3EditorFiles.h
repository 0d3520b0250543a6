#pragma once
#include "match3/board/FieldJson.h"
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// Level files by plain names: the designer's own ones lie in the folder "levels" of the player's data, the game's can
/// only be read.
class M3EditorFiles {
public:
    /// The designer's own ones come first.
    static std::vector<std::string> List();
    /// Whether the designer has one of that name.
    static bool Exists(std::string_view name);
    /// The designer's file of that name, else the game's. Without one, or when it is no level, `error` tells why.
    static std::optional<FieldJson> Read(std::string_view name, std::string& error);
    static std::optional<FieldJson> Parse(std::string_view text, std::string_view name, std::string& error);
    /// Whole or not at all. Empty when it is done, else the reason.
    static std::string Write(std::string_view name, std::string_view text);
};

}  // namespace Games
