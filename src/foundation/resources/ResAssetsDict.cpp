/*
 * Keeps the catalogue's entries, finds them by id and drives the loading and unloading of the
 * files behind them. Two stores work together: made owns the entries for the dictionary's whole
 * life, while items maps ids to those that can be found now. Catalogue text goes from LoadSettings
 * through ResAssetsLoader to ReadSettings, where ResAsset::Init fills both stores. Loaded and
 * Unload then join an entry's file with the dictionaries of Res that hold the unpacked resources.
 */
#include "foundation/resources/ResAssetsDict.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResAssetsLoader.h"
#include "foundation/resources/ResFile.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/resources/ResPreloader.h"
#include <stdexcept>

namespace Games {

using Engine::Json;

ResAssetsDict::~ResAssetsDict() {
    // This body runs before made is destroyed, so the loaders are told while the files still
    // exist.
    ResLoader::ForgetFiles();
    ResPreloader::ForgetFiles();
}

ResAsset& ResAssetsDict::Make() { return *made.emplace_back(std::make_unique<ResAsset>()); }

ResAsset* ResAssetsDict::Find(std::string_view id) const {
    auto found = items.find(id);
    // Asked for "shop", it tries "shop" first and then "shop_bundle", so an exact id wins.
    if (found == items.end()) found = items.find(std::string(id) + "_bundle");
    return found == items.end() ? nullptr : found->second;
}

void ResAssetsDict::Add(std::string_view id, ResAsset& asset) {
    if (!id.empty()) items.try_emplace(std::string(id), &asset);
}

void ResAssetsDict::Remove(std::string_view id) {
    if (auto found = items.find(id); found != items.end()) items.erase(found);
}

void ResAssetsDict::AddNew(std::string_view id, std::string_view path, bool fromServer) {
    Json node = Json::Object();
    node.Set("Id", id).Set("Path", path);
    if (fromServer) node.Set("Tags", Json::Array().Add("OnServer"));
    node.Set("Version", fromServer ? std::to_string(ResUtils::Now() / 60) : Res::Settings->ResourcesVersion);
    ResAsset& asset = Make();
    // Init comes before Add: when it throws, for instance on a path of unknown type, the id stays
    // free.
    asset.Init(node);
    Add(id, asset);
}

void ResAssetsDict::AddServerRes(std::string_view id, std::string_view path) {
    // Add keeps the first entry under an id, so the old one must go first. It stays in made, and
    // pointers to it or its file remain valid.
    Remove(id);
    AddNew(id, path, true);
}

void ResAssetsDict::LoadSettings(std::string_view id, bool fromServer, Callback onComplete, Callback onError) {
    if (!Has(id)) AddNew(id, std::string(id) + ".json", fromServer);
    Load(id, std::move(onComplete), std::move(onError));
}

void ResAssetsDict::LoadSettings(
    std::string_view id, std::string_view serverPath, Callback onComplete, Callback onError) {
    if (!Has(id)) AddNew(id, serverPath, true);
    Load(id, std::move(onComplete), std::move(onError));
}

void ResAssetsDict::Load(std::string_view id, Callback onComplete, Callback onError) {
    ResFile* file = Find(id)->File;
    // ResFile::Load throws on a file that is marked Loaded, even one that ended with an error.
    // Unload clears the mark and the count of attempts, so a failed catalogue starts afresh.
    if (file && file->Loaded && !file->LoadedSuccess()) file->Unload();
    // A reader is only called for a file that isn't loaded yet, so a second call joins the first.
    ResAssetsLoader::Load(
        id, [](const std::string& text) { Res::Assets->ReadSettings(text); }, std::move(onComplete),
        std::move(onError));
}

void ResAssetsDict::ReadSettings(std::string_view json) {
    std::string error;
    Json root = Json::Parse(json, &error);
    if (!root.IsObject()) throw std::runtime_error("no catalogue: " + (error.empty() ? "an object is wanted" : error));
    // The root itself is not put under an id; Init registers what lies below it. A throw from here
    // reaches ResFileText::Arrive, which ends the file with an error.
    Make().Init(root);
}

bool ResAssetsDict::Loaded(std::string_view id, bool includingCompletedWithError) const {
    ResAsset* asset = Find(id);
    if (!asset) return false;
    // An entry with a file is judged by the file alone. Without one, a leaf is looked for in the
    // dictionaries, and a parent is loaded when all its children are.
    if (asset->File) return includingCompletedWithError ? asset->File->Loaded : asset->File->LoadedSuccess();
    if (asset->Children.empty())
        return Res::Prefabs->Has(id) || Res::Sprites->Has(id) || Res::TextFiles->Has(id) || Res::SwfClips->Has(id) ||
            Res::VideoClips->Has(id);
    for (ResAsset* child : asset->Children)
        if (!Loaded(child->Id, includingCompletedWithError)) return false;
    return true;
}

void ResAssetsDict::Unload(std::string_view id) {
    ResAsset* asset = Find(id);
    if (!asset) return Engine::Log::Error("Cant find Asset to Unload id: {0}", id);
    // A file is unloaded whole, so the work starts from the highest entry that shares it, not from
    // the one asked for.
    ResAsset* top = asset->FindTopParentWithSameFile();
    if (!top) return Engine::Log::Error("Cant find Asset parent with file to Unload id: {0}", id);
    if (top->File->Loading) return Engine::Log::Error("Cant unload Asset id: {0}. File is loading now!", id);
    top->File->Unload();
    RemoveFromDicts(top->Id);
    for (ResAsset* child : top->Children) RemoveFromDicts(child->Id);
}

void ResAssetsDict::RemoveFromDicts(std::string_view id) {
    IResDict* dicts[] = {&*Res::Prefabs, &*Res::Sprites, &*Res::TextFiles, &*Res::SwfClips, &*Res::VideoClips};
    for (IResDict* dict : dicts)
        if (dict->Has(id)) return dict->Remove(id);
}

template <class F> std::vector<std::string> ResAssetsDict::Ids(F&& fits) const {
    std::vector<std::string> ids;
    // The comparison with Find drops entries that were removed or came second under their id. If
    // two entries are called "a", the first is listed and the second is not.
    for (auto& asset : made)
        if (fits(*asset) && !asset->Id.empty() && Find(asset->Id) == asset.get()) ids.push_back(asset->Id);
    return ids;
}
std::vector<std::string> ResAssetsDict::GetIdsByGroup(std::string_view group) const {
    return Ids([&](const ResAsset& asset) { return asset.Group == group; });
}
std::vector<std::string> ResAssetsDict::GetIdsWithTag(ResAssetTag tag) const {
    return Ids([&](const ResAsset& asset) { return asset.HasTag(tag); });
}

}  // namespace Games
