/*
 * Keeps at most one tooltip open, either plain text or a list of items. Each Show hides the last
 * one and fills its view before Open places it, and a touch or the back key leads to Hide.
 */
#include "interface/tooltips/TooltipManager.h"
#include "core/Game.h"
#include "core/KeysManager.h"
#include "core/Mouse.h"

namespace Games {

void TooltipManager::Show(
    std::string_view text, const Engine::SceneObject* target, Engine::Vec2 offset, bool arrowVisible) {
    Hide();
    textView.SetText(text);
    Open(textView, target, offset, arrowVisible);
}
void TooltipManager::Show(std::string_view text, std::vector<TooltipItem> items, const Engine::SceneObject* target,
    Engine::Vec2 offset, TooltipSide side) {
    Hide();
    rewardView.SetSide(side);  // it serves different things, each on a side of its own
    rewardView.Set(text, std::move(items));
    Open(rewardView, target, offset, true);
}
void TooltipManager::Open(
    TooltipView& view, const Engine::SceneObject* target, Engine::Vec2 offset, bool arrowVisible) {
    this->view = &view;
    view.SetTarget(target);
    view.SetOffset(offset);
    view.SetArrowVisible(arrowVisible);
    view.Show();
    // Added at each opening and removed in Hide, so the two must stay paired.
    Game::KeysManager->OnBackListeners.Add(this, &TooltipManager::Hide);
    // Added only at the first opening and then kept; with nothing open, Hide returns at once.
    if (!std::exchange(autoHide, true)) Game::Mouse->OnMouseDownListeners.Add([this](Engine::Vec2) { Hide(); });
}

void TooltipManager::Hide() {
    if (!CountOpened()) return;
    view->Hide();
    Game::KeysManager->OnBackListeners.Remove(this, &TooltipManager::Hide);
}

}  // namespace Games
