#pragma once
#include "interface/buttons/YarButton.h"

namespace Games {

enum class BtnAdsState { Idle, Wait };

/// Plays a video. Its icon, the child "AdsIcon" of its picture, turns while there is none to play.
class BtnAds : public YarButton {
public:
    /// Disabled while it waits.
    void SetAdState(BtnAdsState to);

    BtnAds() = default;
    BtnAds(const BtnAds& o) : YarButton(o) {}
};

}  // namespace Games
