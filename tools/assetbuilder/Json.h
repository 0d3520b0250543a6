#pragma once

#include "Files.h"

#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

// Discarded (see is_discarded) and reported with its line if it isn't JSON.
inline Json ReadJson(const fs::path& file) {
    std::string text = Read(file);
    try {
        return Json::parse(text);
    } catch (const Json::parse_error& error) {
        std::string what = error.what();
        size_t detail = what.find(": ");
        Report(
            file, LineAt(text, error.byte ? error.byte - 1 : 0), detail == what.npos ? what : what.substr(detail + 2));
        return Json(Json::value_t::discarded);
    }
}
