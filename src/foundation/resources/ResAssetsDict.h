#pragma once
#include "engine/Call.h"
#include "foundation/resources/ResAsset.h"
#include "foundation/resources/ResDict.h"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// The catalogue: entries by id, read from JSON files that name their files, tags, versions and dependencies.
/// An id is also looked for with "_bundle" behind it.
class ResAssetsDict {
public:
    using Callback = Engine::Call<void()>;

    ~ResAssetsDict();
    bool Has(std::string_view id) const { return Find(id); }
    ResAsset* Find(std::string_view id) const;
    /// The first under an id stays.
    void Add(std::string_view id, ResAsset& asset);
    void Remove(std::string_view id);
    /// An entry for one file.
    void AddNew(std::string_view id, std::string_view path, bool fromServer);
    /// The same for a server file, in place of any other of that id.
    void AddServerRes(std::string_view id, std::string_view path);

    /// Loads and reads the catalogue file of that name. One that is loaded already is done at once; one that failed is
    /// tried anew.
    void LoadSettings(std::string_view id, bool fromServer, Callback onComplete = {}, Callback onError = {});
    void LoadSettings(std::string_view id, std::string_view serverPath, Callback onComplete, Callback onError);
    /// Throws when the text is no catalogue.
    void ReadSettings(std::string_view json);

    bool Loaded(std::string_view id, bool includingCompletedWithError = false) const;
    /// The whole file that holds it. Whoever shows something of it must have gone.
    void Unload(std::string_view id);
    std::vector<std::string> GetIdsByGroup(std::string_view group) const;
    std::vector<std::string> GetIdsWithTag(ResAssetTag tag) const;

    /// An entry that nobody finds yet.
    ResAsset& Make();

private:
    void Load(std::string_view id, Callback onComplete, Callback onError);
    void RemoveFromDicts(std::string_view id);
    template <class F> std::vector<std::string> Ids(F&& fits) const;

    TextMap<ResAsset*> items;
    std::vector<std::unique_ptr<ResAsset>> made;  // also those that nobody finds any more: their files may be loading
};

}  // namespace Games
