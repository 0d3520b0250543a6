/*
 * Writes one JSON line per service call to a file in the data folder, in debug builds only. The
 * file and the count of its size are shared by all services.
 */
#include "analytics/services/ServicesJournal.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Static.h"
#include <filesystem>
#include <fstream>

namespace Games {

using Engine::Json;

namespace {

struct Journal {
    static constexpr std::size_t MaxSize = 32 << 20;  // long automatic plays needn't fill the disk

    std::ofstream file;
    std::size_t size = 0;

    Journal() {
        const std::filesystem::path folder = Engine::Files::PersistentFolder();
        // The error code keeps create_directories from throwing. If the file then can't be opened,
        // writes to the stream do nothing.
        std::error_code ignored;  // without a folder there is no journal
        std::filesystem::create_directories(folder, ignored);
        file.open(folder / ServicesJournal::FileName);
    }
};
Engine::Static<Journal> journal;

}  // namespace

void ServicesJournal::Write(
    std::string_view service, std::string_view call, std::string_view name, const StatParams& values) {
    if (!Engine::App::IsDebugBuild()) return;
    Json line = Json::Object().Set("to", service).Set("call", call);
    if (!name.empty()) line.Set("name", name);
    if (!values.empty()) {
        Json list = Json::Array();
        // Pairs in an array, not an object, keep the order and repeated keys.
        for (const auto& [key, value] : values) list.Add(Json::Array().Add(key).Add(value));
        line.Set("values", std::move(list));
    }
    std::string text = line.Dump() + '\n';
    // Dropped lines count too, so after the first one past 33,554,432 bytes no shorter line slips
    // in later.
    if ((journal->size += text.size()) > Journal::MaxSize) return;
    // Flushed per line, so a test can read it while the game runs.
    journal->file << text << std::flush;
}

}  // namespace Games
