#pragma once
#include "engine/Async.h"
#include "engine/Json.h"
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// Files by path. Shipped ones are read-only; persistent ones are the player's. Paths are relative to their folder and
/// can't lead out of it.
class Files {
public:
    static std::string ShippedFolder();
    static std::string PersistentFolder();
    /// An empty name of the second stands for a new folder that goes with the run.
    static void SetFolders(std::string shipped, std::string persistent);

    static std::optional<std::string> ReadShipped(std::string_view path);
    static bool HasShipped(std::string_view path);
    /// Names of files in a shipped folder and below that end so, sorted.
    static std::vector<std::string> ListShipped(std::string_view folder, std::string_view ending);
    /// Null and a log line with file, line and reason when it is missing or no JSON.
    static Json ReadShippedJson(std::string_view path);

    static std::optional<std::string> Read(std::string_view path);
    static bool Exists(std::string_view path);
    /// Whole or not at all: written beside, flushed, renamed. False and a log line when it failed.
    static bool Write(std::string_view path, std::string_view data);
    /// The same off the main thread; writes to one path keep their order. Gives success.
    static Async<bool> WriteAsync(std::string path, std::string data);
    /// Returns when all writes that were asked for are done, or those of one file.
    static void FinishWrites(std::string_view path = {});
    static bool Delete(std::string_view path);
    static bool Rename(std::string_view from, std::string_view to);

    /// Files in a persistent folder and below, by their paths in it, sorted.
    static std::vector<std::string> List(std::string_view folder);

    /// A path made of plain names: no "..", no leading slash, no empty part.
    static bool IsSafe(std::string_view path);
    // The frame loop's part: resumes who waits for finished writes.
    static void Deliver();
};

}  // namespace Engine
