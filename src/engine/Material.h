#pragma once
#include "engine/Assets.h"
#include "engine/Math.h"

namespace Engine {

class Fields;

/// A way to paint a sprite or an image that colours and looks don't give. materials/ID.json; the format stands at the
/// top of Material.cpp. Each picture with one that isn't plain takes a draw call of its own; others pay nothing.
class Material {
public:
    enum class Kind : char {
        Fill,   // the picture in other shades, with a pattern on what is light
        Wave,   // no picture: a ring, as large as it would be, that bends what lies behind
        Plain,  // the picture as it is
    };
    const std::string& GetName() const { return name; }
    Kind GetKind() const { return kind; }

    /// None, with one log line for each id, when there is no such material. An empty id gives none silently.
    static const Material* Find(std::string_view id);
    /// Reads one from a text, for what was downloaded and for tests; none and a log line that tells what is wrong.
    static const Material* Load(std::string_view id, std::string_view json);
    void Describe(Fields& f);

private:
    friend class Graphics;
    std::string name;
    Kind kind = Kind::Fill;
    Color dark{0, 0, 0}, middle{.5f, .5f, .5f}, light;
    std::string patternName;
    mutable const Sprite* pattern = nullptr;
    float size = 100, step = 200, turn = 0, strength = 1;
};

}  // namespace Engine
