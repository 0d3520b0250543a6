#pragma once
#include <string_view>

namespace Games {

/// The hub that every part of the game reports to.
class StatisticsManager {
public:
    void Init() {}
    void TrackPerformanceTime(std::string_view category) {}
    void DisablePerformanceTrack() {}
    void TrackInstallForTutorial() {}
    void TrackLoadScreenShow() {}
    void TrackPolicyAccept() {}
    void OnGameStart() {}
    void TrackStartSession() {}
    void StopTrack() {}
    void StartTrack() {}
    void TrackFocusReturn() {}
    void ClearUser() {}
};

}  // namespace Games
