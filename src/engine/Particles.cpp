/*
 * Emits particles, moves them, and paints them from their age. Begin resets the clock; after that
 * Update calls Step, which moves the living, drops the expired and lets Emit turn time and
 * distance into calls of Birth. Draw and GetBounds both go through EachPicture, so what is painted
 * and what is measured follow the same sizes and places. Sizes, velocities and gravity are set in
 * hundredths of a world unit and divided by 100 on use.
 */
#include "engine/Particles.h"
#include "engine/Batch.h"
#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "engine/Time.h"

namespace Engine {

/// Straight lines between points (time, value); 1 without points.
static float Along(const std::vector<Vec2>& line, float t) {
    if (line.empty()) return 1;
    if (t <= line[0].x) return line[0].y;
    // The first point later than t ends the stretch, and the one before it isn't later than t, so
    // the divisor is above 0. Two points at one time make a jump.
    for (std::size_t i = 1; i < line.size(); i++)
        if (t < line[i].x) return Lerp(line[i - 1].y, line[i].y, (t - line[i - 1].x) / (line[i].x - line[i - 1].x));
    return line.back().y;
}

static Color Along(const std::vector<Color>& colors, float t) {
    if (colors.empty()) return {};
    // Colours lie at even distances: with three of them, t = 0.75 gives place 1.5, halfway between
    // the second and the third.
    float place = t * float(colors.size() - 1);
    std::size_t i = std::min(std::size_t(place), colors.size() - 1);
    const Color &a = colors[i], &b = colors[std::min(i + 1, colors.size() - 1)];
    float k = place - float(i);
    return {Lerp(a.r, b.r, k), Lerp(a.g, b.g, k), Lerp(a.b, b.b, k), Lerp(a.a, b.a, k)};
}

static Vec2 Direction(float degrees) { return {std::cos(Radians(degrees)), std::sin(Radians(degrees))}; }

// A copy takes the settings but no living particles. Room for the whole limit is reserved at once;
// a negative limit would turn huge as a size_t.
ParticleSystem::ParticleSystem(const ParticleSystem& o) : Renderer(o), set(o.set) {
    living.reserve(std::size_t(std::max(set.limit, 0)));
}

void ParticleSystem::Burst::Describe(Fields& f) { f("Time", time)("Count", count); }

void ParticleSystem::Describe(Fields& f) {
    Renderer::Describe(f);
    f("Sprites", set.sprites)("Duration", set.duration)("Delay", set.delay)("Speed", set.speed)("Loops", set.loops);
    f("StartsAtOnce", set.startsAtOnce)("Prewarmed", set.prewarmed)("Rate", set.rate)(
        "RatePerLength", set.ratePerLength);
    f("Bursts", set.bursts)("Limit", set.limit)("Shape", set.shape)("Size", set.size)("Evenly", set.evenly);
    f("Life", set.life)("Scale", set.scale)("Turn", set.turn)("Spin", set.spin)("Velocity", set.velocity);
    f("Direction", set.direction)("Outwards", set.outwards)("FacesFlight", set.facesFlight)("Stretch", set.stretch);
    f("Gravity", set.gravity)("Drag", set.drag)("WorldSpace", set.worldSpace)("Additive", set.additive);
    f("Colors", set.colors)("ColorOverLife", set.colorOverLife)("ScaleOverLife", set.scaleOverLife);
    f("AlphaOverLife", set.alphaOverLife)("FirstPicture", set.firstPicture)("PictureRate", set.pictureRate);
    if (f.IsReading()) set.Bound();
}

/// No effect lasts longer or has more particles than a device can show.
void ParticleSystem::Settings::Bound() {
    limit = std::clamp(limit, 0, 2000);
    // Prewarming walks through the whole duration in steps of 0.05 s, so 600 s already cost about
    // 12000 steps.
    duration = std::clamp(duration, 0.f, 600.f);
    for (float* often : {&rate, &ratePerLength}) *often = std::clamp(*often, 0.f, 10000.f);
    for (Burst& burst : bursts)
        for (float* count : {&burst.count.x, &burst.count.y}) *count = std::clamp(*count, 0.f, 2000.f);
    pictureRate = std::clamp(pictureRate, 0.f, 1000.f);
}

// Its own dice, so that pictures never change what the game draws from the common one.
float ParticleSystem::Chance() {
    dice ^= dice << 13, dice ^= dice >> 17, dice ^= dice << 5;
    // 24 bits fit a float exactly, so the result stays below 1 and can pick an index by
    // multiplication.
    return float(dice >> 8) / float(1 << 24);
}
float ParticleSystem::Between(Vec2 range) { return range.x == range.y ? range.x : Lerp(range.x, range.y, Chance()); }

// The lowest bit is set because these shifts could never leave a state of 0.
void ParticleSystem::Created() { dice = 2654435761u * (GetHandle().place + 1) | 1; }

void ParticleSystem::Enabled() {
    Renderer::Enabled();
    if (set.startsAtOnce) Begin();
}

void ParticleSystem::Disabled() {
    emitting = paused = false;
    living.clear();
    Renderer::Disabled();
}

void ParticleSystem::Begin() {
    if (!IsWorking()) return;
    // Switching it on may have begun it already, a moment before Play.
    if (emitting && begun == Time::FrameNumber()) return;
    begun = Time::FrameNumber();
    emitting = true;
    paused = false;
    time = owed = 0;
    // Otherwise the first step would lay a trail from where the object stood before.
    lastPlace = GetTransform().GetPosition().XY();
    // The other branch needs a span above 0: a burst at time 0 doesn't fall into an empty one.
    if (set.prewarmed && set.loops)
        for (float t = 0; t < set.duration; t += .05f) Step(.05f);
    else Emit(1e-4f);  // what bursts at once is seen in the picture of this very frame
    Touch();
}

void ParticleSystem::Play() {
    GetObject().Each<ParticleSystem>([](ParticleSystem& s) { s.Begin(); }, false);
}
void ParticleSystem::StopEmitting() {
    GetObject().Each<ParticleSystem>([](ParticleSystem& s) {
        // Zero seconds earn nothing by Rate, only by the way since the last step.
        if (s.emitting) s.Emit(0);  // a trail reaches the end of the way
        s.emitting = false;
    });
}
void ParticleSystem::Clear() {
    GetObject().Each<ParticleSystem>([](ParticleSystem& s) {
        s.emitting = false;
        s.living.clear();
        s.Touch();
    });
}
void ParticleSystem::Pause(bool on) {
    GetObject().Each<ParticleSystem>([on](ParticleSystem& s) { s.paused = on; });
}
bool ParticleSystem::IsPlaying() const {
    bool plays = false;
    // Remains true after StopEmitting until the last particle is gone.
    GetObject().Each<ParticleSystem>([&](ParticleSystem& s) { plays |= s.emitting || !s.living.empty(); });
    return plays;
}

void ParticleSystem::Update() {
    if (paused || (!emitting && living.empty())) return;
    // After a stall the effect goes on by 0.1 s at most, before Speed is applied; a negative Speed
    // counts as 1.
    Step(std::min(Time::Delta(), .1f) * (set.speed < 0 ? 1 : set.speed));
    Touch();
}

void ParticleSystem::Step(float seconds) {
    // An exponential slows equally however the time is cut into frames; a drag of 1 leaves about
    // 37% of the velocity after a second.
    const float slowed = set.drag ? std::exp(-set.drag * seconds) : 1, fallen = set.gravity / 100 * seconds;
    for (Particle& p : living) {
        p.age += seconds;
        p.velocity.y -= fallen;
        p.velocity *= slowed;
        p.place += p.velocity * seconds;
        p.turn += p.spin * seconds;
    }
    std::erase_if(living, [](const Particle& p) { return p.age >= p.life; });
    // Comes last: the expired have made room under the limit, and newborn particles are first
    // moved in the next step.
    if (emitting) Emit(seconds);
}

void ParticleSystem::Emit(float seconds) {
    Vec2 moved;
    if (set.worldSpace || set.ratePerLength) {
        const Vec2 now = GetTransform().GetPosition().XY();
        moved = now - lastPlace;
        lastPlace = now;
    }
    // Both ends are counted from the end of the delay and are negative before it.
    float from = time - set.delay;
    time += seconds;
    float to = time - set.delay;
    // lastPlace has been moved on already, so the way made during the delay earns nothing later.
    if (to < 0) return;
    DoBursts(std::max(from, 0.f), to);
    // Of what a leap through the whole world would earn, no more than can live; also when its length is no number.
    owed = std::min(float(set.limit + 1), owed + set.rate * seconds + set.ratePerLength * moved.Length());
    // The fraction stays owed: 0.3 a step gives one birth at the fourth and keeps 0.2. Births
    // spread back over the way: four over a length of 8 lie 0, 2, 4 and 6 behind.
    for (int i = 0, count = int(owed); i < count; i++, owed--) Birth(0, 0, moved * (-float(i) / float(count)));
    if (to < set.duration) return;
    emitting = set.loops;
    if (!emitting) return;
    // The surplus opens the next round, without another delay: with a duration of 2, reaching 2.03
    // goes on at 0.03, and bursts up to there fire now. The lower bound avoids a remainder by 0.
    time = set.delay + std::fmod(to, std::max(set.duration, .01f));
    DoBursts(0, time - set.delay);
}

void ParticleSystem::DoBursts(float from, float to) {
    for (const Burst& burst : set.bursts) {
        // The start belongs to the span, the end doesn't, so a burst on the border of two steps
        // fires once.
        if (burst.time < from || burst.time >= to) continue;
        int count = int(std::lround(Between(burst.count)));
        for (int i = 0; i < count; i++) Birth(i, count, {});
    }
}

void ParticleSystem::Birth(int index, int of, Vec2 shift) {
    if (int(living.size()) >= set.limit) return;
    // With Evenly, the second of four gets 90 to 135 degrees. Births by rate pass 0 for `of` and
    // get a random angle.
    float angle = 360 * (set.evenly && of ? (float(index) + .5f * Chance()) / float(of) : Chance());
    Vec2 around = Direction(angle), start;
    if (set.shape == Shape::Box) start = set.size * Vec2(Chance() - .5f, Chance() - .5f);
    if (set.shape == Shape::Ring) start = around * set.size * .5f;
    // The root spreads them evenly over the area; without it they would crowd in the middle.
    if (set.shape == Shape::Circle) start = around * set.size * (.5f * std::sqrt(Chance()));
    float heading = Between(set.direction);
    if (set.outwards) heading += angle;

    Particle p;
    p.place = start / 100;
    p.velocity = Direction(heading) * (Between(set.velocity) / 100);
    p.age = 0;
    // Keeps the division of age by life defined.
    p.life = std::max(Between(set.life), .01f);
    p.scale = Between(set.scale);
    p.turn = Between(set.turn);
    p.spin = Between(set.spin);
    p.color = set.colors.empty() ? Color() : set.colors[std::size_t(Chance() * float(set.colors.size()))];
    int pictures = std::max<int>(1, int(set.sprites.size()));
    p.picture = set.firstPicture >= 0 ? set.firstPicture : int(Chance() * float(pictures));
    if (set.worldSpace) {
        // Placed in the world once, at birth, so that later moves of the object leave the particle
        // behind.
        const Affine& world = GetTransform().ToWorld();
        p.place = world * p.place + shift;
        p.velocity = world.Direction(p.velocity);
        // One factor for both axes: a world scale of 2 by 8 counts as 4.
        p.scale *= std::sqrt(std::abs(world.a * world.d - world.b * world.c));
    }
    living.push_back(p);
}

template <class F> void ParticleSystem::EachPicture(F&& visit) const {
    constexpr std::size_t Most = 16;
    const Sprite* pictures[Most];
    std::size_t count = std::min(set.sprites.size(), Most);
    for (std::size_t i = 0; i < count; i++) pictures[i] = Sprites::Find(set.sprites[i]);
    if (!count) return;
    // Particles in world space have the object's placement in them already.
    const Affine outer = set.worldSpace ? Affine() : GetTransform().ToWorld();
    for (const Particle& p : living) {
        float t = p.age / p.life;
        std::size_t picture = std::size_t(p.picture) + std::size_t(p.age * set.pictureRate);
        // With a picture rate the last picture stays; without one the number wraps, so 5 among 3
        // sprites shows index 2.
        const Sprite* sprite = pictures[set.pictureRate ? std::min(picture, count - 1) : picture % count];
        float scale = p.scale * Along(set.scaleOverLife, t);
        if (!sprite || scale <= 0) continue;
        Vec2 size(scale, scale);
        float turn = p.turn;
        if (set.facesFlight) turn += Degrees(std::atan2(p.velocity.y, p.velocity.x));
        // Lengthens x before the turn, thus along the flight with FacesFlight: a stretch of 5 at
        // velocity 2 doubles it.
        if (set.stretch) size.x *= 1 + set.stretch * p.velocity.Length() / 10;
        Color tint = p.color * Along(set.colorOverLife, t);
        tint.a *= Along(set.alphaOverLife, t);
        visit(*sprite, outer * Affine::Place(p.place, turn, size), tint);
    }
}

void ParticleSystem::Draw(Batch& batch) {
    EachPicture([&](const Sprite& sprite, const Affine& place, Color tint) {
        Paint paint(tint * color, look);
        paint.additive = set.additive;
        batch.Sprite(sprite, place, paint);
    });
}

Rect ParticleSystem::GetBounds() const {
    Rect all;
    EachPicture([&](const Sprite& sprite, const Affine& place, Color) {
        // Half the diagonal, scaled and widened by half: a sprite of 30 by 40 at scale 1 reaches
        // 50 / 200 * 1.5 = 0.375.
        float reach = sprite.size.Length() / 200 * std::sqrt(std::abs(place.a * place.d - place.b * place.c)) * 1.5f;
        Rect one{place.tx - reach, place.ty - reach, 2 * reach, 2 * reach};
        // Width 0 means nothing measured yet; joining the empty rectangle would draw the bounds to
        // the origin.
        if (all.width == 0) all = one;
        Vec2 low(std::min(all.x, one.x), std::min(all.y, one.y));
        all = {low.x, low.y, std::max(all.Right(), one.Right()) - low.x, std::max(all.Top(), one.Top()) - low.y};
    });
    return all;
}

static Registered<ParticleSystem> registered("Particles");

}  // namespace Engine
