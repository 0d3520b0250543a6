#pragma once
#include "engine/Renderer.h"
#include <vector>

namespace Engine {

/// One emitter of small sprites. An effect is a tree of objects with these; play and stop reach all below.
/// Settings come from the template (fields: see Describe). An idle one costs nothing.
class ParticleSystem : public Renderer {
public:
    /// Starts from the beginning, with all systems below.
    void Play();
    /// No new particles; the living ones finish.
    void StopEmitting();
    /// Gone at once.
    void Clear();
    void Pause(bool on);
    /// While it or one below emits or has living particles.
    bool IsPlaying() const;
    float GetDuration() const;
    float GetDelay() const;
    void SetDuration(float seconds);
    void SetDelay(float seconds);
    bool IsLooping() const;
    void SetLooping(bool on);
    float GetSpeed() const;
    void SetSpeed(float to);
    /// Replaces the colour of new particles.
    void SetTint(Color to);
    void SetStartFrame(int frame);
    int CountLiving() const;
    Rect GetBounds() const override;
    void Describe(Fields& f) override;

protected:
    void Draw(Batch& batch) override;
};

}  // namespace Engine
