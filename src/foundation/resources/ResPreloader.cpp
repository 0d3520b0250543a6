/*
 * Downloads files into the cache and keeps count of the bytes. Add sorts files into cached and
 * downloading and makes a ResPreloaderFile for each of the latter; Load starts them, and
 * OnFileComplete removes each one as it ends, failed or not. When none is left, CheckComplete
 * reports progress, calls back and clears. Preloaders are pooled like ResLoader objects, and the
 * older chain lets static calls reach them all.
 */
#include "foundation/resources/ResPreloader.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResFile.h"
#include "foundation/resources/ResPreloaderFile.h"
#include "foundation/utils/Slab.h"
#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Games {

static Slab<ResPreloader, 4> slab;
static ResPreloader *pool = nullptr, *newest = nullptr;

// Defined here because destroying the list of loaders needs the complete ResPreloaderFile, which
// the header only declares.
ResPreloader::ResPreloader() = default;
ResPreloader::~ResPreloader() = default;

ResPreloader* ResPreloader::Create() {
    ResPreloader* preloader = pool;
    if (preloader) {
        pool = preloader->next;
    } else {
        preloader = slab.New();
        preloader->older = std::exchange(newest, preloader);
    }
    preloader->Killed = preloader->Paused = false;
    return preloader;
}

void ResPreloader::Kill() {
    if (Killed) throw std::logic_error("ResPreloader already killed");
    Killed = true;
    EndUse();
    Clear();
    next = std::exchange(pool, this);
}

void ResPreloader::ForgetFiles() {
    for (ResPreloader* preloader = newest; preloader; preloader = preloader->older) preloader->Clear();
}

void ResPreloader::Add(std::string_view id) {
    ResAsset* asset = Res::Assets->Find(id);
    if (!asset) return;
    auto known = [](const std::vector<ResFile*>& files, ResFile* file) {
        return std::ranges::find(files, file) != files.end();
    };
    for (ResFile* file : asset->Files()) {
        // A shared file must count once, or TotalContentSize would exceed what can ever be
        // downloaded.
        if (known(CachedFiles, file) || known(DownloadingFiles, file)) continue;  // assets may share it
        TotalContentSize += file->Size;
        if (Res::Cache->IsCached(*file)) {
            CachedFiles.push_back(file);
            CachedContentSize += file->Size;
        } else {
            DownloadingFiles.push_back(file);
            loaders.push_back(std::make_unique<ResPreloaderFile>(file));
        }
    }
    UpdateCounters();
}
void ResPreloader::Add(const std::vector<std::string>& ids) {
    for (auto& id : ids) Add(id);
}

void ResPreloader::Load(Engine::Call<void()> onComplete, Engine::Call<void(float)> onProgress) {
    if (Loading) throw std::logic_error("ResLoader already loading");
    Loading = true;
    onCompleteCallback = std::move(onComplete);
    onProgressCallback = std::move(onProgress);
    if (!Res::Settings->SlowLoadingSimulate) return StartFiles();
    simulationTimer.Reset();
    simulationTimer->DoAfter(ResSettings::SlowLoading, {this, &ResPreloader::StartFiles});
}

void ResPreloader::StartFiles() {
    // SetPaused takes a live timer as the sign that the files haven't started, so it must be gone
    // before they do.
    simulationTimer.Kill();
    canComplete = false;
    for (auto& loader : loaders) {
        loader->OnCompleteListeners.Add(this, &ResPreloader::OnFileComplete);
        // Pausing before Load makes Load prepare the address without sending a request;
        // SetPaused(false) sends it later.
        if (Paused) loader->SetPaused(true);
        if (!loader->Loading) loader->Load();
    }
    if (onProgressCallback) {
        progressUpdater.Reset();
        progressUpdater->DoEvery(.2f, {this, &ResPreloader::ReportProgress});
    }
    canComplete = true;
    CheckComplete();
}

void ResPreloader::OnFileComplete(ResPreloaderFile* file) {
    if (file->LoadedSuccess()) {
        std::erase(DownloadingFiles, file->File);
        CachedFiles.push_back(file->File);
        CachedContentSize += file->Size();
    } else {
        // A failed file stays in DownloadingFiles and isn't tried again here. Its bytes don't
        // count, so progress then ends below 1.
        Error = true;
        HasNoRoom |= file->HasNoRoom;
    }
    // This destroys the object behind file, so nothing may use file afterwards.
    std::erase_if(loaders, [&](auto& loader) { return loader.get() == file; });
    CheckComplete();
}

void ResPreloader::CheckComplete() {
    if (!canComplete || !Loading || !loaders.empty()) return;
    // Either callback may kill the preloader. The counters are cleared only after the completion
    // callback, so that it can read them; Loading is still true in it, and a new Load on this
    // preloader throws there.
    Engine::Life<ResPreloader> self = this;
    ReportProgress();
    if (!self) return;
    if (auto callback = onCompleteCallback) callback();
    if (self) Clear();
}

void ResPreloader::UpdateCounters() {
    DownloadedContentSize = CachedContentSize;
    for (auto& loader : loaders)
        DownloadedContentSize += std::int64_t(std::nearbyint(loader->GetProgress() * float(loader->Size())));
    LoadProgress = TotalContentSize > 0 ? float(double(DownloadedContentSize) / double(TotalContentSize)) : 0;
}

void ResPreloader::ReportProgress() {
    UpdateCounters();
    // A copy is called, because a callback that kills the preloader clears the member while it
    // runs.
    if (auto callback = onProgressCallback) callback(LoadProgress);
}

void ResPreloader::SetPaused(bool state) {
    Paused = state;
    // Before the files start only the flag is kept, and StartFiles hands it on.
    if (Loading && !simulationTimer)
        for (auto& loader : loaders) loader->SetPaused(state);
    UpdateCounters();
    OnPauseStatusChange(Paused);
}
void ResPreloader::SetPause(bool state) {
    for (ResPreloader* preloader = newest; preloader; preloader = preloader->older)
        if (!preloader->Killed) preloader->SetPaused(state);
}

void ResPreloader::Clear() {
    // Destroying the loaders ends their downloads. Paused stays as it is, while the listeners of
    // OnPauseStatusChange go too and must be added again for the next use.
    loaders.clear();
    Loading = Error = HasNoRoom = false;
    onCompleteCallback = nullptr;
    onProgressCallback = nullptr;
    CachedFiles.clear();
    DownloadingFiles.clear();
    LoadProgress = 0;
    CachedContentSize = DownloadedContentSize = TotalContentSize = 0;
    simulationTimer.Kill();
    progressUpdater.Kill();
    OnPauseStatusChange.Clear();
}

ResGroupPreloader::~ResGroupPreloader() {
    if (loader) loader->Kill();
}
void ResGroupPreloader::Load(Engine::Call<void()> complete) {
    onComplete = std::move(complete);
    if (!loader) loader = ResPreloader::Create();
    loader->Add(Res::Assets->GetIdsByGroup(groupName));
    loader->Load({this, &ResGroupPreloader::OnLoad});
}
void ResGroupPreloader::OnLoad() {
    // Called through a copy, since the callback may destroy this object and the member with it.
    if (auto call = onComplete) call();
}

}  // namespace Games
