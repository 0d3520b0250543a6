#pragma once
#include "foundation/clips/AnimUnity.h"
#include "interface/buttons/YarButton.h"
#include <memory>

namespace Games {

enum class BtnAdsState { Idle, Wait };

/// Plays a video. Its icon, "AdsIcon" somewhere in its picture, moves now and then, and turns while there is no video
/// to play.
class BtnAds : public YarButton {
public:
    static constexpr std::string_view IdleStateName = "AdsIconAnimIdle", WaitStateName = "AdsIconAnimWait";

    /// Disabled while it waits.
    void SetAdState(BtnAdsState to);
    void Init() override;

    BtnAds() = default;
    BtnAds(const BtnAds& o) : YarButton(o) {}

protected:
    void Enabled() override;

private:
    void PlayIcon();
    std::unique_ptr<AnimUnity> icon;
    BtnAdsState adsState = BtnAdsState::Idle;
};

}  // namespace Games
