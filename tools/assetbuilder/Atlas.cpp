#include "Atlas.h"

#include "Json.h"
#include "Packer.h"
#include "Sprite.h"

#include <algorithm>
#include <array>
#include <map>
#include <sstream>

constexpr int FormatVersion = 4;  // raise it when pages or their list change
constexpr int PageSize = 2048;
constexpr int MaxDensity = 16;
constexpr int Border = 2;  // edge pixels are repeated this far, so that neighbours never shine through

static void Place(const Picture& image, Picture& page, int left, int top) {
    for (int y = -Border; y < image.Height + Border; ++y)
        for (int x = -Border; x < image.Width + Border; ++x)
            page.At(left + x, top + y) =
                image.At(std::clamp(x, 0, image.Width - 1), std::clamp(y, 0, image.Height - 1));
}

// The largest rectangle without a transparent pixel: x, y, width, height.
static std::array<int, 4> FindOpaque(const Picture& image) {
    std::array<int, 4> best{};
    std::vector<int> heights(std::size_t(image.Width) + 1);  // of the opaque column that ends in this row; 0 at the end
    std::vector<std::pair<int, int>> open;                   // where a rectangle of that height begins
    for (int y = 0; y < image.Height; ++y) {
        open.clear();
        for (int x = 0; x <= image.Width; ++x) {
            int& height = heights[std::size_t(x)];
            height = x < image.Width && image.At(x, y) >> 24 == 255 ? height + 1 : 0;
            int from = x;
            while (!open.empty() && open.back().second >= height) {
                auto [left, high] = open.back();
                if ((x - left) * high > best[2] * best[3]) best = {left, y + 1 - high, x - left, high};
                from = left;
                open.pop_back();
            }
            open.emplace_back(from, height);
        }
    }
    return best;
}

// Fills X, Y and Page of the sprites; returns the pages' sizes.
static std::vector<std::pair<int, int>> Pack(std::vector<Sprite>& all) {
    // Equal pictures share one place.
    std::map<Picture, std::vector<Sprite*>> pictures;
    for (Sprite& sprite : all) pictures[sprite.Image].push_back(&sprite);
    std::vector<Sprite*> sprites;
    for (auto& [image, same] : pictures) {
        for (const Sprite* sprite : same) same[0]->First |= sprite->First;
        sprites.push_back(same[0]);
    }
    std::ranges::sort(sprites, [](const Sprite* a, const Sprite* b) {
        return std::tuple(!a->First, -a->Image.Height, a->Name) < std::tuple(!b->First, -b->Image.Height, b->Name);
    });
    // A small atlas gets a narrow page.
    for (int width : {256, 512, 1024, PageSize}) {
        std::vector<Packer> pages;
        bool fits = true;
        for (Sprite* sprite : sprites) {
            int w = sprite->Image.Width + 2 * Border, h = sprite->Image.Height + 2 * Border;
            std::size_t page = 0;
            while (page < pages.size() && !pages[page].Add(w, h, sprite->X, sprite->Y)) ++page;
            if (page == pages.size() && !pages.emplace_back(width, width).Add(w, h, sprite->X, sprite->Y)) {
                if (width == PageSize)
                    Report(sprite->File, 1, "larger than a page: give it a lower density or an atlas with Separate");
                pages.pop_back();
                fits = false;
                continue;
            }
            sprite->Page = int(page);
            sprite->X += Border, sprite->Y += Border;
        }
        if (width == PageSize || (fits && pages.size() <= 1)) {
            std::vector<std::pair<int, int>> sizes;
            for (const Packer& page : pages) sizes.emplace_back(width, (page.UsedHeight() + 3) / 4 * 4);
            for (auto& [image, same] : pictures)
                for (Sprite* sprite : same)
                    sprite->X = same[0]->X, sprite->Y = same[0]->Y, sprite->Page = same[0]->Page;
            return sizes;
        }
    }
    return {};
}

// A setting may be missing, but not be of another kind.
static const Json& Checked(const Json& setting, bool (Json::*isRight)() const) {
    if (!setting.IsNull() && !(setting.*isRight)()) throw std::runtime_error(setting.Dump() + " is of another kind");
    return setting;
}

