#pragma once
#include "engine/Math.h"
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Texture;

/// A picture of an atlas. Sizes are in design pixels, 100 to a world unit. Each name has one, which stays where it is:
/// who holds it when its atlas goes draws nothing, and shows the new picture when it is loaded again.
struct Sprite {
    std::string name;
    Texture* texture = nullptr;  // none while it isn't loaded
    Rect uv;                     // of the trimmed picture; y grows downwards in the texture
    Vec2 size;                   // untrimmed
    Rect opaque;                 // the part of `uv` where nothing shines through
    Rect trimmed;                // the part with pixels, from the lower left corner of the untrimmed picture
    Vec2 pivot{.5f, .5f};        // fraction of the untrimmed size, from the lower left
    float left = 0, top = 0, right = 0, bottom = 0;  // slices that keep their size when the picture is stretched

    bool HasSlices() const { return left || top || right || bottom; }
};

/// All loaded sprites by name. Names are unique over all atlases; of two with one name the first is kept and the other
/// logged. An atlas goes before a single picture.
class Sprites {
public:
    /// None when it isn't loaded.
    static const Sprite* Find(std::string_view name);
    static bool Has(std::string_view name) { return Find(name); }
    /// For who keeps one with its name: templates may be read before their pictures are. None while it isn't loaded.
    static const Sprite* Current(const Sprite*& kept, const std::string& name) {
        if (!kept && !name.empty()) kept = Find(name);
        return kept && kept->texture ? kept : nullptr;
    }
    /// Loads an atlas by the path of its index, relative to the shipped files ("atlases/board.json"); false and a log
    /// line if it can't.
    static bool LoadAtlas(std::string_view path);
    static void UnloadAtlas(std::string_view path);
    /// A sprite that is drawn soon: its page is read meanwhile.
    static void Prepare(std::string_view name);
    /// After each shown picture: reads the pages that many sprites share and sends them to the card, one at a time, so
    /// that no screen waits for them later, and gives back backgrounds that aren't seen any more.
    static void TendPages();
    /// Names of an atlas' sprites in the order of its index.
    static std::vector<std::string> Names(std::string_view atlasPath);
    /// A sprite from a whole PNG or JPEG in memory; replaces a former one. Null when the data is no picture.
    static const Sprite* FromPicture(std::string_view name, std::string_view data, Vec2 pivot = {.5f, .5f});
    /// Removes one made so.
    static void Remove(std::string_view name);
};

}  // namespace Engine
