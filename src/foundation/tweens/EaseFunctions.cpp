/*
 * Turns linear progress into eased progress with pure functions that share no state. Calculate
 * picks the curve for an EaseType and leaves amplitude, period and overshoot at their defaults;
 * other values need a direct call of the curve. With the defaults an Out curve is 1 minus its In
 * curve at 1 - t. An InOut curve runs an In and an Out shape at half size, one in each half of the
 * time, and they meet at .5.
 */
#include "foundation/tweens/EaseFunctions.h"
#include "engine/Log.h"
#include <cmath>
#include <stdexcept>

namespace Games {

namespace {

constexpr float Pi = 3.1415927f, TwoPi = 6.2831855f, HalfPi = 1.5707964f;

struct Wave {
    float amplitude, shift;
    // Raising the amplitude to at least 1 keeps the argument of asin in range. The shift is chosen
    // so that amplitude times its sine is 1, which makes the elastic curves meet their ends: a = 0
    // and p = .3 give .075. The period must not be 0, since the curves divide by it.
    Wave(float a, float p) : amplitude(a < 1 ? 1 : a), shift(a < 1 ? p / 4 : p / TwoPi * std::asin(1 / a)) {}
};

}  // namespace

float EaseFunctions::QuadIn(float t) { return t * t; }
float EaseFunctions::QuadOut(float t) { return -t * (t - 2); }
float EaseFunctions::QuadInOut(float t) { return t <= .5f ? 2 * t * t : 1 - 2 * (t - 1) * (t - 1); }
float EaseFunctions::QuadOutIn(float t) {
    float u = 2 * t, v = u - 1;
    // Two half-size parabolas that are flat where they meet: .25 gives .375 and .75 gives .625.
    return t < .5f ? -.5f * (u - 2) * u : .5f * v * v + .5f;
}
float EaseFunctions::CubeIn(float t) { return t * t * t; }
// The odd power keeps the negative sign of t - 1, so it is added: .5 gives 1 - .125 = .875.
float EaseFunctions::CubeOut(float t) { return 1 + CubeIn(t - 1); }
float EaseFunctions::CubeInOut(float t) { return t <= .5f ? 4 * CubeIn(t) : 1 + 4 * CubeIn(t - 1); }
float EaseFunctions::QuartIn(float t) { return t * t * t * t; }
// The even power loses the sign of t - 1, so it has to be subtracted: .5 gives 1 - .0625 = .9375.
float EaseFunctions::QuartOut(float t) { return 1 - QuartIn(t - 1); }
float EaseFunctions::QuartInOut(float t) { return t <= .5f ? 8 * QuartIn(t) : .5f * (1 - QuartIn(2 * t - 2)) + .5f; }
float EaseFunctions::QuintIn(float t) { return t * t * t * t * t; }
float EaseFunctions::QuintOut(float t) { return QuintIn(t - 1) + 1; }
// In the second half 2 * t - 2 runs from -1 to 0: .75 gives .5 * (-.03125 + 2) = .984375.
float EaseFunctions::QuintInOut(float t) { return 2 * t < 1 ? .5f * QuintIn(2 * t) : .5f * (QuintIn(2 * t - 2) + 2); }
float EaseFunctions::SineIn(float t) { return 1 - std::cos(t * HalfPi); }
float EaseFunctions::SineOut(float t) { return std::sin(t * HalfPi); }
float EaseFunctions::SineInOut(float t) { return .5f - .5f * std::cos(Pi * t); }
float EaseFunctions::ExpoIn(float t) { return std::exp2(10 * (t - 1)); }
float EaseFunctions::ExpoOut(float t) { return 1 - std::exp2(-10 * t); }
float EaseFunctions::ExpoInOut(float t) {
    float v = 2 * t - 1;
    // At t = .5 v is 0 and the power is 1, so both branches meet at .5.
    return t < .5f ? .5f * std::exp2(10 * v) : .5f * (2 - std::exp2(-10 * v));
}
// A quarter of a circle: .6 gives 1 - .8 = .2. Past 1 the root's argument is negative and the
// result is NaN.
float EaseFunctions::CircIn(float t) { return 1 - std::sqrt(1 - t * t); }
float EaseFunctions::CircOut(float t) { return std::sqrt(1 - (t - 1) * (t - 1)); }
float EaseFunctions::CircInOut(float t) {
    float w = 2 * t - 2;
    return t <= .5f ? -.5f * (std::sqrt(1 - 4 * t * t) - 1) : .5f * (std::sqrt(1 - w * w) + 1);
}

float EaseFunctions::ElasticIn(float t, float a, float p) {
    // The ends are returned as they are because the formula leaves a remainder: at 0 the defaults
    // would give about -.0005.
    if (t == 0 || t == 1) return t;
    Wave wave(a, p);
    return -wave.amplitude * std::exp2(10 * (t - 1)) * std::sin((t - 1 - wave.shift) * TwoPi / p);
}
float EaseFunctions::ElasticOut(float t, float a, float p) {
    if (t == 0 || t == 1) return t;
    Wave wave(a, p);
    return wave.amplitude * std::exp2(-10 * t) * std::sin((t - wave.shift) * TwoPi / p) + 1;
}
float EaseFunctions::ElasticInOut(float t, float a, float p) {
    if (t == 0 || t == 1) return t;
    Wave wave(a, p);
    // The first half lets the swing grow around 0, the second lets it fade around 1. In the middle
    // the swing is -.5, so both sides give .5.
    float v = 2 * t - 1, swing = .5f * wave.amplitude * std::sin((v - wave.shift) * TwoPi / p);
    return v < 0 ? -std::exp2(10 * v) * swing : std::exp2(-10 * v) * swing + 1;
}

// Negative until t passes s / (s + 1), about .63 by default, with a dip to about -.1 near t = .42.
// With s = 0 it equals CubeIn.
float EaseFunctions::BackIn(float t, float s) { return t * t * ((s + 1) * t - s); }
float EaseFunctions::BackOut(float t, float s) {
    t -= 1;
    return t * t * ((s + 1) * t + s) + 1;
}
float EaseFunctions::BackInOut(float t, float s) {
    // Each half is drawn at half height, so s has to grow to keep the dip at about .1.
    s *= 1.525f;
    float u = 2 * t, w = u - 2;
    return u < 1 ? .5f * (u * u * ((s + 1) * u - s)) : .5f * (w * w * ((s + 1) * w + s) + 2);
}

float EaseFunctions::BounceIn(float t) { return 1 - BounceOut(1 - t); }
float EaseFunctions::BounceOut(float t) {
    // This is 2.75 squared, so the first arc reaches 1 at t = 1 / 2.75. The later arcs are the
    // same parabola moved along, with low points of .75, .9375 and .984375. The comma shifts t
    // before the arc is computed: t = 1.5 / 2.75 becomes 0 and gives .75.
    constexpr float k = 7.5625f;
    if (t < 1 / 2.75f) return k * t * t;
    if (t < 2 / 2.75f) return t -= 1.5f / 2.75f, k * t * t + .75f;
    if (t < 2.5f / 2.75f) return t -= 2.25f / 2.75f, k * t * t + .9375f;
    return t -= 2.625f / 2.75f, k * t * t + .984375f;
}
float EaseFunctions::BounceInOut(float t) {
    return t < .5f ? .5f * (1 - BounceOut(1 - 2 * t)) : .5f * BounceOut(2 * t - 1) + .5f;
}

float EaseFunctions::Calculate(EaseType type, float t) {
    // Without a default label the compiler can warn about an EaseType that has no case. A number
    // outside the enum gets past the switch to the throw.
    switch (type) {
        case EaseType::None:
        case EaseType::Linear:
            return t;
        case EaseType::QuadIn:
            return QuadIn(t);
        case EaseType::QuadOut:
            return QuadOut(t);
        case EaseType::QuadInOut:
            return QuadInOut(t);
        case EaseType::QuadOutIn:
            return QuadOutIn(t);
        case EaseType::CubeIn:
            return CubeIn(t);
        case EaseType::CubeOut:
            return CubeOut(t);
        case EaseType::CubeInOut:
            return CubeInOut(t);
        case EaseType::QuartIn:
            return QuartIn(t);
        case EaseType::QuartOut:
            return QuartOut(t);
        case EaseType::QuartInOut:
            return QuartInOut(t);
        case EaseType::QuintIn:
            return QuintIn(t);
        case EaseType::QuintOut:
            return QuintOut(t);
        case EaseType::QuintInOut:
            return QuintInOut(t);
        case EaseType::SineIn:
            return SineIn(t);
        case EaseType::SineOut:
            return SineOut(t);
        case EaseType::SineInOut:
            return SineInOut(t);
        case EaseType::ExpoIn:
            return ExpoIn(t);
        case EaseType::ExpoOut:
            return ExpoOut(t);
        case EaseType::ExpoInOut:
            return ExpoInOut(t);
        case EaseType::CircIn:
            return CircIn(t);
        case EaseType::CircOut:
            return CircOut(t);
        case EaseType::CircInOut:
            return CircInOut(t);
        case EaseType::ElasticIn:
            return ElasticIn(t);
        case EaseType::ElasticOut:
            return ElasticOut(t);
        case EaseType::ElasticInOut:
            return ElasticInOut(t);
        case EaseType::BackIn:
            return BackIn(t);
        case EaseType::BackOut:
            return BackOut(t);
        case EaseType::BackInOut:
            return BackInOut(t);
        case EaseType::BounceIn:
            return BounceIn(t);
        case EaseType::BounceOut:
            return BounceOut(t);
        case EaseType::BounceInOut:
            return BounceInOut(t);
    }
    throw std::out_of_range(Engine::Format("type: {0}", int(type)));
}

}  // namespace Games
