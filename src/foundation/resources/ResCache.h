#pragma once
#include "engine/Async.h"
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class ResAsset;
class ResFile;

/// Downloaded bundles, kept on the device under their entry's id and version until they are cleared.
class ResCache {
public:
    static constexpr std::string_view CachePath = "external_resources";

    /// Sees what earlier runs have left.
    void Init();
    /// None when that version isn't there.
    std::optional<std::string> Read(std::string_view bundleName, std::string_view version);
    /// Written off the main thread. Gives success.
    Engine::Async<bool> Keep(std::string_view bundleName, std::string_view version, std::string data);

    std::vector<std::string> GetCachedVersions(std::string_view bundleName) const;
    bool HaveCache(std::string_view bundleName) const { return !GetCachedVersions(bundleName).empty(); }
    bool IsCached(const ResFile& file) const;
    bool IsCached(const ResAsset& asset) const;
    bool IsCachedVersion(std::string_view bundleName, std::string_view version) const;

    /// All versions of all its files; false when one can't be removed.
    bool ClearCache(ResAsset& asset);
    bool ClearBundle(std::string_view bundleName);
    bool ClearBundleVersion(std::string_view bundleName, std::string_view version);
    bool Reset();

    /// A version as 32 hexadecimal digits.
    static std::string HashOf(std::string_view version);

private:
    static std::string FolderOf(std::string_view bundleName);
    bool Clear(const std::string& folder);
    std::set<std::string, std::less<>> held;  // "folder/hash"
};

class ResGroupCache {
public:
    /// All files of the catalogue's group are in the cache.
    static bool IsLoaded(std::string_view groupName);
};

}  // namespace Games
