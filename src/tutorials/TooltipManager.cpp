#include "tutorials/TooltipManager.h"
#include "core/Game.h"
#include "core/KeysManager.h"
#include "core/Mouse.h"

namespace Games {

void TooltipManager::Show(std::string_view text, const Engine::SceneObject* target, Engine::Vec2 offset, bool arrowVisible) {
    Hide();
    textView.SetText(text);
    textView.SetTarget(target);
    textView.SetOffset(offset);
    textView.SetArrowVisible(arrowVisible);
    textView.Show();
    if (!std::exchange(autoHide, true)) Game::Mouse->OnMouseDownListeners.Add([this](Engine::Vec2) { Hide(); });
    Game::KeysManager->OnBackListeners.Add(this, &TooltipManager::Hide);
}

void TooltipManager::Hide() {
    if (!textView.Showing()) return;
    textView.Hide();
    Game::KeysManager->OnBackListeners.Remove(this, &TooltipManager::Hide);
}

}  // namespace Games
