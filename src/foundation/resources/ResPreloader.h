#pragma once
#include "engine/Call.h"
#include "engine/Event.h"
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class ResFile;
class ResPreloaderFile;

/// Downloads bundles into the cache ahead of their use. Sizes are in bytes, from the catalogue.
/// The completion callback still sees the counters; afterwards the preloader is empty, until its owner kills it.
class ResPreloader final : public Engine::Lived {
public:
    static ResPreloader* Create();
    /// Ends its downloads. Throws when it was killed already.
    void Kill();

    void Add(std::string_view id);
    void Add(const std::vector<std::string>& ids);
    void Add(std::initializer_list<std::string_view> ids) {
        for (auto id : ids) Add(id);
    }
    /// Progress comes every 0.2 s and at the end, 0 … 1. Throws when it is loading.
    void Load(Engine::Call<void()> onComplete, Engine::Call<void(float)> onProgress = {});
    void SetPaused(bool state);
    /// All that aren't killed.
    static void SetPause(bool state);

    int DownloadingCountFiles() const { return int(DownloadingFiles.size()); }
    int CachedCountFiles() const { return int(CachedFiles.size()); }
    bool Completed() const { return loaders.empty(); }

    std::vector<ResFile*> CachedFiles, DownloadingFiles;
    Engine::Event<bool> OnPauseStatusChange;
    bool Killed = false, Loading = false, Paused = false, Error = false;
    bool HasNoRoom = false;  // the error is the device's
    float LoadProgress = 0;
    std::int64_t CachedContentSize = 0, DownloadedContentSize = 0, TotalContentSize = 0;

    /// The catalogue goes: no preloader may keep its files.
    static void ForgetFiles();

    ResPreloader();
    ~ResPreloader();

private:
    void Clear();
    void StartFiles();
    void OnFileComplete(ResPreloaderFile* file);
    void CheckComplete();
    void UpdateCounters();
    void ReportProgress();

    std::vector<std::unique_ptr<ResPreloaderFile>> loaders;
    Engine::Call<void()> onCompleteCallback;
    Engine::Call<void(float)> onProgressCallback;
    OwnTween simulationTimer, progressUpdater;
    bool canComplete = true;
    ResPreloader *next = nullptr, *older = nullptr;
};

/// Downloads a group of the catalogue.
class ResGroupPreloader {
public:
    explicit ResGroupPreloader(std::string groupName) : groupName(std::move(groupName)) {}
    ResGroupPreloader(const ResGroupPreloader&) = delete;
    ~ResGroupPreloader();
    void Load(Engine::Call<void()> onComplete);

private:
    void OnLoad();
    std::string groupName;
    ResPreloader* loader = nullptr;
    Engine::Call<void()> onComplete;
};

}  // namespace Games
