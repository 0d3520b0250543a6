#pragma once
#include "core/VideoAdvertiseEnums.h"
#include "core/access/Access.h"
#include "foundation/tweens/OwnTween.h"
#include "store/ads/LocalAdLayer.h"
#include "store/ads/VideoAdvertiseEngine.h"
#include <map>
#include <memory>
#include <string_view>
#include <vector>

namespace Games {

class Reward;

/// What a video pays at some place, and when it is on offer.
struct VideoAdvertiseSettings {
    int Id = 0;
    VideoAdvertisePlacementType Placement = VideoAdvertisePlacementType::LevelStartPopup;
    std::unique_ptr<Games::Access> Access;
    Games::Reward* Reward = nullptr;
};

/// Videos that pay a reward. Keeps one loaded; players may buy them off and get every reward without.
class VideoAdvertiseManager {
public:
    static constexpr float ReloadDelay = 30;  // after a failure
    /// The status has changed.
    Engine::Event<> OnChangeListeners;
    VideoAdvertiseEngine Impl;
    std::vector<VideoAdvertiseSettings> Settings;
    LocalAdLayer AdLayer;

    VideoAdvertiseManager() = default;
    ~VideoAdvertiseManager();
    void Init();
    void ReadSettings(std::string_view json);
    void Clear();
    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

    bool CanShowRewardedAd() const { return Impl.IsReadyAd(); }
    /// False when none was ready.
    bool ShowRewardedAd();

    VideoAdvertiseStatus Status() const { return status; }
    void SetStatus(VideoAdvertiseStatus to);
    bool IsPurchased() const { return status == VideoAdvertiseStatus::Purchased; }

    /// How often the offers were used on that level since the app started.
    int GetLvlUse(int offer, int levelNumber) const;
    int GetPlacementLvlUse(VideoAdvertisePlacementType placement, int levelNumber) const;
    void IncLvlUseCount(int offer, int levelNumber, int count);

private:
    struct LevelUse {
        int LevelNum = 0, LevelUseCount = 0;
    };
    void OnSdkInitComplete();
    void LoadRewardedVideoAd();
    void OnAdFailedSomehow();
    void OnPause(bool paused) { AdLayer.SetPaused(paused); }

    VideoAdvertiseStatus status = VideoAdvertiseStatus::Available;
    std::map<int, LevelUse> uses;  // by offer; each remembers its last level
    OwnTween tween;
};

}  // namespace Games
