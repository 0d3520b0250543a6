#pragma once
#include <cstdint>

namespace Engine {

/// The four clocks. Don't mix them.
class Time {
public:
    /// Game time at the current frame's start, in seconds; stands still while the app is paused.
    static float Frame() { return float(frame); }
    /// Length of the current frame in seconds.
    static float Delta() { return delta; }
    /// Real seconds since the start; goes on while the app is paused or the device asleep.
    static double Real();
    /// The device's clock: seconds since 1970. The player can change it.
    static std::int64_t Utc();
    /// Frames since the start.
    static int FrameNumber() { return number; }

    // The frame loop's and the driver's part.
    static void Advance(float seconds);
    /// While driven by a script time passes only in its frames.
    static void Drive(std::int64_t utc);
    static void PassAway(double seconds);
    static void SetUtc(std::int64_t utc);
    static void Restart();

private:
    static double frame;
    static float delta;
    static int number;
};

}  // namespace Engine
