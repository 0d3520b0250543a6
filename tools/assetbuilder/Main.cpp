// Makes the game's shipped files out of assets/:
//   assetbuilder ASSETS OUTPUT CACHE
// Drawings become atlases, everything else is taken as it is, and a catalogue lists it all. Does only what changed.
#include "Atlas.h"
#include "Catalogue.h"
#include "Json.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <algorithm>
#include <cstdio>
#include <set>

// Changes whenever a file is added, removed or written, or this program is.
static std::string Signature(const std::vector<fs::path>& files) {
    std::string all;
    for (const fs::path& file : files) {
        struct stat state{};
        stat(file.c_str(), &state);
        all += file.string() + ' ' + std::to_string(state.st_size) + ' ' + std::to_string(state.st_mtim.tv_sec) + ' ' +
            std::to_string(state.st_mtim.tv_nsec) + '\n';
    }
    return std::to_string(Hash(all));
}

// Linked where the file system can, since it costs nothing.
static void Take(const fs::path& source, const fs::path& target) {
    std::error_code error;
    if (fs::equivalent(source, target, error)) return;
    fs::create_directories(target.parent_path());
    fs::remove(target);
    fs::create_hard_link(source, target, error);
    if (error) fs::copy_file(source, target);
}

int main(int count, char** arguments) {
    if (count != 4) return std::fputs("assetbuilder ASSETS OUTPUT CACHE\n", stderr), 2;
    const fs::path assets = arguments[1], output = arguments[2], cache = arguments[3];
    fs::create_directories(cache);
    int lock = open((cache / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0666);
    flock(lock, LOCK_EX);  // builds of two kinds may run at a time and share the output

    std::vector<fs::path> sources = FilesIn(assets), watched = sources;
    watched.push_back("/proc/self/exe");
    const std::string signature = Signature(watched);
    if (Read(cache / "signature") == signature && fs::exists(output / "resources_common.json")) return 0;

    std::vector<fs::path> folders;
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(assets / "art", none))
        if (entry.is_directory()) folders.push_back(entry.path());
    std::ranges::sort(folders);

    std::vector<Atlas> atlases(folders.size());
    InParallel(folders.size(), [&](std::size_t i) {
        try {
            atlases[i] = BuildAtlas(folders[i], output / "atlases", cache);
        } catch (const std::exception& error) {
            Report(folders[i] / "atlas.json", 1, error.what());
        }
    });

    Catalogue catalogue;
    std::set<fs::path> built;
    for (const Atlas& atlas : atlases) {
        if (atlas.Files.empty()) continue;
        catalogue.Add(atlas);
        built.insert(atlas.Files.begin(), atlas.Files.end());
    }
    for (const fs::path& source : sources) {
        fs::path path = source.lexically_relative(assets);
        if (path.begin()->string() == "art" || (source.extension() == ".json" && ReadJson(source).IsNull())) continue;
        // texts/en/a.json is the English form of texts/a.json; the game finds it by this prefix.
        bool isEnglish = path.parent_path() == "texts/en";
        if (isEnglish) path = "localizations_en_texts" / path.filename();
        else catalogue.Add(path, source, fs::exists(source.parent_path() / "en" / source.filename()));
        Take(source, output / path);
        built.insert(output / path);
    }
    for (const fs::path& file : catalogue.Write(output)) built.insert(file);

    for (const fs::path& file : FilesIn(output))
        if (!built.contains(file)) fs::remove(file);

    // Old drawings come back cheaply if they are wanted again.
    for (const fs::path& drawing : FilesIn(cache))
        if (fs::last_write_time(drawing) < fs::file_time_type::clock::now() - std::chrono::days(30))
            fs::remove(drawing);

    if (AnyReported()) return 1;
    Write(cache / "signature", signature);
    return 0;
}
