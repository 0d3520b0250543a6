#include "store/ads/LocalAdLayer.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Canvas.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/buttons/YarButton.h"

namespace Games {

Engine::Json LocalAdLayer::Info(Engine::Json first) const {
    first.Set("Ab", "A").Set("Unit", "rewarded_video").Set("Country", "US").Set("CPM", "local").Set("Network", "local");
    first.Set("Precision", "BID").Set("AuctionId", Engine::Format("local-{0}", auction)).Set("InstanceId", "1");
    return first.Set("SegmentName", "").Set("LifetimeRevenue", Engine::Json());
}
Engine::Json LocalAdLayer::Placement() const {
    return Engine::Json::Object().Set("RewardName", "Reward").Set("RewardAmount", 1).Set("PlacementName", placement);
}
static Engine::Json Failure(int code, std::string_view description) {
    return Engine::Json::Object().Set("Code", code).Set("ErrorCode", code).Set("Description", description);
}

void LocalAdLayer::Init() {
    Told.push_back("init");
    tween.Reset();
    tween->DoAfter(.1f, [this] { OnSdkInitializedEvent(); });
}

void LocalAdLayer::LoadAd(std::string_view) {
    Told.push_back("load");
    tween.Reset();
    tween->DoAfter(.1f, {this, &LocalAdLayer::Load});
}
void LocalAdLayer::Load() {
    loaded = filled;
    if (loaded) {
        auction++;
        return RewardedEvents.OnAdLoadedEvent(Info());
    }
    RewardedEvents.OnAdLoadFailedEvent(Failure(509, "no fill"));
    RewardedEvents.OnAdFailedSomeHow();
}
void LocalAdLayer::SetFilled(bool on) {
    filled = on;
    if (on || !std::exchange(loaded, false)) return;
    RewardedEvents.OnAdUnAvailableEvent(Engine::Json::Object());
    RewardedEvents.OnAdFailedSomeHow();
}

void LocalAdLayer::ShowAd(std::string_view id) {
    Told.push_back("show");
    placement = id;
    tween.Reset();
    if (ending == Ending::Silent) return;
    if (ending) return tween->DoAfter(.1f, [this, how = *ending] { End(how); });
    tween->DoAfter(ShowDelay, {this, &LocalAdLayer::Display});
}
void LocalAdLayer::Display() {
    tween.Reset();
    if (screen) screen->SetActive(true);
    else screen = Res::Prefabs->Instantiate("AdScreen", &Game::Interfaces->CanvasLoot()->GetObject());
    screen->SetAsLastSibling();
    screen->Need<Engine::Text>("Title")->SetText(Game::Texts->Get("AdScreen_Title"));
    auto* close = screen->Need<YarButton>("BtnClose");
    close->OnClickListeners.Clear();
    close->OnClickListeners.Add([this] { End(Ending::Closed); });
    auto* picture = screen->Need<InteractiveObject>();
    picture->OnClickListeners.Clear();
    picture->OnClickListeners.Add([this] { RewardedEvents.OnAdClickedEvent(Info(Placement())); });
    auto* bar = screen->Need<Engine::Image>("Fill");
    tween->DoProgress([bar](float progress) { bar->SetFill(progress); }, Duration);
    tween->DoAfter(Duration, [this] { End(Ending::Watched); });
    RewardedEvents.OnAdDisplayedEvent(Info());
}

void LocalAdLayer::End(Ending how) {
    tween.Reset();
    if (screen) screen->SetActive(false);
    loaded = false;
    if (how == Ending::Failed) {
        RewardedEvents.OnAdDisplayFailedEvent(Info(Failure(520, "the video can't be shown")));
        return RewardedEvents.OnAdFailedSomeHow();
    }
    if (how == Ending::Watched) RewardedEvents.OnAdReceivedRewardEvent(Info(Placement()));
    RewardedEvents.OnAdDismissedEvent(Info());
}

}  // namespace Games
