#pragma once

#include "Files.h"

// Draws the sprites of one folder and puts them on as few pages as they need: <name>.json and the pages beside it.
// The folder may hold an atlas.json:
//   {"Density": 1, "Separate": false, "First": ["chip_"], "Sprites": {"btn_green": {"Density": 2, "Slices": [75, 70,
//   75, 80], "Pivot": [0.5, 0.5]}}}
// First: what names begin with that are drawn together most, so they share a page.
// Density: rendered pixels for one design pixel. Slices: left, top, right, bottom edges that don't stretch.
// Separate: every sprite is a page of its own, as backgrounds are.
struct Atlas {
    std::string Name;
    bool Separate = false;
    std::vector<fs::path> Drawings;
    std::vector<fs::path> Files;  // all that was written
};

Atlas BuildAtlas(const fs::path& folder, const fs::path& output, const fs::path& cache);
