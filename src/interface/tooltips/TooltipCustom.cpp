#include "interface/tooltips/TooltipCustom.h"
#include "core/Game.h"
#include "core/Mouse.h"

namespace Games {

TooltipCustom::TooltipCustom(Engine::SceneObject& object)
    : sceneObject(&object), Text(object.Need<Engine::Text>("Text")) {
    object.SetActive(false);
}
TooltipCustom::~TooltipCustom() { Hide(); }

void TooltipCustom::Show() {
    if (!std::exchange(MouseListening, true)) Game::Mouse->OnMouseDownListeners.Add(this, &TooltipCustom::OnMouseDown);
    if (sceneObject) sceneObject->SetActive(true);
}
void TooltipCustom::Hide() {
    if (std::exchange(MouseListening, false) && Game::Mouse)
        Game::Mouse->OnMouseDownListeners.Remove(this, &TooltipCustom::OnMouseDown);
    if (sceneObject) sceneObject->SetActive(false);
}

}  // namespace Games
