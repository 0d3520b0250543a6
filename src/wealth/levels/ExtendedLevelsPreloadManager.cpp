#include "wealth/levels/ExtendedLevelsPreloadManager.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResPreloader.h"
#include "wealth/levels/ExtendedLevelsManager.h"

namespace Games {

ExtendedLevelsPreloadManager::~ExtendedLevelsPreloadManager() {
    for (auto& [level, loader] : loaders) loader->Kill();
}

void ExtendedLevelsPreloadManager::Add(int level) {
    if (queued.insert(level).second) queue.push_back(level);
}

void ExtendedLevelsPreloadManager::Start(Engine::Call<void()> complete) {
    if (isActive) return;
    isActive = true;
    onComplete = std::move(complete);
    LoadNext();
}

void ExtendedLevelsPreloadManager::LoadNext() {
    while (loaders.size() < MaxActive && !queue.empty()) {
        int level = queue.front();
        queue.pop_front();
        ResAsset* asset = Res::Assets->Find(ExtendedLevelsManager::GetLevelName(level));
        if (!asset || !asset->File) {  // the server hasn't got it
            Engine::Log::Error(
                "ResLoader cant find asset {0} for level: {1}", ExtendedLevelsManager::GetLevelName(level), level);
            queued.erase(level);
            continue;
        }
        ResPreloader* loader = loaders[level] = ResPreloader::Create();
        loader->Add(asset->Id);
        loader->Load([this, level] { OnLoadComplete(level); });
    }
    if (!isActive || !loaders.empty() || !queue.empty()) return;
    isActive = false;
    if (auto call = std::exchange(onComplete, {})) call();
}

void ExtendedLevelsPreloadManager::OnLoadComplete(int level) {
    ResPreloader* loader = loaders.extract(level).mapped();
    bool failed = loader->Error;
    loader->Kill();
    queued.erase(level);
    if (!failed) OnLevelLoaded(level);
    LoadNext();
}

}  // namespace Games
