/*
 * Shows and hides a scene object, listening to the mouse only in between; the flag keeps repeated
 * calls from adding or removing the listener twice.
 */
#include "interface/tooltips/TooltipCustom.h"
#include "core/Game.h"
#include "core/Mouse.h"

namespace Games {

TooltipCustom::TooltipCustom(Engine::SceneObject& object)
    : sceneObject(&object), text(object.Need<Engine::Text>("Text")) {
    object.SetActive(false);
}
TooltipCustom::~TooltipCustom() { Hide(); }

void TooltipCustom::Show() {
    if (!std::exchange(mouseListening, true)) Game::Mouse->OnMouseDownListeners.Add(this, &TooltipCustom::OnMouseDown);
    if (sceneObject) sceneObject->SetActive(true);
}
void TooltipCustom::Hide() {
    // The destructor comes here too, and Game::Mouse may be null by then.
    if (std::exchange(mouseListening, false) && Game::Mouse)
        Game::Mouse->OnMouseDownListeners.Remove(this, &TooltipCustom::OnMouseDown);
    if (sceneObject) sceneObject->SetActive(false);
}

}  // namespace Games
