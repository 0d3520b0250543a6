#pragma once
#include "engine/Json.h"
#include <string>

namespace Games {

/// The one form of JSON text that saves, server requests and statistics are written in. Others sign, hash and compare
/// these texts, so it never changes: compact, members in their order, ASCII with \u escapes, fractions with exactly two
/// decimals. Engine::Json::Parse reads it.
class SmallJson {
public:
    static std::string Write(const Engine::Json& value);
};

}  // namespace Games
