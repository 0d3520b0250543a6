#pragma once

#include "Atlas.h"

// What the game can ask for by name: catalogue/resources_common.json, made from what was built.
//
// JSON files of settings, levels and texts are entries of their own: {"Id": "level_1", "Path": "levels/level_1.json"}.
// Everything else travels in bundles: an entry whose path has no ending, with what is inside as its children.
// A bundle is a JSON file too. It lists its assets, each with the shipped file that holds it:
//   {"Assets": [{"Name": "PlayButton", "Kind": "Template", "File": "templates/PlayButton.json"}]}
// A Sprite's file is the atlas it stands in. A bundle depends on the bundles of all that its JSON files mention.
class Catalogue {
public:
    void Add(const Atlas& atlas);
    // path: where it lies in the shipped folder; source: the file it was made from.
    void Add(const fs::path& path, const fs::path& source, bool english);

    // Returns the files written.
    std::vector<fs::path> Write(const fs::path& output) const;

private:
    struct Asset {
        std::string Name, Kind, File;
        fs::path Source;
    };
    struct Entry {
        std::string Id;
        std::vector<Asset> Assets;  // none: a text file of its own
        std::string Path;
        fs::path Source;
        bool English = false;
    };
    std::vector<Entry> entries;

    Entry& Bundle(const std::string& name);
};
