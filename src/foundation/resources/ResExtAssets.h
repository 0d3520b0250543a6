#pragma once
#include "engine/Call.h"
#include <string>
#include <string_view>

namespace Games {

/// The catalogue of what can be downloaded: the server's, or the one that ships.
class ResExtAssets {
public:
    using Callback = Engine::Call<void()>;
    static constexpr std::string_view ResId = "resources_extended";
    static constexpr int MetaVersion = 15;

    bool Error = false, ServerVersion = false, Loaded = false;

    void LoadServer(Callback onComplete = {}, Callback onError = {});
    void LoadLocal(Callback onComplete = {}, Callback onError = {});
    /// Forgets it, so that another can be loaded.
    void Clear();

private:
    void OnLoad();
    void OnLoadError();
    Callback onComplete, onError;
};

}  // namespace Games
