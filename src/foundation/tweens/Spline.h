#pragma once
#include "engine/Math.h"
#include <cmath>
#include <span>
#include <vector>

namespace Games {

/// A smooth curve through points at strictly increasing times; at least two. When its ends meet it closes smoothly.
template <class Point> class Spline {
public:
    std::vector<float> Times;
    std::vector<Point> Points;
    int Length = 0;
    float Time0 = 0, Period = 0;
    std::vector<float> TimeSteps;  // 1 / length of each segment
    std::vector<Point> Koeffs;     // tangent at each point

    void Init(std::span<const float> times, std::span<const Point> points) {
        Times.assign(times.begin(), times.end());
        Points.assign(points.begin(), points.end());
        Length = int(points.size());
        Time0 = Times[0];
        Period = Times[Length - 1] - Time0;
        TimeSteps.resize(Length - 1);
        for (int i = 0; i + 1 < Length; i++) TimeSteps[i] = 1 / (Times[i + 1] - Times[i]);
        InitKoeffs();
    }

    /// At `t` from 0 to 1 over the whole time.
    Point CalcPoint(float t) const {
        if (t <= 0) return Points[0];
        if (t >= 1) return Points[Length - 1];
        float time = Time0 + Period * t;
        int i = Length - 2;
        while (i > 0 && Times[i] >= time) i--;
        return GetLocalPoint(i, (time - Times[i]) * TimeSteps[i]);
    }

    /// Keeps the memory for the next path.
    void Clear() {
        Times.clear();
        Points.clear();
        Length = 0;
        Time0 = Period = 0;
    }

private:
    static float Distance(float a, float b) { return std::abs(a - b); }
    static float Distance(Engine::Vec2 a, Engine::Vec2 b) { return (a - b).Length(); }

    void InitKoeffs() {
        auto& P = Points;
        int last = Length - 1;
        Koeffs.resize(Length);
        if (Distance(P[0], P[last]) < .001f) {
            P[last] = P[0];
            Koeffs[0] = Koeffs[last] = (P[1] - P[last - 1]) * .5f;
        } else {
            Koeffs[0] = P[1] - P[0];
            Koeffs[last] = P[last] - P[last - 1];
        }
        for (int i = 1; i < last; i++) Koeffs[i] = (P[i + 1] - P[i - 1]) * .5f;
    }

    Point GetLocalPoint(int i, float u) const {
        float u2 = u * u, u3 = u2 * u;
        return Points[i] * (2 * u3 - 3 * u2 + 1) + Koeffs[i] * (u3 - 2 * u2 + u) + Points[i + 1] * (3 * u2 - 2 * u3) +
            Koeffs[i + 1] * (u3 - u2);
    }
};
using Spline1D = Spline<float>;
using Spline2D = Spline<Engine::Vec2>;

}  // namespace Games
