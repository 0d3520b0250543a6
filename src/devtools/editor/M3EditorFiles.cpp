#include "devtools/editor/M3EditorFiles.h"
#include "engine/Files.h"
#include <algorithm>

namespace Games {

using Engine::Files;

/// Empty for a name that would lead to another folder.
static std::string PathOf(std::string_view name) {
    std::string path = "levels/" + std::string(name) + ".json";
    const bool plain = !name.empty() && name.front() != '.' && name.find_first_of("/\\") == std::string_view::npos;
    return plain && Files::IsSafe(path) ? path : std::string();
}

std::vector<std::string> M3EditorFiles::List() {
    std::vector<std::string> names;
    for (auto paths : {Files::List("levels"), Files::ListShipped("levels", ".json")}) {
        // level_2 before level_10.
        std::ranges::sort(paths,
            [](const std::string& a, const std::string& b) { return std::pair(a.size(), a) < std::pair(b.size(), b); });
        for (const std::string& path : paths) {
            if (!path.ends_with(".json")) continue;
            const auto slash = path.rfind('/');
            std::string name = path.substr(slash + 1, path.size() - slash - 6);
            if (std::ranges::find(names, name) == names.end()) names.push_back(std::move(name));
        }
    }
    return names;
}

bool M3EditorFiles::Exists(std::string_view name) { return Files::Exists(PathOf(name)); }

std::optional<FieldJson> M3EditorFiles::Read(std::string_view name, std::string& error) {
    const std::string path = PathOf(name);
    std::optional<std::string> text;
    if (!path.empty()) text = Files::Exists(path) ? Files::Read(path) : Files::ReadShipped(path);
    if (text) return Parse(*text, name, error);
    error = "There is no level \"" + std::string(name) + "\"";
    return {};
}

std::optional<FieldJson> M3EditorFiles::Parse(std::string_view text, std::string_view name, std::string& error) {
    std::string fault;
    const Engine::Json json = Engine::Json::Parse(text, &fault, 4 << 20);
    if (fault.empty() && !json.IsObject()) fault = "not a JSON object";
    if (fault.empty() && !json["Background"].IsArray() && !json["background"].IsArray()) fault = "it has no Background";
    if (fault.empty()) return FieldJson::Load(text, name);
    error = std::string(name) + " is no level: " + fault;
    return {};
}

std::string M3EditorFiles::Write(std::string_view name, std::string_view text) {
    const std::string path = PathOf(name);
    if (path.empty()) return "\"" + std::string(name) + "\" can't be a level's name";
    return Files::Write(path, text) ? "" : "The file can't be written";
}

}  // namespace Games
