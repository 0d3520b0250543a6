#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include "store/VideoAdvertiseEnums.h"
#include <string_view>

namespace Games {

/// Videos that pay a reward.
class VideoAdvertiseManager {
public:
    Engine::Event<> OnChangeListeners;

    void Init() {}
    void ReadSettings(std::string_view json) {}
    void Clear();
    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

    VideoAdvertiseStatus Status() const { return status; }
    void SetStatus(VideoAdvertiseStatus to);
    bool IsPurchased() const { return status == VideoAdvertiseStatus::Purchased; }
    /// How often the offers of a placement were used on that level.
    int GetPlacementLvlUse(VideoAdvertisePlacementType placement, int levelNumber) const { return 0; }

private:
    VideoAdvertiseStatus status = VideoAdvertiseStatus::Available;
    Engine::Json videos = Engine::Json::Object();
};

}  // namespace Games
