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
        bool together = kind->second == "Sound" && name.find("_music") == name.npos;
        Bundle(together ? "sounds" : name).Assets.push_back({name, kind->second, path, source});
    }
}

static void CollectTexts(const Json& json, std::set<std::string>& texts) {
    if (json.IsText()) texts.insert(json.Text());
    for (const Json& item : json.Items()) CollectTexts(item, texts);
    for (const auto& [name, value] : json.Entries()) CollectTexts(value, texts);
}

static Json ToList(const std::set<std::string>& texts) {
    Json list = Json::Array();
    for (const std::string& text : texts) list.Add(text);
    return list;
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
    Json nodes = Json::Array();
    for (const Entry& entry : entries) {
        Json node = Json::Object().Set("Id", entry.Id).Set("Path", entry.Path);
        if (entry.English) node.Set("Tags", Json::Array().Add("En"));
        if (entry.Assets.empty()) node.Set("Size", std::to_string(fs::file_size(entry.Source)));
        else {
            Json assets = Json::Array(), children = Json::Array();
            std::set<std::string> mentioned, needed;
            for (const Asset& asset : entry.Assets) {
                children.Add(Json::Object().Set("Id", asset.Name));
                if (asset.Kind != "Sprite" || entry.Assets.front().Kind != "Atlas")
                    assets.Add(Json::Object().Set("Name", asset.Name).Set("Kind", asset.Kind).Set("File", asset.File));
                if (asset.Source.extension() == ".json") CollectTexts(Json::Parse(Read(asset.Source)), mentioned);
            }
            for (const std::string& name : mentioned)
                if (auto found = known.find(name); found != known.end() && found->second.first != entry.Id)
                    needed.insert(found->second.first);
            needed.erase("");
            if (!needed.empty()) node.Set("Dependencies", ToList(needed));
            node.Set("Children", children);
            written.push_back(output / entry.Path);
            ::Write(written.back(), Json::Object().Set("Assets", assets).Dump() + "\n");
        }
        nodes.Add(node);
    }

    std::string text = "{\"Id\":\"All\",\"Children\":[";
    for (const Json& node : nodes.Items()) text += (&node == &nodes[0] ? "\n" : ",\n") + node.Dump();
    written.push_back(output / "resources_common.json");
    ::Write(written.back(), text + "\n]}\n");
    return written;
}
