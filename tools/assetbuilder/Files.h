#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace fs = std::filesystem;

// Prints "file:line: error: text". The build goes on, so that one run shows every fault, and fails in the end.
void Report(const fs::path& file, int line, const std::string& text);
bool AnyReported();

std::string Read(const fs::path& file);

// Readers see the old file or the whole new one, never half of it. An equal file isn't touched.
void Write(const fs::path& file, std::string_view content);

uint64_t Hash(std::string_view text, uint64_t seed = 0xcbf29ce484222325);

int LineAt(std::string_view text, std::size_t offset);

// Files in a folder and below, in the order of their names.
std::vector<fs::path> FilesIn(const fs::path& folder);

// Calls work(0) … work(count - 1) on all cores.
void InParallel(std::size_t count, const std::function<void(std::size_t)>& work);
