#pragma once
#include "analytics/StatisticsManager.h"
#include "analytics/own/YarStatistics.h"
#include "analytics/services/ServicesJournal.h"
#include "core/Game.h"
#include "engine/Files.h"
#include <initializer_list>
#include <sstream>
#include <string>
#include <string_view>

namespace Told {

inline void Write(std::string& all, const Engine::Json& values, std::initializer_list<const char*> keys) {
    all += all.empty() ? "" : ", ";
    for (std::string_view gap; const char* key : keys) {
        const Engine::Json& value = values[key];
        all += std::string(gap) + (value.IsText() ? value.Text() : value.IsNull() ? "-" : value.Dump());
        gap = " ";
    }
}

/// What the outside services heard by reports of one kind, "DevToDev Tutorial" or "Firebase LogEvent purchase": the
/// values under these keys, "1 Coins, 2 Gems" for two reports.
inline std::string Services(const std::string& kind, std::initializer_list<const char*> keys) {
    std::string all;
    std::istringstream lines(Engine::Files::Read(Games::ServicesJournal::FileName).value_or(""));
    for (std::string text; std::getline(lines, text);) {
        const Engine::Json line = Engine::Json::Parse(text);
        if (line["to"].Text() + " " + line["call"].Text() + (line.Has("name") ? " " + line["name"].Text() : "") != kind)
            continue;
        Engine::Json values = Engine::Json::Object();
        for (const Engine::Json& value : line["values"].Items()) values.Set(value[0].Text(), value[1]);
        Write(all, values, keys);
    }
    return all;
}

/// The same of what waits for our own server.
inline std::string Server(std::string_view event, std::initializer_list<const char*> keys) {
    std::string all;
    for (int priority : {1, 2, 3})
        for (const auto& waiting : Games::Game::Statistics->Yar->Events.GetQueue(priority).GetAll())
            if (waiting.Name == event) Write(all, waiting.Params, keys);
    return all;
}

}  // namespace Told
