#pragma once
#include "engine/Call.h"
#include <cstdint>
#include <string>
#include <string_view>

namespace Games {

/// Where resources come from.
class ResSettings {
public:
    std::string ResourcesPath;     // stands before the paths of shipped files
    std::string ResourcesVersion;  // of files that the catalogue adds by itself
    std::string ContentServer;     // address of the downloadable files, ending in "/"

    float LoadTimeout = 20, PreloadTimeout = 60;  // seconds for one try

    // What the game knows and resources don't. Without them they do with the device's clock and the paths as written.
    Engine::Call<std::int64_t()> Clock;  // seconds since 1970
    /// The path of the player's language; some files have an English one only.
    Engine::Call<std::string(const std::string& path, bool hasEnglish, bool isBundle)> LocalizePath;
    /// Gets the texts that come in a bundle.
    Engine::Call<void(std::string_view)> ReadTexts;
    struct Failure {
        bool preload;  // else somebody waits for it
        std::int32_t file;
        std::string result, reason;
        int attempt;
    };
    Engine::Call<void(const Failure&)> ReportFailure;

    // For development only.
    bool SlowLoadingSimulate = false;       // every load takes a moment
    bool LoadServerFilesFromLocal = false;  // server files lie among the shipped ones
    bool LoadBundlesFromEditor = false;     // bundles complete without being read

    static constexpr std::size_t LargestFile = 64 << 20;  // that may be downloaded
    static constexpr float SlowLoading = .01f;
    static constexpr int MaxAttemptsCount = 2;  // after the first

    void Init(std::string resourcesPath, std::string resourcesVersion);
    /// Seconds to wait before a retry.
    static float CalcAttemptDelay(int attempt);
    /// The version part of a server address: each retry has another, so that no cache on the way answers it again.
    static std::string AttemptVersion(const std::string& version, int attempt);
};

}  // namespace Games
