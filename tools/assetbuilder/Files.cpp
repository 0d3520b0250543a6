#include "Files.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <fstream>
#include <mutex>
#include <sstream>
#include <thread>

static std::atomic<int> reported = 0;

void Report(const fs::path& file, int line, const std::string& text) {
    static std::mutex mutex;
    std::lock_guard lock(mutex);
    ++reported;
    std::fprintf(stderr, "%s:%d: error: %s\n", file.c_str(), line, text.c_str());
}

bool AnyReported() { return reported > 0; }

std::string Read(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::ostringstream text;
    text << stream.rdbuf();
    return std::move(text).str();
}

void Write(const fs::path& file, std::string_view content) {
    std::error_code error;
    if (fs::file_size(file, error) == content.size() && !error && Read(file) == content) return;
    fs::create_directories(file.parent_path());
    fs::path unfinished = file;
    static std::atomic<int> number = 0;  // two equal drawings are cached under one name at a time
    unfinished += ".part" + std::to_string(++number);
    std::ofstream stream(unfinished, std::ios::binary);
    stream.write(content.data(), std::streamsize(content.size()));
    stream.close();
    if (!stream) return Report(file, 1, "can't be written");
    fs::rename(unfinished, file);
}

uint64_t Hash(std::string_view text, uint64_t seed) {
    for (unsigned char c : text) seed = (seed ^ c) * 0x100000001b3;
    return seed;
}

int LineAt(std::string_view text, std::size_t offset) {
    return 1 + int(std::count(text.begin(), text.begin() + long(std::min(offset, text.size())), '\n'));
}

std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(folder, none))
        if (entry.is_regular_file() && entry.path().filename().string()[0] != '.') files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

void InParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::jthread> threads;
    for (std::size_t i = std::min<std::size_t>(count, std::thread::hardware_concurrency()); i > 0; --i)
        threads.emplace_back([&] {
            for (std::size_t job; (job = next++) < count;) work(job);
        });
}
