#pragma once
#include "engine/Renderer.h"
#include <vector>

namespace Engine {

/// A short animation of sprites: parts that hang under one another, each with keys over time. clips/NAME.json; the format
/// stands at the top of Clip.cpp.
class Clip {
public:
    const std::string& GetName() const;
    int GetFrames() const;
    float GetFrameRate() const;
    float GetLength() const { return GetFrames() / GetFrameRate(); }
    /// Frame of a named marker, or -1.
    int FindMarker(std::string_view name) const;
    /// None, with one log line for each name, when there is no such clip.
    static const Clip* Find(std::string_view name);

private:
    friend class ClipRenderer;
    friend struct ClipReader;
    struct Part;
    std::string name;
    std::vector<Part> parts;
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
    const Clip* clip = nullptr;
    std::string clipName;
    float frame = 0;
};

}  // namespace Engine
