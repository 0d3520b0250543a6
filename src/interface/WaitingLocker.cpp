#include "interface/WaitingLocker.h"
#include "core/Game.h"
#include "interface/InterfacesManager.h"
#include "interface/effects/LoadingIcon.h"
#include <utility>

namespace Games {

void WaitingLocker::Lock() {
    mouse.Lock();
    if (!icon) icon = LoadingIcon::CreateImage()->Show(Game::Interfaces->Panels(), {}, ShowLoadingIconDelay);
}
void WaitingLocker::Unlock() {
    mouse.Unlock();
    if (LoadingIcon* shown = std::exchange(icon, nullptr)) shown->Kill();
}

}  // namespace Games
