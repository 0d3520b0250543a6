#pragma once

namespace Games {

enum class EaseType {
    None,
    Linear,
    QuadIn,
    QuadOut,
    QuadInOut,
    QuadOutIn,
    CubeIn,
    CubeOut,
    CubeInOut,
    QuartIn,
    QuartOut,
    QuartInOut,
    QuintIn,
    QuintOut,
    QuintInOut,
    SineIn,
    SineOut,
    SineInOut,
    ExpoIn,
    ExpoOut,
    ExpoInOut,
    CircIn,
    CircOut,
    CircInOut,
    ElasticIn,
    ElasticOut,
    ElasticInOut,
    BackIn,
    BackOut,
    BackInOut,
    BounceIn,
    BounceOut,
    BounceInOut,
};

/// Curves from linear to eased progress. Inputs outside 0..1 are not clamped.
class EaseFunctions {
public:
    /// Throws std::out_of_range for a type that isn't one.
    static float Calculate(EaseType type, float t);

    static float QuadIn(float t);
    static float QuadOut(float t);
    static float QuadInOut(float t);
    /// Fast to the half, flat there, then faster again.
    static float QuadOutIn(float t);
    static float CubeIn(float t);
    static float CubeOut(float t);
    static float CubeInOut(float t);
    static float QuartIn(float t);
    static float QuartOut(float t);
    static float QuartInOut(float t);
    static float QuintIn(float t);
    static float QuintOut(float t);
    static float QuintInOut(float t);
    static float SineIn(float t);
    static float SineOut(float t);
    static float SineInOut(float t);
    // The exponential curves stop short of 0 and 1 by up to a thousandth.
    static float ExpoIn(float t);
    static float ExpoOut(float t);
    static float ExpoInOut(float t);
    static float CircIn(float t);
    static float CircOut(float t);
    static float CircInOut(float t);
    // With amplitude a (under 1 counts as 1) and period p.
    static float ElasticIn(float t, float a = 0, float p = .3f);
    static float ElasticOut(float t, float a = 0, float p = .3f);
    static float ElasticInOut(float t, float a = 0, float p = .45f);
    // With overshoot s.
    static float BackIn(float t, float s = 1.70158f);
    static float BackOut(float t, float s = 1.70158f);
    static float BackInOut(float t, float s = 1.70158f);
    static float BounceIn(float t);
    static float BounceOut(float t);
    static float BounceInOut(float t);
};

}  // namespace Games
