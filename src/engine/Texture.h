#pragma once
#include "engine/Picture.h"
#include <future>

namespace Engine {

/// A page of pixels for the graphics card. Works without one too: then only its size is known.
class Texture {
public:
    enum class Kind : char {
        Picture,   // premultiplied RGBA
        Distance,  // one byte a pixel: distance to an edge, 128 on it, larger inside
    };
    /// `spread`, for distances: how many pixels from the edge reach the ends of the scale.
    Texture(int width, int height, Kind kind = Kind::Picture, float spread = 0);
    /// A shipped PNG with premultiplied pixels; read beside the main thread, and there when it is first drawn.
    static std::unique_ptr<Texture> Load(const std::string& path);
    ~Texture();
    Texture(const Texture&) = delete;

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }
    Kind GetKind() const { return kind; }
    /// As backgrounds are.
    bool IsLarge() const { return large; }
    void SetLarge() { large = true; }
    float GetSpread() const { return spread; }
    /// Of one sprite only, as backgrounds and photos: read when it is asked for, and given back when it is long unseen.
    bool IsAlone() const { return alone; }
    void SetAlone() { alone = true; }
    /// Begins beside the main thread what the first drawing would wait for. False when there is nothing to read.
    bool StartReading();
    bool IsReading() const;
    /// Replaces a part, rows from the top, one byte or four a pixel. It reaches the card before it is drawn next.
    void Write(int x, int y, int columns, int rows, const std::uint8_t* data);

private:
    friend class Graphics;
    int width, height;
    Kind kind;
    float spread;
    Pixels pixels;
    int changedFrom = 0, changedTo = 0;  // rows that the card doesn't have yet
    std::string file;
    bool asked = false;   // for the file
    bool faulty = false;  // it couldn't be read, and nothing shows
    unsigned seen = 0;    // in which picture last
    std::future<Picture> coming;
    bool large = false, alone = false;
    unsigned id = 0;       // the card's
    unsigned context = 0;  // that the id belongs to
};

}  // namespace Engine
