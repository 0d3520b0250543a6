/*
 * Turns catalogue nodes into a tree of entries and tells which files an entry needs. Init works
 * downwards: an entry with a path creates and owns a file, one without uses its parent's, and the
 * children are then made and registered through Res::Assets. Files and FindTopParentWithSameFile
 * read the finished tree.
 */
#include "foundation/resources/ResAsset.h"
#include "engine/Enum.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResFileBundle.h"
#include <algorithm>

namespace Games {

ResAsset::ResAsset() = default;
ResAsset::~ResAsset() = default;

bool ResAsset::HasTag(ResAssetTag tag) const { return std::ranges::find(Tags, tag) != Tags.end(); }

void ResAsset::Init(const Engine::Json& node) {
    Id = node["Id"].Text();
    Path = node["Path"].Text();
    Group = node["Group"].Text();
    for (const Engine::Json& name : node["Tags"].Items()) {
        if (auto tag = Engine::EnumParse<ResAssetTag>(name.Text())) Tags.push_back(*tag);
        else Engine::Log::Error("Catalogue: {0}: there is no tag {1}", Id, name.Text());
    }
    if (!Path.empty()) {
        // The type comes from the path as the catalogue gives it, before localize can change it;
        // the file's own Init then checks the changed path.
        ResFileType type = ResUtils::ChooseResFileType(Path);
        if (auto& localize = Res::Settings->LocalizePath)
            Path = localize(Path, HasTag(ResAssetTag::En), type == ResFileType::Bundle);
        ownFile = ResFile::Create(type);
        File = ownFile.get();
        File->Init(*this, node);
    }
    for (const Engine::Json& childNode : node["Children"].Items()) {
        ResAsset& child = Res::Assets->Make();
        try {
            child.Init(*this, childNode);
        } catch (const std::exception& e) {
            // A child that throws stays in the dictionary's keeping but gets no id there, and its
            // siblings are still read.
            Engine::Log::Error("Catalogue: {0}: {1}", child.Id, e.what());
            continue;
        }
        if (Id != "All") {
            Children.push_back(&child);
            child.Parent = this;
        }
        Res::Assets->Add(child.Id, child);
    }
}

void ResAsset::Init(ResAsset& parent, const Engine::Json& node) {
    // Set before the node is read, so that the node's own tags join the parent's and a path of its
    // own replaces the parent's file.
    File = parent.File;
    Tags = parent.Tags;
    Init(node);
}

std::vector<ResFile*> ResAsset::Files() {
    std::vector<ResFile*> files;
    std::vector<ResAsset*> seen;
    CollectFiles(files, seen);
    return files;
}

void ResAsset::CollectFiles(std::vector<ResFile*>& files, std::vector<ResAsset*>& seen) {
    if (std::ranges::find(seen, this) != seen.end()) return;  // bundles may depend on one another
    seen.push_back(this);
    if (!File) {
        for (ResAsset* child : Children) child->CollectFiles(files, seen);
        return;
    }
    if (std::ranges::find(files, File) != files.end()) return;
    files.push_back(File);
    for (const std::string& id : File->GetDependencies())
        if (ResAsset* needed = Res::Assets->Find(id)) needed->CollectFiles(files, seen);
        else Engine::Log::Error("Catalogue: {0} depends on {1}, which isn't there", File->Id(), id);
}

ResAsset* ResAsset::FindTopParentWithSameFile() {
    if (!File) return nullptr;
    // For a child that shares its bundle's file this gives the bundle; a child with a path of its
    // own gives itself.
    ResAsset* top = this;
    while (top->Parent && top->Parent->File == File) top = top->Parent;
    return top;
}

}  // namespace Games
