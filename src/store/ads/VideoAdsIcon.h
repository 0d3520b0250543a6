#pragma once
#include "interface/icons/IconController.h"
#include "interface/slides/InterfaceLocker.h"
#include "store/ads/VideoAdvertiseController.h"

namespace Games {

/// Offers a reward for a video on the home screen. It stands there while an offer is open.
class VideoAdsIconController final : public IconController {
public:
    VideoAdsIconController();
    ~VideoAdsIconController() override;

    bool Enabled() override;
    bool CanClick() const override { return adController.CanShow(); }
    void OnIconClick() override;
    std::string_view ButtonTextId() const override { return "VideoAdsIcon_Text"; }

private:
    Engine::Async<> Watch();
    void OnAvailable(bool) { Change(); }

    RewardVideoAdController adController{VideoAdvertisePlacementType::LeftIcon};
    InterfaceLocker locker{"VideoAdsIcon"};  // also says that a video plays
};

}  // namespace Games
