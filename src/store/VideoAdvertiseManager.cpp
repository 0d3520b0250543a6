#include "store/VideoAdvertiseManager.h"
#include "core/AppPauseManager.h"
#include "core/Game.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "foundation/utils/DictUtils.h"
#include "foundation/utils/EnumUtils.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

using Engine::Json;

VideoAdvertiseManager::~VideoAdvertiseManager() {
    if (Game::PauseManager) Game::PauseManager->OnStatusChanged.Remove(this, &VideoAdvertiseManager::OnPause);
}

// ---- Videos

void VideoAdvertiseManager::Init() {
    AdLayer.OnSdkInitializedEvent.Add(this, &VideoAdvertiseManager::OnSdkInitComplete);
    AdLayer.Init();
}
void VideoAdvertiseManager::OnSdkInitComplete() {
    Game::PauseManager->OnStatusChanged.Add(this, &VideoAdvertiseManager::OnPause);
    Impl.Init(&AdLayer);
    Impl.OnAdHiddenEvent.Add(this, &VideoAdvertiseManager::LoadRewardedVideoAd);
    AdLayer.RewardedEvents.OnAdFailedSomeHow.Add(this, &VideoAdvertiseManager::OnAdFailedSomehow);
    LoadRewardedVideoAd();
}
void VideoAdvertiseManager::LoadRewardedVideoAd() {
    tween.Reset();
    Impl.LoadRewardedVideoAd();
}
void VideoAdvertiseManager::OnAdFailedSomehow() {
    tween->DoAfter(ReloadDelay, {this, &VideoAdvertiseManager::LoadRewardedVideoAd});
}

bool VideoAdvertiseManager::ShowRewardedAd() {
    if (!Impl.IsReadyAd()) return false;
    Impl.ShowRewardedAd();
    return true;
}

// ---- Offers

/// Each place knows one kind of reward, and could give nothing for a video that promises another.
static bool CanPay(const VideoAdvertiseSettings& offer) {
    if (!offer.Reward) return false;
    switch (offer.Placement) {
        case VideoAdvertisePlacementType::LevelStartPopup:
            return offer.Reward->FindFirst<RewardPrestartBooster>();
        case VideoAdvertisePlacementType::LevelWinPopup:
            return offer.Reward->FindFirst<RewardMatch3CoinsMult>();
        case VideoAdvertisePlacementType::LevelLosePopup:
            return offer.Reward->FindFirst<RewardMatch3Steps>();
        case VideoAdvertisePlacementType::Match3Hand:
            return offer.Reward->FindFirst<RewardMatch3Spinners>();
        case VideoAdvertisePlacementType::LeftIcon:
            break;
    }
    return true;
}

void VideoAdvertiseManager::ReadSettings(std::string_view text) {
    Json json = SettingsJson::Parse(text);
    Settings.clear();
    for (const Json& offer : json["List"].Items()) {
        VideoAdvertiseSettings settings;
        settings.Id = offer["Id"].Int();
        settings.Placement = EnumUtils::ToEnum<VideoAdvertisePlacementType>(offer["Placement"].Text());
        settings.Access = Access::TryCreate(offer["Access"]);
        settings.Reward = Reward::TryCreate(offer["Reward"]);
        if (CanPay(settings)) Settings.push_back(std::move(settings));
        else Engine::Log::Error("Video offer {0} has no reward for {1}", settings.Id, settings.Placement);
    }
}

int VideoAdvertiseManager::GetLvlUse(int offer, int levelNumber) const {
    auto found = uses.find(offer);
    return found != uses.end() && found->second.LevelNum == levelNumber ? found->second.LevelUseCount : 0;
}
int VideoAdvertiseManager::GetPlacementLvlUse(VideoAdvertisePlacementType placement, int levelNumber) const {
    int sum = 0;
    for (const VideoAdvertiseSettings& offer : Settings)
        if (offer.Placement == placement) sum += GetLvlUse(offer.Id, levelNumber);
    return sum;
}
void VideoAdvertiseManager::IncLvlUseCount(int offer, int levelNumber, int count) {
    uses[offer] = {levelNumber, GetLvlUse(offer, levelNumber) + count};
}

// ---- Saved

void VideoAdvertiseManager::Clear() {
    status = VideoAdvertiseStatus::Available;
    uses.clear();
}
void VideoAdvertiseManager::ReadStates(const Json& data) {
    Clear();
    if (!data.IsNull()) status = static_cast<VideoAdvertiseStatus>(DictUtils::ReadInt(data, "status"));
}
Json VideoAdvertiseManager::GetStates() const {
    return Json::Object().Set("status", int(status)).Set("videos", Json::Object());
}

void VideoAdvertiseManager::SetStatus(VideoAdvertiseStatus to) {
    status = to;
    OnChangeListeners();
}

}  // namespace Games
