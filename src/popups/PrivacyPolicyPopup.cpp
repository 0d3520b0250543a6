#include "popups/PrivacyPolicyPopup.h"
#include "core/Game.h"
#include "core/PlayerManager.h"

namespace Games {

void PrivacyPolicyPopup::Open(Engine::Call<void()> onComplete)
{
    Game::Player->SetPolicyAccepted(true);
    onComplete();
}

}  // namespace Games
