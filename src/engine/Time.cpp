#include "engine/Time.h"
#include <ctime>

namespace Engine {

constinit double Time::frame = 0;
constinit float Time::delta = 0;
constinit int Time::number = 0;

namespace {

// The clocks belong to the run, not to a game.
constinit bool driven = false;
constinit double drivenReal = 0, drivenUtc = 0;

}  // namespace

static double Now(clockid_t clock) {
    timespec t;
    clock_gettime(clock, &t);
    return double(t.tv_sec) + t.tv_nsec * 1e-9;
}
const double start = Now(CLOCK_BOOTTIME);

double Time::Real() { return driven ? drivenReal : Now(CLOCK_BOOTTIME) - start; }
std::int64_t Time::Utc() { return driven ? std::int64_t(drivenUtc) : std::int64_t(std::time(nullptr)); }

void Time::Advance(float seconds) {
    delta = seconds;
    frame += seconds;
    number++;
    if (driven) PassAway(seconds);
}

void Time::Drive(std::int64_t utc) {
    driven = true;
    drivenUtc = double(utc);
}
void Time::PassAway(double seconds) { drivenReal += seconds, drivenUtc += seconds; }
void Time::SetUtc(std::int64_t utc) { drivenUtc = double(utc); }
void Time::Restart() {
    frame = 0, delta = 0, number = 0;
    drivenReal = 0;
}

}  // namespace Engine
