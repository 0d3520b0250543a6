#pragma once
#include <string>

namespace Games {

/// Where resources come from.
class ResSettings {
public:
    std::string ResourcesPath;     // stands before the paths of shipped files
    std::string ResourcesVersion;  // of files that the catalogue adds by itself
    std::string ContentServer;     // address of the downloadable files, ending in "/"

    float LoadTimeout = 20, PreloadTimeout = 60;  // seconds for one try

    // For development only.
    bool SlowLoadingSimulate = false;       // every load takes a moment
    bool LoadServerFilesFromLocal = false;  // server files lie among the shipped ones

    static constexpr float SlowLoading = .01f;
    static constexpr int MaxAttemptsCount = 2;  // after the first

    void Init(std::string resourcesPath, std::string resourcesVersion);
    /// Seconds to wait before a retry.
    static float CalcAttemptDelay(int attempt);
    /// The version part of a server address: each retry has another, so that no cache on the way answers it again.
    static std::string AttemptVersion(const std::string& version, int attempt);
};

}  // namespace Games
