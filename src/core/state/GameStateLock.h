/*
 * Holds a device id and a locked flag, and turns the pair into JSON and back.
 */
#pragma once
#include "engine/Json.h"
#include <string>
#include <string_view>

namespace Games {

/// Which device plays with this save.
struct GameStateLock {
    bool IsLocked = false;
    std::string DeviceId;

    Engine::Json GetStates() const {
        return Engine::Json::Object().Set("is_locked", IsLocked ? 1 : 0).Set("device_id", DeviceId);
    }
    void ReadStates(const Engine::Json& data) {
        // Null data leaves both fields as they were.
        if (data.IsNull()) return;
        DeviceId = data["device_id"].Text();
        // Locked only when the value reads as 1, which GetStates writes.
        IsLocked = data["is_locked"].Int() == 1;
    }
    void SetLocked(std::string_view deviceId, bool on) {
        DeviceId = deviceId;
        IsLocked = on;
    }
    bool operator==(const GameStateLock&) const = default;
};

}  // namespace Games
