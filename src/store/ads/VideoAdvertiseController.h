#pragma once
#include "core/VideoAdvertiseEnums.h"
#include "engine/Async.h"
#include "engine/Event.h"
#include <vector>

namespace Games {

class Reward;
struct VideoAdvertiseSettings;

/// Shows videos for one place of the game, and tells how they ended.
class VideoAdvertiseController {
public:
    Engine::Event<bool> OnChangeAvaialble;
    /// Watched to its reward; or not at all, or not to the end.
    Engine::Event<> OnShowComplete, OnError;

    VideoAdvertiseController() = default;
    VideoAdvertiseController(const VideoAdvertiseController&) = delete;
    virtual ~VideoAdvertiseController() { SetListeners(false); }

    void StartListening() { SetListeners(true); }
    /// Hears and remembers nothing more; who waits for a video learns that there is none.
    void Clear();
    bool CanShow() const;
    void Show();
    /// True when it was watched, and at once when the player has bought the videos off.
    Engine::Async<bool> ShowAsync();

protected:
    virtual void Complete() { OnShowComplete(); }

private:
    void SetListeners(bool on);
    // All controllers hear of every video; only the one that shows it is meant.
    void OnReward() { rewardReceived = shows; }
    void OnHidden();
    void OnFailed();
    void OnAvailable(bool ready) { OnChangeAvaialble(ready); }
    bool listening = false, shows = false, rewardReceived = false;
    Engine::Source<bool> watched;
};

/// Also chooses what the video pays: one of the offers for its place.
class RewardVideoAdController : public VideoAdvertiseController {
public:
    explicit RewardVideoAdController(VideoAdvertisePlacementType placement) : PlacementType(placement) {}

    /// Chooses an offer that is open now.
    void Init();
    bool IsAvailableReward() const { return advertise; }
    Reward* GetReward() const;
    const VideoAdvertisePlacementType PlacementType;

protected:
    virtual const VideoAdvertiseSettings* ChooseAdvertise(const std::vector<const VideoAdvertiseSettings*>& offers);
    void Complete() override;

private:
    const VideoAdvertiseSettings* advertise = nullptr;
};

}  // namespace Games
