#pragma once
#include "engine/Json.h"
#include "foundation/utils/SmallJson.h"
#include <string>
#include <string_view>

namespace Games {

/// The record as text and back. There is no cipher in it.
class GameStateCrypto {
public:
    static std::string Encode(const Engine::Json& states) { return SmallJson::Write(states); }
    /// Nothing when the text is no record.
    static Engine::Json Decode(std::string_view text) {
        Engine::Json states = Engine::Json::Parse(text);
        return states.IsObject() ? states : Engine::Json();
    }
};

}  // namespace Games
