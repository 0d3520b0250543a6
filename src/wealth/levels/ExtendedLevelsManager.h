#pragma once
#include "foundation/resources/ResServerText.h"
#include "wealth/levels/ExtendedLevelsPreloadManager.h"

namespace Games {

/// Levels beyond those that ship: a catalogue on the content server names them, and they are downloaded ahead of the
/// player. Nobody asks for that catalogue yet, so the game has none.
class ExtendedLevelsManager {
public:
    static constexpr int LevelsAhead = 201;
    /// A level has been downloaded.
    Engine::Event<int> OnLevelsPreloaded;

    ExtendedLevelsManager() { preloadManager.OnLevelLoaded.Add(this, &ExtendedLevelsManager::OnLevelLoaded); }

    /// From the server or the device. Without any, the levels are disabled.
    void LoadManifest(Engine::Call<void()> onComplete = {});
    bool Loaded() const { return loaded; }
    bool Disabled() const { return disabled; }
    void SetDisabled(bool to) { disabled = to; }

    /// Its catalogue id, which is also its file's name.
    static std::string GetLevelName(int level) { return "ext_level_" + std::to_string(level); }
    bool IsCached(int level) const;
    /// It can be played.
    bool Has(int level) const { return loaded && !disabled && IsCached(level); }
    /// The highest that was downloaded in this run.
    int MaxCacheLevel() const { return maxLevel; }

    /// Those that the player comes to next, of `count` levels in all.
    void PreloadLevels(int numCompleted, int count);
    void ClearLevelCache(int level);
    void ClearCache(int count);
    void ClearLocalManifest() { manifest.Clear(); }

private:
    void OnManifest(bool found);
    void OnLevelLoaded(int level);

    ResServerText manifest{"level_resources"};
    ExtendedLevelsPreloadManager preloadManager;
    Engine::Call<void()> onManifestComplete;
    bool loaded = false, disabled = false;
    int maxLevel = 0;
};

}  // namespace Games
