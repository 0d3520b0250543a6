#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include <cstdint>

namespace Games {

/// The player as a person: how often and since when they play, and whether they accepted the policy.
class PlayerManager {
public:
    static constexpr std::int64_t OldInstallTime = 1600000000;

    int SessionNum = 0;
    bool IsNewUser = false, IsAcceptedPolicy = false, RequireAcceptPolicy = false;
    std::int64_t InstallTime = 0;
    /// Session number or install time changed.
    Engine::Event<> OnChangeListeners;

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;
    void IncSessionNum();
    void DecSessionNum();
    void SetNewUser(bool to) { IsNewUser = to; }
    void SetPolicyAccepted(bool to) { IsAcceptedPolicy = to; }
    /// Once; later calls do nothing.
    void SetInstallTime();
    bool IsOldUser() const { return InstallTime <= OldInstallTime; }
    void CheatSetInstallTime();
    /// A debug build that was asked for its debug buttons.
    static bool Cheater();
    static bool IsPlayingOnAndroid() { return true; }
    static int GetAndroidApiLevel();
};

}  // namespace Games
