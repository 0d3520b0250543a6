#include "interface/WaitingLocker.h"
#include "core/Game.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackBottom.h"
#include "interface/effects/LoadingIcon.h"
#include <utility>

namespace Games {

void WaitingLocker::Lock() {
    mouse.Lock();
    if (dark) return;
    tween.Reset();
    tween->DoAfter(ShowLoadingIconDelay, {this, &WaitingLocker::ShowLoadingIcon});
}
void WaitingLocker::ShowLoadingIcon() {
    dark = BlackBottom::Create();
    dark->Show(LoadingIcon::AppearDuration, Darkness);
    icon = LoadingIcon::CreateImage()->Show(Game::Interfaces->Panels(), {}, 0);
}
void WaitingLocker::Unlock() {
    mouse.Unlock();
    tween.Kill();
    if (!dark) return;
    std::exchange(icon, nullptr)->HideAndKill();
    BlackBottom* fading = std::exchange(dark, nullptr);
    fading->Hide(LoadingIcon::DisappearDuration, 0, [fading] { fading->Kill(); });
}

}  // namespace Games
