#pragma once

#include "Files.h"
#include "engine/Json.h"

using Engine::Json;

// Null, and reported with its line, if it isn't JSON.
inline Json ReadJson(const fs::path& file) {
    std::string error;
    Json json = Json::Parse(Read(file), &error);
    if (!error.empty()) {  // "line 5: why"
        Report(file, std::atoi(&error[5]), error.substr(error.find(": ") + 2));
    }
    return json;
}
