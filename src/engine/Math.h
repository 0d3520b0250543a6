/*
 * Holds the float value types for points, colours, rectangles and 2D placements. An Affine carries
 * points from an inner space to the outer one; products chain such steps, Inverse leads back, and
 * Place builds one from position, angle and scale. Place takes degrees and converts them for sine
 * and cosine.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Engine {

// Named ahead because each of the two vectors converts from the other.
struct Vec3;

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}
    // Explicit, since z is lost; the body has to wait until Vec3 is complete.
    constexpr explicit Vec2(const Vec3& v);

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float k) { return *this = *this * k; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float SquareLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquareLength()); }
    /// The same direction with length 1; zero stays zero.
    Vec2 Normalized() const {
        float length = Length();
        // The bound keeps a tiny length from blowing rounding errors up into a direction.
        return length > 1e-5f ? *this / length : Vec2();
    }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
    constexpr Vec3 operator/(float k) const { return {x / k, y / k, z / k}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr bool operator==(const Vec3&) const = default;
    constexpr Vec2 XY() const { return {x, y}; }
};

constexpr Vec2::Vec2(const Vec3& v) : x(v.x), y(v.y) {}

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    constexpr bool operator==(const Color&) const = default;
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // White with alpha 1 leaves the other colour as it is.
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
};

/// A rectangle by its lower left corner and size; y grows upwards.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    constexpr bool operator==(const Rect&) const = default;
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr Vec2 Size() const { return {width, height}; }
    /// The left and lower edges belong to the rectangle, the right and upper ones don't.
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    constexpr Rect Intersect(const Rect& o) const {
        float l = std::max(x, o.x), b = std::max(y, o.y), r = std::min(Right(), o.Right()),
              t = std::min(Top(), o.Top());
        // Rectangles that don't meet get size 0 instead of a negative one: 0 … 10 and 20 … 30 give
        // l = 20, r = 10 and width 0.
        return {l, b, std::max(0.f, r - l), std::max(0.f, t - b)};
    }
};

constexpr float Pi = 3.14159265358979f;
constexpr float Radians(float degrees) { return degrees * (Pi / 180); }
constexpr float Degrees(float radians) { return radians * (180 / Pi); }
/// What is no number counts as 0.
constexpr float Clamp01(float v) { return v > 0 ? v < 1 ? v : 1 : 0; }
// t isn't held to 0 … 1: Lerp(2, 4, 1.5) gives 5.
template <class T> constexpr T Lerp(T from, T to, float t) { return from + (to - from) * t; }

/// A 2D placement: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    constexpr Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // Leaves the shift out, as speeds and directions have no position.
    constexpr Vec2 Direction(Vec2 v) const { return {a * v.x + c * v.y, b * v.x + d * v.y}; }
    // The right one acts first, so the outer placement stands on the left: a scale of 2 times a
    // shift by 3 shifts by 6.
    constexpr Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b, a * o.c + c * o.d, b * o.c + d * o.d, a * o.tx + c * o.ty + tx,
            b * o.tx + d * o.ty + ty};
    }
    /// Of a thing squeezed to a line there is no inverse: its points all map to its origin.
    Affine Inverse() const {
        // The factor by which areas grow, negative when mirrored; a scale of 2 by 3 gives 6.
        float det = a * d - b * c;
        if (std::abs(det) < 1e-12f) return {0, 0, 0, 0, 0, 0};
        float k = 1 / det;
        // The last two take the shift back through the inverted matrix: scale 2 with tx 6 becomes
        // scale 0.5 with tx -3.
        return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
    }
    // Scales, then turns counterclockwise, then shifts: with scale (2, 1), 90 degrees and position
    // (5, 0), the point (1, 0) lands on (5, 2).
    static Affine Place(Vec2 position, float degrees, Vec2 scale) {
        // Without a turn the sine and cosine are spared, and the zeros are exact.
        if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
        float s = std::sin(Radians(degrees)), k = std::cos(Radians(degrees));
        return {k * scale.x, s * scale.x, -s * scale.y, k * scale.y, position.x, position.y};
    }
};

}  // namespace Engine
