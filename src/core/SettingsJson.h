#pragma once
#include "engine/Json.h"
#include <stdexcept>
#include <string>
#include <string_view>

namespace Games {

class SettingsJson {
public:
    /// Throws with line and reason when the text is no JSON object.
    static Engine::Json Parse(std::string_view text) {
        std::string error;
        Engine::Json json = Engine::Json::Parse(text, &error);
        if (!json.IsObject()) throw std::runtime_error(error.empty() ? "no JSON object" : error);
        return json;
    }
};

}  // namespace Games
