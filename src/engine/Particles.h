#pragma once
#include "engine/Renderer.h"
#include <string>
#include <vector>

namespace Engine {

/// One emitter of small sprites. An effect is a tree of objects with these; play and stop reach all below.
/// Settings come from the template (fields: see Describe). An idle one costs nothing.
class ParticleSystem : public Renderer {
public:
    ParticleSystem() = default;
    /// The settings only: a copy starts without particles.
    ParticleSystem(const ParticleSystem& o);

    /// Starts from the beginning, with all systems below.
    void Play();
    /// No new particles; the living ones finish.
    void StopEmitting();
    /// Gone at once.
    void Clear();
    void Pause(bool on);
    /// While it or one below emits or has living particles.
    bool IsPlaying() const;
    float GetDuration() const { return set.duration; }
    float GetDelay() const { return set.delay; }
    void SetDuration(float seconds) { set.duration = seconds; }
    void SetDelay(float seconds) { set.delay = seconds; }
    bool IsLooping() const { return set.loops; }
    void SetLooping(bool on) { set.loops = on; }
    float GetSpeed() const { return set.speed; }
    void SetSpeed(float to) { set.speed = to; }
    /// Of the shape where particles are born, in pixels.
    Vec2 GetShapeSize() const { return set.size; }
    void SetShapeSize(Vec2 to) { set.size = to; }
    /// Particles a second.
    float GetRate() const { return set.rate; }
    void SetRate(float to) { set.rate = to; }
    /// The colour of all particles, also of those that have just burst out.
    void SetTint(Color to) {
        set.colors = {to};
        for (Particle& p : living) p.color = to;
    }
    int CountLiving() const { return int(living.size()); }
    Rect GetBounds() const override;
    void Describe(Fields& f) override;

    /// Where particles are born. A box is as wide and high as Size; of a ring only the edge counts.
    enum class Shape : char { Point, Circle, Ring, Box };
    struct Burst {
        float time = 0;
        Vec2 count{1, 1};
        void Describe(Fields& f);
    };

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;
    void Draw(Batch& batch) override;

private:
    /// What templates set. Pairs are a range that every particle draws its own value from. Lengths in pixels.
    struct Settings {
        void Bound();
        std::vector<std::string> sprites;
        float duration = 1, delay = 0, speed = 1;
        bool loops = false, startsAtOnce = true, prewarmed = false;
        float rate = 0, ratePerLength = 0;  // particles a second; for 100 pixels that the emitter has moved
        std::vector<Burst> bursts;
        int limit = 60;

        Shape shape = Shape::Point;
        Vec2 size;            // of the shape
        bool evenly = false;  // a burst spreads over the shape's edge instead of by chance
        Vec2 life{1, 1}, scale{1, 1}, turn, spin, velocity, direction{0, 360};
        bool outwards = false;        // they leave the shape's middle, and `direction` is added to that
        bool facesFlight = false;     // the picture's right side looks where it flies
        float stretch = 0;            // longer by that part at 1000 pixels a second
        float gravity = 0, drag = 0;  // pixels a second, each second; part of the speed that is lost in a second
        bool worldSpace = false;
        float additive = 0;
        std::vector<Color> colors, colorOverLife;  // one by chance; evenly spaced
        std::vector<Vec2> scaleOverLife, alphaOverLife;
        int firstPicture = -1;  // by chance when negative
        float pictureRate = 0;  // pictures a second; without it each keeps its first
    };
    struct Particle {
        Vec2 place, velocity;
        float age = 0, life = 1, scale = 1, turn = 0, spin = 0;
        Color color;
        int picture = 0;
    };
    void Begin();
    void Step(float seconds);
    void Emit(float seconds);
    void DoBursts(float from, float to);
    void Birth(int index, int of, Vec2 shift);
    float Between(Vec2 range);
    float Chance();
    template <class F> void EachPicture(F&& visit) const;

    Settings set;
    std::vector<Particle> living;
    float time = 0, owed = 0;  // since the start, delay included; parts of a particle that the rates have earned
    Vec2 lastPlace;
    std::uint32_t dice = 0;
    int begun = -1;  // in which frame
    bool emitting = false, paused = false;
};

}  // namespace Engine
