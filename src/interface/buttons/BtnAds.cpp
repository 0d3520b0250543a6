#include "interface/buttons/BtnAds.h"

namespace Games {

static Engine::Registered<BtnAds> registered("BtnAds");

void BtnAds::Init() {
    if (Engine::SceneObject* icon = GetObject().FindDeep("AdsIcon")) Icon = std::make_unique<AnimUnity>(icon);
    YarButton::Init();
}
void BtnAds::Enabled() {
    YarButton::Enabled();
    PlayIcon();
}

void BtnAds::SetAdState(BtnAdsState to) {
    SetDisabled(to == BtnAdsState::Wait);
    // An icon that moves isn't begun anew by everybody who redraws.
    if (std::exchange(AdsState, to) != to) PlayIcon();
}
void BtnAds::PlayIcon() {
    if (!Icon || !IsWorking()) return;
    if (AdsState == BtnAdsState::Wait) Icon->PlayInfin(WaitStateName);
    else Icon->Play(IdleStateName, {});
}

}  // namespace Games