Atlas BuildAtlas(const fs::path& folder, const fs::path& output, const fs::path& cache) {
    Atlas atlas;
    atlas.Name = folder.filename();
    fs::path settingsFile = folder / "atlas.json";
    Json settings = fs::exists(settingsFile) ? ReadJson(settingsFile) : Json::Object();
    if (Checked(settings, &Json::IsObject).IsNull()) return atlas;
    const Json& particular = Checked(settings["Sprites"], &Json::IsObject);
    atlas.Separate = Checked(settings["Separate"], &Json::IsBool).Bool();

    std::vector<Sprite> sprites;
    uint64_t content = Hash(settings.Dump(), FormatVersion);
    for (const fs::path& file : FilesIn(folder))
        if (file.extension() == ".svg") {
            Sprite& sprite = sprites.emplace_back();
            sprite.File = file;
            sprite.Name = file.stem();
            sprite.Density = Checked(particular[sprite.Name]["Density"], &Json::IsNumber)
                                 .Double(Checked(settings["Density"], &Json::IsNumber).Double(1));
            if (!(sprite.Density > 0 && sprite.Density <= MaxDensity))
                throw std::runtime_error("a Density must be above 0, and " + std::to_string(MaxDensity) + " at most");
            for (const Json& start : Checked(settings["First"], &Json::IsArray).Items())
                sprite.First |= sprite.Name.starts_with(start.Text());
            sprite.Svg = Read(file);
            content = Hash(sprite.Svg, Hash(sprite.Name, content));
            atlas.Drawings.push_back(file);
        }

    // Nothing new: keep the pages. The stamp names them.
    fs::path stamp = cache / (atlas.Name + ".atlas");
    std::string key;
    if (std::istringstream lines(Read(stamp)); std::getline(lines, key) && key == std::to_string(content)) {
        for (std::string file; std::getline(lines, file);) atlas.Files.push_back(output / file);
        if (std::ranges::all_of(atlas.Files, [](const fs::path& file) { return fs::exists(file); })) return atlas;
        atlas.Files.clear();
    }
    fs::remove(stamp);

    bool complete = true;
    for (auto& [name, unused] : particular.Entries())
        if (std::ranges::none_of(sprites, [&](const Sprite& s) { return s.Name == name; })) {
            std::string text = Read(settingsFile);
            Report(settingsFile, LineAt(text, text.find('"' + name + '"')), "there is no " + name + ".svg");
            complete = false;
        }
    std::vector<char> drawn(sprites.size());
    InParallel(sprites.size(), [&](std::size_t i) { drawn[i] = sprites[i].Draw(cache); });
    complete = complete && std::ranges::count(drawn, false) == 0;

    std::vector<Picture> pages;
    Json pageNames = Json::Array();
    if (atlas.Separate)
        for (Sprite& sprite : sprites) {
            sprite.Page = int(pages.size());
            pages.push_back(sprite.Image);
            pageNames.Add(sprite.Name + ".png");
        }
    else {
        for (auto [width, height] : Pack(sprites)) {
            pageNames.Add(atlas.Name + "_" + std::to_string(pages.size()) + ".png");
            pages.emplace_back(width, height);
        }
        for (const Sprite& sprite : sprites)
            if (sprite.X > 0) Place(sprite.Image, pages[std::size_t(sprite.Page)], sprite.X, sprite.Y);
            else complete = false;
    }
    InParallel(pages.size(), [&](std::size_t i) { Write(output / pageNames[i].Text(), ToPng(pages[i])); });

    // One sprite a line, so that changes can be read.
    std::string index = "{\"Pages\":" + pageNames.Dump() + ",\"Sprites\":[";
    for (const Sprite& sprite : sprites) {
        auto design = [&](int pixels) { return pixels / sprite.Density; };
        Json line = Json::Object();
        line.Set("Name", sprite.Name).Set("Page", sprite.Page).Set("X", sprite.X).Set("Y", sprite.Y);
        line.Set("W", sprite.Image.Width).Set("H", sprite.Image.Height);
        line.Set("OffsetX", design(sprite.Left)).Set("OffsetY", design(sprite.Top));
        line.Set("Width", design(sprite.Image.Width)).Set("Height", design(sprite.Image.Height));
        line.Set("SourceWidth", sprite.SourceWidth).Set("SourceHeight", sprite.SourceHeight);
        for (const char* key : {"Pivot", "Slices"})
            if (const Json& own = particular[sprite.Name][key]; !own.IsNull()) line.Set(key, own);
        if (auto opaque = FindOpaque(sprite.Image); opaque[2] * opaque[3] > 400) {
            Json sides = Json::Array();
            for (int side : opaque) sides.Add(side);
            line.Set("Opaque", sides);
        }
        index += (&sprite == &sprites.front() ? "\n" : ",\n") + line.Dump();
    }
    Write(output / (atlas.Name + ".json"), index + "\n]}\n");

    std::string written = std::to_string(content) + "\n" + atlas.Name + ".json\n";
    atlas.Files.push_back(output / (atlas.Name + ".json"));
    for (const Json& page : pageNames.Items()) {
        atlas.Files.push_back(output / page.Text());
        written += page.Text() + "\n";
    }
    if (complete) Write(stamp, written);
    return atlas;
}
