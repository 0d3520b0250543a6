#pragma once
#include "engine/Async.h"
#include "engine/Event.h"
#include "engine/Web.h"
#include "foundation/tweens/OwnTween.h"
#include <cstdint>
#include <memory>
#include <string>

namespace Games {

class ResFile;

/// Downloads one bundle into the cache without opening it.
class ResPreloaderFile {
public:
    ResFile* File = nullptr;
    std::string Url, ErrorMessage;
    int Attempt = 0;
    bool Loaded = false, Loading = false, Paused = false;
    bool HasNoRoom = false;  // it came, and the device couldn't keep it
    Engine::Event<ResPreloaderFile*> OnCompleteListeners;

    ResPreloaderFile() = default;
    explicit ResPreloaderFile(ResFile* file) : File(file) {}
    ResPreloaderFile(const ResPreloaderFile&) = delete;
    ~ResPreloaderFile() { download.Kill(); }
    void Init(ResFile* file) { File = file; }

    /// One try. Throws when it is loaded already.
    void Load();
    /// Another try, after a while.
    void Reload();
    /// A paused download starts from its beginning when it goes on.
    void SetPaused(bool state);
    void CancelRequest();
    float GetProgress();

    const std::string& Id() const;
    std::int64_t Size() const;
    bool LoadedSuccess() const { return Loaded && ErrorMessage.empty(); }

private:
    Engine::Async<> Download();
    void Complete();

    Engine::Async<> download;
    std::unique_ptr<Engine::WebRequest> request;
    OwnTween attemptTimer;
    float lastProgress = 0;
};

}  // namespace Games
