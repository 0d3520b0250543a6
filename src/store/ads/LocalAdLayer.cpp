#include "store/ads/LocalAdLayer.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Canvas.h"
#include "engine/Text.h"
#include "foundation/display/GameObjectUtils.h"
#include "foundation/resources/Res.h"
#include "foundation/tweens/YarTween.h"
#include "interface/InterfacesManager.h"
#include "interface/buttons/YarButton.h"

namespace Games {

LocalAdLayer::~LocalAdLayer() {
    if (tween) tween->Kill();
}

Engine::Json LocalAdLayer::Info() const {
    return Engine::Json::Object().Set("Unit", "rewarded_video").Set("Network", "local");
}

void LocalAdLayer::Init() {
    Told.push_back("init");
    tween = YarTween::Reset(tween);
    tween->DoAfter(.1f, [this] { OnSdkInitializedEvent(); });
}

void LocalAdLayer::LoadAd(std::string_view) {
    Told.push_back("load");
    tween = YarTween::Reset(tween);
    tween->DoAfter(.1f, {this, &LocalAdLayer::Load});
}
void LocalAdLayer::Load() {
    loaded = filled;
    if (loaded) return RewardedEvents.OnAdLoadedEvent(Info());
    RewardedEvents.OnAdLoadFailedEvent(
        Engine::Json::Object().Set("Code", 509).Set("ErrorCode", 509).Set("Description", "no fill"));
    RewardedEvents.OnAdFailedSomeHow();
}
void LocalAdLayer::SetFilled(bool on) {
    filled = on;
    if (on || !std::exchange(loaded, false)) return;
    RewardedEvents.OnAdUnAvailableEvent(Engine::Json::Object());
    RewardedEvents.OnAdFailedSomeHow();
}

void LocalAdLayer::ShowAd(std::string_view) {
    Told.push_back("show");
    tween = YarTween::Reset(tween);
    if (ending) return tween->DoAfter(.1f, [this] { End(*ending); });
    if (screen) screen->SetActive(true);
    else screen = Res::Prefabs->Instantiate("AdScreen", &Game::Interfaces->CanvasLoot()->GetObject());
    screen->SetAsLastSibling();
    GameObjectUtils::Find<Engine::Text>(screen.Get(), "Title")->SetText(Game::Texts->Get("AdScreen_Title"));
    auto* close = GameObjectUtils::Find<YarButton>(screen.Get(), "BtnClose");
    close->OnClickListeners.Clear();
    close->OnClickListeners.Add([this] { End(Ending::Closed); });
    auto* bar = GameObjectUtils::Find<Engine::Image>(screen.Get(), "Fill");
    tween->DoProgress([bar](float progress) { bar->SetFill(progress); }, Duration);
    tween->DoAfter(Duration, [this] { End(Ending::Watched); });
    RewardedEvents.OnAdDisplayedEvent(Info());
}

void LocalAdLayer::End(Ending how) {
    tween = YarTween::Reset(tween);
    if (screen) screen->SetActive(false);
    loaded = false;
    if (how == Ending::Failed) {
        RewardedEvents.OnAdDisplayFailedEvent(Info());
        return RewardedEvents.OnAdFailedSomeHow();
    }
    if (how == Ending::Watched) RewardedEvents.OnAdReceivedRewardEvent(Info());
    RewardedEvents.OnAdDismissedEvent(Info());
}

}  // namespace Games
