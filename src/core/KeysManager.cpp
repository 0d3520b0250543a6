#include "core/KeysManager.h"
#include "core/Game.h"
#include "core/KeysShield.h"
#include "core/Mouse.h"

namespace Games {

void KeysManager::Update() {
    if (!Engine::Input::IsReleased(Engine::Key::Back)) return;
    if (IsLocked(Engine::Key::Back) || Game::Mouse->Locked()) return;
    if (KeysShield* shield = KeysShield::Top()) shield->OnBackListeners();
    else OnBackListeners();
}

}  // namespace Games
