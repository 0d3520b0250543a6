/*
 * Keeps the ad button's icon in step with its state: SetAdState disables the button while it
 * waits, and PlayIcon picks the animation that fits.
 */
#include "interface/buttons/BtnAds.h"

namespace Games {

static Engine::Registered<BtnAds> registered("BtnAds");

void BtnAds::Init() {
    if (Engine::SceneObject* icon = GetObject().FindDeep("AdsIcon")) this->icon = std::make_unique<AnimUnity>(icon);
    YarButton::Init();
}
void BtnAds::Enabled() {
    YarButton::Enabled();
    PlayIcon();
}

void BtnAds::SetAdState(BtnAdsState to) {
    SetDisabled(to == BtnAdsState::Wait);
    // An icon that moves isn't begun anew by everybody who redraws.
    if (std::exchange(adsState, to) != to) PlayIcon();
}
void BtnAds::PlayIcon() {
    // The template may have no "AdsIcon"; the state is kept all the same.
    if (!icon) return;
    if (adsState == BtnAdsState::Wait) icon->PlayInfin(WaitStateName);
    else icon->Play(IdleStateName, {});
}

}  // namespace Games
