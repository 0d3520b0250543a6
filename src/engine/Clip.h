#pragma once
#include "engine/Renderer.h"
#include <array>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

class Json;

/// A short animation of sprites: parts that hang under one another, each with keys over time. clips/NAME.json; the
/// format stands at the top of Clip.cpp.
class Clip {
public:
    const std::string& GetName() const { return name; }
    int GetFrames() const { return frames; }
    float GetFrameRate() const { return rate; }
    float GetLength() const { return float(GetFrames()) / GetFrameRate(); }
    /// Frame of a named marker, or -1.
    int FindMarker(std::string_view name) const;

    /// How a part stands at a moment, relative to the part it hangs under.
    struct Pose {
        Vec2 position;  // world units
        Vec2 scale{1, 1};
        float turn = 0;  // degrees
        Color color;
        float highlight = 0;
        int picture = 0;
    };
    int CountParts() const { return int(parts.size()); }
    const std::string& GetPartName(int part) const { return parts[part].name; }
    Pose GetPose(int part, float frame) const;
    /// Does the part's alpha ever differ from 1?
    bool Fades(int part) const;

    /// None, with one log line for each name, when there is no such clip. An empty name gives none silently.
    static const Clip* Find(std::string_view name);
    /// Reads one from a text, for tests and tools; none and a log line that tells what is wrong.
    static const Clip* Load(std::string_view name, std::string_view json);

private:
    friend class ClipRenderer;
    friend struct ClipReader;
    enum Track { X, Y, ScaleX, ScaleY, Turn, Alpha, Red, Green, Blue, Highlight, Picture, TrackCount };
    struct Key {
        float frame, value;
        int ease;  // of the way that leads to it
    };
    struct Line {  // the keys of one track; without keys it stays at its value
        float value = 0;
        int first = 0, count = 0;
    };
    struct NamedSprite {
        std::string name;
        mutable const Sprite* sprite = nullptr;  // found when it is first shown
    };
    struct Part {
        std::string name;
        int parent = -1;
        std::vector<NamedSprite> pictures;
        Vec2 stretch{1, 1}, offset;  // of the pictures only, not of what hangs below
        float additive = 0;
        bool upright = false;
        std::array<Line, TrackCount> tracks;
    };
    static constexpr int mostParts = 64;
    float Value(const Line& line, float frame) const;

    std::string name;
    std::vector<Part> parts;
    std::vector<Key> keys;
    std::vector<std::pair<std::string, int>> markers;
    int frames = 1;
    float rate = 30;
};

/// Shows one frame of a clip. It never moves by itself: players set the frame. Without a clip it shows nothing.
class ClipRenderer : public Renderer {
public:
    const Clip* GetClip() const { return clip; }
    void SetClip(const Clip* to);
    void SetClip(std::string_view name) { SetClip(Clip::Find(name)); }
    /// Fractions are allowed: what moves, moves smoothly between frames.
    float GetFrame() const { return frame; }
    void SetFrame(float to);
    Rect GetBounds() const override;
    void Describe(Fields& f) override;

protected:
    void Draw(Batch& batch) override;

private:
    template <class F> void EachPicture(F&& visit) const;

    const Clip* clip = nullptr;
    std::string clipName;
    float frame = 0;
};

}  // namespace Engine
