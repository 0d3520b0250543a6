#pragma once
#include "engine/Picture.h"
#include <string>

namespace Engine {

/// The window and what the system tells through it: touches, keys, size, sleep.
class Window {
public:
    /// False, with a message, when there is nothing to draw on.
    static bool Open();
    static void Close();
    /// Hands on what happened since the last call; `waits` for something when nothing did.
    static void ReadEvents(bool waits);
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
