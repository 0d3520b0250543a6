/*
 * Waits for a set of shared files and reports once when the last is done. Add collects files, Load
 * registers a listener on those that aren't loaded and starts the idle ones, and each completion
 * leads to CheckComplete, which empties the loader before it calls back. Loaders come from a slab
 * and return to a pool when killed, so the objects are reused and not freed.
 */
#include "foundation/resources/ResLoader.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResFileBundle.h"
#include "foundation/utils/Slab.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

// Loaders outlive the game, as tweens do: who holds one may kill it late.
static Slab<ResLoader> slab;
// Two chains run through the loaders: pool links the killed ones by next, newest links each one
// ever made by older.
static ResLoader *pool = nullptr, *newest = nullptr;

ResLoader* ResLoader::Create() {
    ResLoader* loader = pool;
    if (loader) {
        pool = loader->next;
    } else {
        loader = slab.New();
        loader->older = std::exchange(newest, loader);
    }
    loader->killed = false;
    return loader;
}

void ResLoader::Kill() {
    if (killed) throw std::logic_error("ResLoader already killed");
    killed = true;
    EndUse();
    Clear();
    next = std::exchange(pool, this);
}

void ResLoader::ForgetFiles() {
    // Following older also reaches the loaders in the pool. The callbacks are dropped without
    // being called.
    for (ResLoader* loader = newest; loader; loader = loader->older) {
        loader->files.clear();
        loader->completeTask.reset();
        loader->onCompleteCallback = nullptr;
        loader->loading = false;
    }
}

void ResLoader::Add(std::string_view id) {
    ResAsset* asset = Res::Assets->Find(id);
    if (!asset) return;
    for (ResFile* file : asset->Files())
        if (std::ranges::find(files, file) == files.end()) files.push_back(file);
}
void ResLoader::Add(const std::vector<std::string>& ids) {
    for (auto& id : ids) Add(id);
}

void ResLoader::AddTextFileWithReader(std::string_view id, Engine::Call<void(const std::string&)> reader) {
    ResAsset* asset = Res::Assets->Find(id);
    // A loaded file isn't even added, so the reader is dropped and the load doesn't wait for it.
    if (!asset || !asset->File || asset->File->Loaded) return;
    if (auto* bundle = dynamic_cast<ResFileBundle*>(asset->File)) bundle->AddTextReader(id, std::move(reader));
    else if (auto* text = dynamic_cast<ResFileText*>(asset->File)) text->ContentReaderFunc = std::move(reader);
    if (std::ranges::find(files, asset->File) == files.end()) files.push_back(asset->File);
}

void ResLoader::Begin() {
    if (loading) throw std::logic_error("ResLoader already loading");
    loading = true;
    // Reset here and not in Clear, so Error still tells about the last load after the loader has
    // been emptied.
    error = false;
    onCompleteCallback = nullptr;
}

void ResLoader::Load(Engine::Call<void()> onComplete) {
    Begin();
    onCompleteCallback = std::move(onComplete);
    Start();
}

void ResLoader::Start() {
    if (!Res::Settings->SlowLoadingSimulate) return StartFiles();
    simulationTimer.Reset();
    simulationTimer->DoAfter(ResSettings::SlowLoading, [this] {
        simulationTimer.Kill();
        StartFiles();
    });
}

Engine::Async<> ResLoader::Load() {
    Begin();
    completeTask = std::make_unique<Engine::Source<>>();
    Start();
    // With nothing left to load, Start has already completed and Clear has taken the task away.
    if (completeTask) co_await *completeTask;
}

Engine::Async<> ResLoader::Load(const Engine::Source<>& cancellation) {
    Begin();
    Engine::Life<ResLoader> self = this;
    StartFiles();
    // self guards against a kill between two frames, loading against an end by completion or
    // Clear.
    while (self && loading) {
        if (cancellation.IsOver()) co_return Clear();
        co_await Engine::NextFrame();
    }
}

void ResLoader::StartFiles() {
    // Files may complete inside Load. Until the loop is through, CheckComplete must not end the
    // load and empty the list under it. For the same reason the listener is added before Load is
    // called.
    canComplete = false;
    Engine::Life<ResLoader> self = this;
    for (std::size_t i = 0; self && i < files.size(); i++) {
        ResFile* file = files[i];
        if (file->Loaded) continue;
        file->OnCompleteListeners.Add(this, &ResLoader::OnFileComplete);
        if (!file->Loading) file->Load();
    }
    if (!self) return;
    canComplete = true;
    CheckComplete();
}

void ResLoader::OnFileComplete(ResFile* file) {
    file->OnCompleteListeners.Remove(this, &ResLoader::OnFileComplete);
    // It may have been cleared while the file called its listeners.
    if (std::ranges::find(files, file) == files.end()) return;
    if (!file->ErrorMessage.empty()) error = true;
    CheckComplete();
}

void ResLoader::CheckComplete() {
    if (!canComplete || !loading || !std::ranges::all_of(files, [](ResFile* file) { return file->Loaded; })) return;
    // Clear would drop the callback, so it is moved out first. The callback may kill the loader or
    // load anew, hence no member is used after it.
    auto callback = std::move(onCompleteCallback);
    Clear();
    if (callback) callback();
}

void ResLoader::Clear() {
    loading = false;
    onCompleteCallback = nullptr;
    for (ResFile* file : files) file->OnCompleteListeners.Remove(this, &ResLoader::OnFileComplete);
    files.clear();
    simulationTimer.Kill();
    if (auto ending = std::move(completeTask)) ending->Cancel();
}

float ResLoader::GetProgress() const {
    float sum = 0;
    for (ResFile* file : files) sum += file->GetProgress();
    // Two files at 1 and 0.5 give 0.75, whatever their sizes. An empty loader gives 0, also right
    // after completion.
    return files.empty() ? 0 : sum / float(files.size());
}

}  // namespace Games
