/*
 * Stores downloaded bundles as files named by bundle and version, and answers from memory which
 * ones are there. The sorted set held mirrors the folder: Init fills it, Keep adds to it and Clear
 * removes from it. Init must therefore run before files from earlier runs can be seen. FolderOf
 * and HashOf build the names, so lookups, writes and removals agree on them.
 */
#include "foundation/resources/ResCache.h"
#include "engine/Files.h"
#include "engine/Web.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResFile.h"
#include "foundation/utils/SipHash.h"

namespace Games {

static std::string Place(std::string_view name) { return std::string(ResCache::CachePath) + '/' + std::string(name); }

void ResCache::Init() {
    held.clear();
    // Names made by FolderOf and HashOf contain no dot, so whatever has one is not an entry of
    // this cache.
    for (std::string& name : Engine::Files::List(CachePath))
        if (name.find('.') == name.npos) held.insert(std::move(name));
}

std::string ResCache::HashOf(std::string_view version) {
    std::string hash;
    for (char c : version) hash += c >= 'A' && c <= 'F' ? char(c + 32) : c;
    // Up to 32 hexadecimal digits are kept and padded: "1A" becomes thirty zeros and "1a". Other
    // text, such as "1.2", becomes two 64-bit hashes of 16 digits each.
    if (hash.size() > 32 || hash.find_first_not_of("0123456789abcdef") != hash.npos) {
        hash.clear();
        for (std::string_view key : {"version, part 1.", "version, part 2."})
            for (std::uint64_t value = SipHash(key).Compute(version), i = 0; i < 16; i++, value >>= 4)
                hash += "0123456789abcdef"[value & 15];
    }
    return std::string(32 - hash.size(), '0') + hash;
}

/// One plain folder name, whatever the id holds.
std::string ResCache::FolderOf(std::string_view bundleName) {
    std::string name;
    // "ui.main" becomes "ui%2Emain/". With no dots left, an id can't name a parent folder, and
    // Init doesn't skip the file. The slash at the end keeps a search for "ui/" from matching
    // "ui2/".
    for (char c : Engine::WebRequest::Escape(bundleName)) c == '.' ? name += "%2E" : name += c;
    return name + '/';
}

std::optional<std::string> ResCache::Read(std::string_view bundleName, std::string_view version) {
    if (!IsCachedVersion(bundleName, version)) return {};
    return Engine::Files::Read(Place(FolderOf(bundleName) + HashOf(version)));
}

Engine::Async<bool> ResCache::Keep(std::string_view bundleName, std::string_view version, std::string data) {
    // Built before the wait, as the text behind the two views may be gone after it.
    const std::string name = FolderOf(bundleName) + HashOf(version);
    // Entered before the write ends, so the version already counts as cached meanwhile; a failed
    // write takes it out again.
    held.insert(name);
    const bool written = co_await Engine::Files::WriteAsync(Place(name), std::move(data));
    if (!written) Res::Cache->held.erase(name);
    co_return written;
}

std::vector<std::string> ResCache::GetCachedVersions(std::string_view bundleName) const {
    std::vector<std::string> versions;
    std::string folder = FolderOf(bundleName);
    // The set is sorted, so all versions of a bundle stand together, starting at the lower bound.
    for (auto i = held.lower_bound(folder); i != held.end() && i->starts_with(folder); ++i)
        versions.push_back(i->substr(folder.size()));
    return versions;
}
bool ResCache::IsCachedVersion(std::string_view bundleName, std::string_view version) const {
    return held.contains(FolderOf(bundleName) + HashOf(version));
}
bool ResCache::IsCached(const ResFile& file) const { return IsCachedVersion(file.Id(), file.Version); }
bool ResCache::IsCached(const ResAsset& asset) const { return asset.File && IsCached(*asset.File); }

bool ResCache::Clear(const std::string& start) {
    // A name leaves held once its file is gone, and a file that was missing already counts as
    // removed. The first that can't be deleted ends the loop, and it and those after it stay held.
    for (auto i = held.lower_bound(start); i != held.end() && i->starts_with(start); i = held.erase(i))
        if (!Engine::Files::Delete(Place(*i)) && Engine::Files::Exists(Place(*i))) return false;
    return true;
}
bool ResCache::ClearBundle(std::string_view bundleName) { return Clear(FolderOf(bundleName)); }
bool ResCache::ClearBundleVersion(std::string_view bundleName, std::string_view version) {
    return Clear(FolderOf(bundleName) + HashOf(version));
}
bool ResCache::Reset() { return Clear(""); }
bool ResCache::ClearCache(ResAsset& asset) {
    for (ResFile* file : asset.Files())
        if (!ClearBundle(file->Id())) return false;
    return true;
}

bool ResGroupCache::IsLoaded(std::string_view groupName) {
    // A group without entries counts as loaded; an entry without a file makes the answer false.
    for (const std::string& id : Res::Assets->GetIdsByGroup(groupName)) {
        ResAsset* asset = Res::Assets->Find(id);
        if (asset && !Res::Cache->IsCached(*asset)) return false;
    }
    return true;
}

}  // namespace Games
