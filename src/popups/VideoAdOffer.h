#pragma once
#include "analytics/StatEvents.h"
#include "engine/Call.h"
#include "interface/buttons/BtnAds.h"
#include "store/ads/VideoAdvertiseController.h"

namespace Games {

/// The rewarded video that a popup offers while it is open: once, and not after a video that failed.
class VideoAdOffer {
public:
    VideoAdOffer(RewardVideoAdController& controller, DevToDevVideoAdsPlaces place)
        : videoAdsController(controller), place(place) {}
    VideoAdOffer(const VideoAdOffer&) = delete;

    /// The popup opens. It is redrawn whenever the offer changes.
    void Open(Engine::Call<void()> redraw);
    void Close();
    bool Visible() const;
    void Redraw(Engine::SceneObject* container, BtnAds* button) const;
    /// The button's text, which is another for who has bought the videos off.
    static std::string GetBtnText(const std::string& id);

    /// It can be taken now.
    bool Ready() const { return state == State::Offered && videoReady; }
    /// The player takes it: the callback comes once the video was watched.
    void Take(Engine::Call<void()> onWatched);
    /// It was taken, and its video hasn't ended.
    bool Plays() const { return state == State::Plays; }
    Reward* GetReward() const { return videoAdsController.GetReward(); }
    /// No more in this opening.
    void Hide() { state = State::Gone; }

private:
    void OnAdChangeAvailable(bool ready);
    void OnVideoAdError();
    void OnVideoAdComplete();
    void End();

    RewardVideoAdController& videoAdsController;
    const DevToDevVideoAdsPlaces place;
    Engine::Call<void()> redraw, onWatched;
    enum class State : char { Gone, Offered, Plays } state = State::Gone;
    bool videoReady = false;
};

}  // namespace Games
