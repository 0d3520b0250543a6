#pragma once
#include "engine/Picture.h"
#include <string>

namespace Engine {

/// How long each picture stays. It is the same for all, or what moves would stutter.
struct Pace {
    int refreshes;   // of the display
    double seconds;  // a little less; where the display lets us run on, the clock waits so long
    /// For no fewer pictures a second than wanted, and no more than that takes. A `displayRate` of 0 isn't known.
    static Pace Find(int displayRate, int wanted);
};

/// The window and what the system tells through it: touches, keys, size, sleep.
class Window {
public:
    /// False, with a message, when there is nothing to draw on.
    static bool Open();
    static void Close();
    /// Hands on what happened since the last call; `waits` for something when nothing did.
    static void ReadEvents(bool waits);
    /// For the display as it is now: the window may move to another, and phones change their rate by themselves.
    static Pace KeepPace(int wanted);
    /// Draws the scene and shows it.
    static void Draw();
    /// The scene as it is now; empty, with a log line, without graphics.
    static Picture Shoot();
    static std::string GetLanguage();
    /// That the system keeps for our files.
    static std::string GetFolder();
    static void OpenAddress(const std::string& url);
    static void CopyToClipboard(const std::string& text);
    /// In a window of the system's own.
    static void Notice(const std::string& text);
};

}  // namespace Engine
