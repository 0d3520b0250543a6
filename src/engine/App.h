#pragma once
#include "engine/Call.h"
#include "engine/Event.h"
#include "engine/Math.h"
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// What the game hands to the engine, and how the engine was started.
struct AppOptions {
    Vec2 size{1080, 1920};
    bool headless = false;  // no window, no GL, no sound device: the whole game all the same
    bool driven = false;    // frames only when the script lets time pass
    std::string script;     // file, or "-" for standard input
    float frameRate = 60;
    std::int64_t utc = 1767225600;  // driven games start then
    std::string data;               // persistent folder; a new empty one when driven without it
    std::string language;
    std::string soundFile;  // records what is heard
    std::string level;      // skips the load screen: a number or a file
    bool cheats = false;    // the debug buttons of a debug build
    std::string show;       // plays one template, clip or particle effect by itself
    bool seeded = false;
    std::uint64_t seed = 0;
    /// False, with a message on stderr, when an argument is unknown.
    bool Read(int argc, char** argv);
};

/// The frame loop. A frame: finished requests and writes, pointer events, component updates, `update`, late updates,
/// picture.
class App {
public:
    struct Game {
        Call<void()> start, update, stop;
        Call<void(bool)> pause;
    };
    /// Runs until the game quits; gives the process' exit status.
    static int Run(const AppOptions& options, const Game& game);
    static const AppOptions& Options();

    static void Quit();
    /// Quits with a notice from the system, for what the game can't go on without.
    static void Fail(const std::string& notice);
    static void SetFrameRate(int framesPerSecond);
    /// Two letters: "ru".
    static std::string GetLanguage();
    /// The same for everyone who asks on this device, also when the game was installed anew.
    static std::string GetDeviceId();
    enum class Network { None, Carrier, Local };
    static Network GetNetwork();
    /// In place of what the device says.
    static void SetNetwork(std::optional<Network> to);
    static bool IsDebugBuild();
    static void OpenAddress(const std::string& url);
    static void CopyToClipboard(const std::string& text);
    static Event<>& OnLowMemory();
    static bool IsPaused();

    /// Called first in every frame, for what comes from outside (finished requests). Gives true while more is awaited:
    /// then driven frames last as long as real ones.
    static void AddIntake(Call<bool()> intake);
    static bool IsAwaitingMore();
    /// Goes on with nothing but open requests, until they are done or that much real time is over.
    static void FinishRequests(float seconds);

    /// One frame of game time, for the loop, the driver and tests.
    static void Frame(float seconds);
    static void SetPaused(bool on);
    /// Draws the scene as it is now into a PNG file. False, with a log line, when it can't, as without GL.
    static bool Screenshot(const std::string& file);
    static bool IsQuitting();
};

}  // namespace Engine
