#pragma once
#include <string>

namespace Engine {

/// What the device says of itself.
class Device {
public:
    /// Stays the same for this game and this user, whatever becomes of the game's files. Tells nobody the device's own
    /// id. Empty where the device has none.
    static std::string GetId();
    /// Whether any network but the device's own is up.
    static bool IsOnline();
};

}  // namespace Engine
