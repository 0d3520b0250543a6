// materials/ID.json:
//   {"Kind": "Fill", "Dark": "#8E1238", "Middle": "#F4576B", "Light": "#FFE3E0",
//    "Pattern": "icon_heart", "Size": 60, "Step": 140, "Turn": -15, "Strength": 0.2}
//   {"Kind": "Wave"}
//   {"Kind": "Plain"}
//
// Fill gives the shades of dark wood, light wood and paper other colours, whatever the sprite has there. The pattern is
// a sprite that stands on all that is light as paper, "Size" pixels wide, in rows "Step" pixels apart that lean by
// "Turn" degrees; "Strength" 0 … 1 tells how clearly.
// Wave bends by the renderer's displacement: the part of the ring's radius by which the picture moves at most.
// Plain takes what another has changed off again; every picture can turn grey and glow without one.
#include "engine/Material.h"
#include "engine/Fields.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <memory>

namespace Engine {

namespace {

struct Materials {
    std::map<std::string, std::unique_ptr<Material>, std::less<>> byName;
};
Static<Materials> materials;

}  // namespace

void Material::Describe(Fields& f) {
    f("Kind", kind)("Dark", dark)("Middle", middle)("Light", light);
    f("Pattern", patternName)("Size", size)("Step", step)("Turn", turn)("Strength", strength);
}

const Material* Material::Find(std::string_view id) {
    if (id.empty()) return nullptr;
    if (auto found = materials->byName.find(id); found != materials->byName.end()) return found->second.get();
    if (auto text = Files::ReadShipped(Format("materials/{0}.json", id))) return Load(id, *text);
    Log::Error("There is no material {0}", id);
    materials->byName.emplace(id, nullptr);
    return nullptr;
}

const Material* Material::Load(std::string_view id, std::string_view text) {
    auto& place = materials->byName[std::string(id)];
    const std::string where = Format("material {0}", id);
    std::string error;
    Json json = Json::Parse(text, &error);
    auto read = std::make_unique<Material>();
    read->name = id;
    if (error.empty() && !json.IsObject()) error = "an object is wanted";
    if (error.empty()) {
        std::vector<std::string_view> known;
        Fields f(Fields::Mode::Read, where);
        f.Source = &json;
        f.Names = &known;
        read->Describe(f);
        for (const auto& [word, value] : json.Entries())
            if (std::ranges::find(known, word) == known.end()) error = "unknown word " + word;
        if (!(read->size > 0 && read->step > 0)) error = "a pattern without size";
    }
    if (!error.empty()) {
        Log::Error("{0}: {1}", where, error);
        return nullptr;
    }
    // Renderers may hold the old one: it takes the new content in place.
    if (place) *place = std::move(*read);
    else place = std::move(read);
    return place.get();
}

}  // namespace Engine
