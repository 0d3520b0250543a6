#pragma once
#include "engine/Static.h"
#include "foundation/resources/ResAssetsDict.h"
#include "foundation/resources/ResCache.h"
#include "foundation/resources/ResDict.h"
#include "foundation/resources/ResExtAssets.h"
#include "foundation/resources/ResSettings.h"
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// The front of the resource manager. Ask a ResLoader for what is needed, then take it by id:
///     Res::Prefabs->Instantiate("PlayPanel", parent)
/// What ships with the game is there also without a loader, but is then read in the middle of a frame.
class Res {
public:
    static inline Engine::Static<ResCache> Cache;
    static inline Engine::Static<ResSettings> Settings;
    static inline Engine::Static<ResExtAssets> ExtAssets;
    static inline Engine::Static<ResPrefabs> Prefabs;
    static inline Engine::Static<ResSprites> Sprites;
    static inline Engine::Static<ResTextFiles> TextFiles;
    static inline Engine::Static<ResSwfClips> SwfClips;
    static inline Engine::Static<ResMaterials> Materials;
    static inline Engine::Static<ResAudioClips> AudioClips;
    static inline Engine::Static<ResDict<std::string>> VideoClips;
    static inline Engine::Static<ResDict<Engine::Json>> ScriptableObjects;  // settings that designers write
    static inline Engine::Static<ResAssetsDict> Assets;

    static void Init(std::string resourcesPath, std::string resourcesVersion);

    static bool Loaded(std::string_view id, bool includingCompletedWithError = false);
    static bool Loaded(const std::vector<std::string>& ids, bool includingCompletedWithError = false);
    /// Loads it without telling anybody.
    static void Preload(std::string_view id) { Preload(std::vector{std::string(id)}); }
    static void Preload(const std::vector<std::string>& ids);
    static void Unload(std::string_view id) { Assets->Unload(id); }
    /// Reads it now, if it ships with the game; false when it doesn't.
    static bool Require(std::string_view id);

    // Chatter that nobody wants in the log.
    static void Log(std::string_view) {}
    static void LogError(std::string_view) {}
};

template <class T> const T* ResDict<T>::Find(std::string_view id) {
    auto found = Items.find(id);
    if (found == Items.end() && Res::Require(id)) found = Items.find(id);
    return found == Items.end() ? nullptr : &found->second;
}

}  // namespace Games
