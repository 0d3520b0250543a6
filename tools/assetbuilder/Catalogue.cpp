#include "Catalogue.h"

#include "Json.h"

#include <map>
#include <set>

// The folder under assets/ tells the kind. Others are no resources (fonts are opened by the engine itself).
static const std::map<std::string, std::string> Kinds = {
    {"settings", "Text"},
    {"levels", "Text"},
    {"texts", "Text"},
    {"templates", "Template"},
    {"clips", "Clip"},
    {"particles", "Particles"},
    {"sounds", "Sound"},
    {"materials", "Material"},
    {"data", "Data"},
};

Catalogue::Entry& Catalogue::Bundle(const std::string& name) {
    for (Entry& entry : entries)
        if (entry.Id == name + "_bundle") return entry;
    return entries.emplace_back(Entry{name + "_bundle", {}, "bundles/" + name, {}, false});
}

void Catalogue::Add(const Atlas& atlas) {
    std::string file = "atlases/" + atlas.Name + ".json";
    if (!atlas.Separate) Bundle(atlas.Name).Assets.push_back({atlas.Name, "Atlas", file, {}});
    for (const fs::path& drawing : atlas.Drawings)
        Bundle(atlas.Separate ? drawing.stem().string() : atlas.Name)
            .Assets.push_back({drawing.stem(), "Sprite", file, drawing});
}

void Catalogue::Add(const fs::path& path, const fs::path& source, bool english) {
    auto kind = Kinds.find(path.begin()->string());
    if (kind == Kinds.end()) return;
    std::string name = path.stem();
    if (kind->second == "Text") entries.push_back({name, {}, path, source, english});
    else {
        // Short sounds are wanted together; music is long and comes alone.
        bool together = kind->second == "Sound" && !name.ends_with("_music");
        Bundle(together ? "sounds" : name).Assets.push_back({name, kind->second, path, source});
    }
}

static void CollectTexts(const Json& json, std::set<std::string>& texts) {
    if (json.is_string()) texts.insert(json.get<std::string>());
    else if (json.is_structured())
        for (const Json& item : json) CollectTexts(item, texts);
}

std::vector<fs::path> Catalogue::Write(const fs::path& output) const {
    std::map<std::string, std::pair<std::string, fs::path>> known;  // name: its bundle and source
    auto know = [&](const std::string& name, const std::string& bundle, const fs::path& source) {
        auto [other, isNew] = known.try_emplace(name, bundle, source);
        if (!isNew) Report(source, 1, "the name " + name + " is taken by " + other->second.second.string());
    };
    for (const Entry& entry : entries) {
        if (entry.Assets.empty()) know(entry.Id, "", entry.Source);
        for (const Asset& asset : entry.Assets) know(asset.Name, entry.Id, asset.Source);
    }

    std::vector<fs::path> written;
    Json nodes = Json::array();
    for (const Entry& entry : entries) {
        Json node = {{"Id", entry.Id}, {"Path", entry.Path}};
        if (entry.English) node["Tags"] = {"En"};
        if (entry.Assets.empty()) node["Size"] = std::to_string(fs::file_size(entry.Source));
        else {
            Json assets = Json::array(), children = Json::array();
            std::set<std::string> mentioned, needed;
            for (const Asset& asset : entry.Assets) {
                children.push_back({{"Id", asset.Name}});
                if (asset.Kind != "Sprite" || entry.Assets.front().Kind != "Atlas")
                    assets.push_back({{"Name", asset.Name}, {"Kind", asset.Kind}, {"File", asset.File}});
                if (asset.Source.extension() == ".json")
                    CollectTexts(Json::parse(Read(asset.Source), nullptr, false), mentioned);
            }
            for (const std::string& name : mentioned)
                if (auto found = known.find(name); found != known.end() && found->second.first != entry.Id)
                    needed.insert(found->second.first);
            needed.erase("");
            if (!needed.empty()) node["Dependencies"] = needed;
            node["Children"] = children;
            written.push_back(output / entry.Path);
            ::Write(written.back(), Json{{"Assets", assets}}.dump() + "\n");
        }
        nodes.push_back(node);
    }

    std::string text = "{\"Id\":\"All\",\"Children\":[";
    for (const Json& node : nodes) text += (&node == &nodes.front() ? "\n" : ",\n") + node.dump();
    written.push_back(output / "resources_common.json");
    ::Write(written.back(), text + "\n]}\n");
    return written;
}
