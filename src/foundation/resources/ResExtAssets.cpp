/*
 * Loads the extended catalogue from the server or from the game's own files and remembers how that
 * went. Both ways go through Res::Assets->LoadSettings under the same ResId and come back to
 * OnLoad or OnLoadError. As an entry that exists already is used again with its old path, Clear
 * must come before a change of source.
 */
#include "foundation/resources/ResExtAssets.h"
#include "foundation/resources/Res.h"

namespace Games {

void ResExtAssets::LoadServer(Callback complete, Callback error) {
    onComplete = std::move(complete);
    onError = std::move(error);
    ServerVersion = true;
    std::string path = "extended_resources/meta/" + std::to_string(MetaVersion) + "/" + std::string(ResId) + ".json";
    Res::Assets->LoadSettings(ResId, path, {this, &ResExtAssets::OnLoad}, {this, &ResExtAssets::OnLoadError});
}

void ResExtAssets::LoadLocal(Callback complete, Callback error) {
    onComplete = std::move(complete);
    onError = std::move(error);
    ServerVersion = false;
    Res::Assets->LoadSettings(ResId, false, {this, &ResExtAssets::OnLoad}, {this, &ResExtAssets::OnLoadError});
}

void ResExtAssets::OnLoad() {
    Error = false;
    Loaded = true;
    // The call is made on a copy, because the callback may start another load, which replaces
    // onComplete.
    if (auto call = onComplete) call();
}

void ResExtAssets::OnLoadError() {
    Error = true;
    ServerVersion = false;  // whoever wants the server's asks for it again
    if (auto call = onError) call();
}

void ResExtAssets::Clear() {
    Res::Assets->Remove(ResId);
    // The ids are gathered into a list first, so removing them doesn't disturb the search.
    for (const std::string& id : Res::Assets->GetIdsWithTag(ResAssetTag::Extended)) Res::Assets->Remove(id);
}

}  // namespace Games
