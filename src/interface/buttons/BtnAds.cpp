#include "interface/buttons/BtnAds.h"
#include "interface/effects/TurnEffect.h"

namespace Games {

static Engine::Registered<BtnAds> registered("BtnAds");

void BtnAds::SetAdState(BtnAdsState to) {
    bool waits = to == BtnAdsState::Wait;
    SetDisabled(waits);
    Engine::SceneObject* icon = GetObject().FindDeep("AdsIcon");
    if (!icon) return;
    icon->Get<Engine::Image>()->SetSprite(waits ? "loading_icon" : "icon_video");
    icon->Get<TurnEffect>()->SetEnabled(waits);
    if (!waits) icon->GetTransform().SetLocalRotation(0);
}

}  // namespace Games
