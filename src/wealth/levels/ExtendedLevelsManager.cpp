#include "wealth/levels/ExtendedLevelsManager.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResCache.h"
#include <algorithm>

namespace Games {

void ExtendedLevelsManager::LoadManifest(Engine::Call<void()> onComplete) {
    onManifestComplete = std::move(onComplete);
    manifest.Load(
        [](const std::string& text) { Res::Assets->ReadSettings(text); }, {this, &ExtendedLevelsManager::OnManifest});
}
void ExtendedLevelsManager::OnManifest(bool found) {
    loaded = true;
    if (!found) disabled = true;
    if (auto call = std::exchange(onManifestComplete, {})) call();
}

bool ExtendedLevelsManager::IsCached(int level) const {
    ResAsset* asset = Res::Assets->Find(GetLevelName(level));
    return asset && asset->File &&
        std::ranges::all_of(asset->Files(), [](ResFile* file) { return Res::Cache->IsCached(*file); });
}

void ExtendedLevelsManager::PreloadLevels(int numCompleted, int count) {
    if (disabled) return;
    for (int level = numCompleted + 1; level <= std::min(numCompleted + LevelsAhead, count); level++)
        if (!IsCached(level)) preloadManager.Add(level);
    if (loaded) preloadManager.Start();
}
void ExtendedLevelsManager::OnLevelLoaded(int level) {
    maxLevel = std::max(maxLevel, level);
    OnLevelsPreloaded(level);
}

void ExtendedLevelsManager::ClearLevelCache(int level) {
    if (ResAsset* asset = Res::Assets->Find(GetLevelName(level))) Res::Cache->ClearCache(*asset);
}
void ExtendedLevelsManager::ClearCache(int count) {
    for (int level = 1; level <= count; level++) ClearLevelCache(level);
}

}  // namespace Games
