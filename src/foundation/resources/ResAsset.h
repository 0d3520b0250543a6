#pragma once
#include "engine/Json.h"
#include <memory>
#include <string>
#include <vector>

namespace Games {

class ResFile;

enum class ResAssetTag { None, Ru, En, OnServer, Extended, Cached };

/// An entry of the catalogue: which file holds the resource of that id. Entries below one with a file share it.
class ResAsset {
public:
    std::string Id, Group, Path;
    ResAsset* Parent = nullptr;
    std::vector<ResAsset*> Children;
    std::vector<ResAssetTag> Tags;
    ResFile* File = nullptr;

    ResAsset();
    ~ResAsset();
    /// Reads a node of a catalogue file and registers all below it. Throws when the node can't have a file.
    void Init(const Engine::Json& node);
    void Init(ResAsset& parent, const Engine::Json& node);
    bool HasTag(ResAssetTag tag) const;
    /// Its own file and those of the bundles it depends on, or its children's; each once.
    std::vector<ResFile*> Files();
    /// None when it has no file.
    ResAsset* FindTopParentWithSameFile();

private:
    void CollectFiles(std::vector<ResFile*>& files, std::vector<ResAsset*>& seen);
    std::unique_ptr<ResFile> ownFile;
};

}  // namespace Games
