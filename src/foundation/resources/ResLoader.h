#pragma once
#include "engine/Async.h"
#include "engine/Call.h"
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class ResFile;

/// Loads resources by their ids. Loaders share files: what another has loaded is there, what another loads is waited
/// for.
///
///     loader = ResLoader::Create();
///     loader->Add({"PlayPanel", "click_sound"});
///     loader->Load({this, &Panel::OnLoaded});       or: co_await loader->Load();
///
/// The callback comes once, when every file is done, also those that failed (then Error is true); at once when there is
/// nothing to load. The loader is empty again by then and may be used anew or killed. A killed one never calls back.
class ResLoader final : public Engine::Lived {
public:
    static ResLoader* Create();
    /// Throws when it was killed already.
    void Kill();

    /// Ids that the catalogue doesn't know are left out.
    void Add(std::string_view id);
    void Add(const std::vector<std::string>& ids);
    void Add(std::initializer_list<std::string_view> ids) {
        for (auto id : ids) Add(id);
    }
    /// The text goes to the reader instead of Res::TextFiles. It isn't called for a text that was loaded before.
    void AddTextFileWithReader(std::string_view id, Engine::Call<void(const std::string&)> reader);

    /// Throws when it is loading.
    void Load(Engine::Call<void()> onComplete);
    /// Ends also when the loader is cleared or killed.
    Engine::Async<> Load();
    /// Gives up when the source has ended, which it looks at every frame. The source must outlive the load.
    Engine::Async<> Load(const Engine::Source<>& cancellation);
    /// 0 … 1; each file counts the same.
    float GetProgress() const;
    /// Stops waiting and empties it, without a callback.
    void Clear();

    bool Killed() const { return killed; }
    bool Loading() const { return loading; }
    bool Error() const { return error; }

    /// The catalogue goes: no loader may keep its files.
    static void ForgetFiles();

private:
    void Begin();
    void Start();
    void StartFiles();
    void OnFileComplete(ResFile* file);
    void CheckComplete();

    std::vector<ResFile*> files;
    Engine::Call<void()> onCompleteCallback;
    std::unique_ptr<Engine::Source<>> completeTask;
    OwnTween simulationTimer;
    bool canComplete = true, killed = false, loading = false, error = false;
    ResLoader* next = nullptr;   // in the pool
    ResLoader* older = nullptr;  // all that were ever made
};

}  // namespace Games
