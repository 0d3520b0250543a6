#pragma once
#include "engine/ContentServer.h"
#include <map>
#include <string>

/// The game's server as a test needs it: it keeps saves, checks every signature by itself, and can fail in many ways.
class GameServer {
public:
    enum class Mood { Well, NotFound, Broken, Full, Slow, Hanging, Lying };

    GameServer();
    std::string Url() const;
    static constexpr const char* Secret = "a key for tests only";

    // Change these only while no request runs.
    Mood Mood = Mood::Well;
    std::map<std::string, std::string> Saves;  // by device or save id
    int Refused = 0;                           // requests with a wrong signature
    std::vector<ContentServer::Request> Requests() const { return web.Requests(); }

private:
    ContentServer::Reply Answer(const ContentServer::Request& request);
    bool IsSigned(const ContentServer::Request& request) const;
    ContentServer web;
};
