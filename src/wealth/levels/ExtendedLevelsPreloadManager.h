#pragma once
#include "engine/Call.h"
#include "engine/Event.h"
#include <deque>
#include <map>
#include <set>
#include <string>

namespace Games {

class ResPreloader;

/// Downloads levels ahead of the player, a few at a time. A level that fails is left out.
class ExtendedLevelsPreloadManager {
public:
    static constexpr std::size_t MaxActive = 5;
    /// All its files are in the cache.
    Engine::Event<int> OnLevelLoaded;

    ExtendedLevelsPreloadManager() = default;
    ExtendedLevelsPreloadManager(const ExtendedLevelsPreloadManager&) = delete;
    ~ExtendedLevelsPreloadManager();

    /// Once for each level until it has come.
    void Add(int level);
    void Start(Engine::Call<void()> onComplete = {});
    bool IsActive() const { return isActive; }

private:
    void LoadNext();
    void OnLoadComplete(int level);

    std::deque<int> queue;
    std::set<int> queued;                  // waiting or loading
    std::map<int, ResPreloader*> loaders;  // by level
    bool isActive = false;
    Engine::Call<void()> onComplete;
};

}  // namespace Games
