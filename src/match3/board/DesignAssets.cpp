#include "match3/board/DesignAssets.h"
#include "engine/Files.h"
#include "engine/Static.h"

namespace Games {

struct LoadedDesignAssets {
    std::map<std::string, Engine::Json, std::less<>> all;
    LoadedDesignAssets() {
        for (const std::string& file : Engine::Files::ListShipped("settings/board", ".json")) {
            Engine::Json json = Engine::Files::ReadShippedJson(file);
            for (const auto& [name, value] : json.Entries()) all[name] = value;
        }
    }
};
static Engine::Static<LoadedDesignAssets> loaded;

const Engine::Json& DesignAssets::Find(std::string_view name) {
    static const Engine::Json none;
    auto found = loaded->all.find(name);
    return found == loaded->all.end() ? none : found->second;
}

}  // namespace Games
