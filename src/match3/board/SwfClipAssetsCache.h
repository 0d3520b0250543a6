#pragma once
#include "engine/Clip.h"
#include <map>
#include <string>
#include <string_view>

namespace Games {

/// Clips by name, looked up once each; also those that don't exist.
class SwfClipAssetsCache {
public:
    const Engine::Clip* Get(std::string_view name) {
        auto found = cache.find(name);
        if (found == cache.end()) found = cache.emplace(name, Engine::Clip::Find(name)).first;
        return found->second;
    }
    void Clear() { cache.clear(); }

private:
    std::map<std::string, const Engine::Clip*, std::less<>> cache;
};

}  // namespace Games
