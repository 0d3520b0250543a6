#pragma once
#include "engine/Async.h"
#include "engine/Call.h"
#include "engine/Event.h"
#include "engine/Web.h"
#include "foundation/resources/ResUtils.h"
#include "foundation/tweens/OwnTween.h"
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Json;
}

namespace Games {

class ResAsset;

/// A file behind entries of the catalogue, shipped or on the content server. It tries three times, then completes with
/// an error and stays so until it is unloaded.
class ResFile {
public:
    static std::unique_ptr<ResFile> Create(ResFileType type);
    /// Files that hold an error now.
    static bool HasErrors() { return CountErrors; }

    virtual ~ResFile();
    /// Throws for a path that leads elsewhere.
    virtual void Init(ResAsset& asset, const Engine::Json& node);

    /// Throws when it has completed already; a loader asks before.
    void Load();
    /// In place of a request: takes the file at Url, a path among what ships or in the player's folder.
    void LoadFromDisk();
    /// Back to not loaded.
    virtual void Unload();
    float GetProgress();
    /// Hands the content of a shipped or downloaded file over in this very call, for who didn't wait. A load that runs
    /// isn't disturbed.
    void TakeNow();

    const std::string& Id() const;
    const std::string& Path() const;
    bool LoadedSuccess() const { return Loaded && ErrorMessage.empty(); }
    bool IsExtendedOrOnServer() const;
    bool IsCached() const;
    /// Ids of the bundles that it needs.
    virtual const std::vector<std::string>& GetDependencies() const;

    ResFileType Type;
    ResAsset* Asset = nullptr;
    std::string Url, Version;
    std::int64_t Size = 0;
    bool Loaded = false, Loading = false;
    std::string ErrorMessage;
    int Attempt = 0;
    Engine::Event<ResFile*> OnCompleteListeners;

    static int CountErrors;

protected:
    explicit ResFile(ResFileType type) : Type(type) {}
    virtual void StartLoading() { LoadFromWeb().Forget(); }
    /// The content is here: hand it over and complete, at once or later. What can't be read counts as a failed try.
    virtual void Arrive(std::string data);
    /// Puts the content into the dictionaries of Res. Throws when it is unusable.
    virtual void Unpack(std::string_view data) = 0;

    Engine::Async<> LoadFromWeb();
    /// Logs and reports a try, then makes the next one.
    void FailTry(Engine::WebResult result, const std::string& reason);
    void TryReloadAfterError(const std::string& message);
    void CompleteWithError(std::string message);
    void Complete();

private:
    std::string MakeUrl() const;
    void StopLoading();
    void ResetError();

    std::unique_ptr<Engine::WebRequest> request;
    OwnTween attemptTimer;
    float lastProgress = 0;
    bool taken = false;
};

/// Settings, texts and catalogues.
class ResFileText final : public ResFile {
public:
    using Reader = Engine::Call<void(const std::string&)>;
    /// Gets the text in place of Res::TextFiles; the last one set counts.
    Reader ContentReaderFunc;

    ResFileText() : ResFile(ResFileType::Text) {}

protected:
    void Arrive(std::string data) override;
    void Unpack(std::string_view data) override;
};

/// A picture that becomes a sprite.
class ResFileTexture final : public ResFile {
public:
    float PivotX = 0, PivotY = 0;

    ResFileTexture() : ResFile(ResFileType::Texture) {}
    void Init(ResAsset& asset, const Engine::Json& node) override;

protected:
    void Unpack(std::string_view data) override;
};

}  // namespace Games
