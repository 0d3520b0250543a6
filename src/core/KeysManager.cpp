#include "core/KeysManager.h"
#include "core/Game.h"
#include "core/KeysShield.h"
#include "core/Mouse.h"

namespace Games {

void KeysManager::Update() {
    if (!Engine::Input::IsReleased(Engine::Key::Back)) return;
    if (IsLocked(Engine::Key::Back) || Game::Mouse->Locked() || KeysShield::IsAnyShown()) return;
    OnBackListeners();
}

}  // namespace Games
