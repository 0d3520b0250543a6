#include "locations/home/OptionsPanel.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "popups/OptionsPopup.h"

namespace Games {

void ButtonPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    Button = GameObjectUtils::Find<YarButton>(SceneObject(), name);
}
void ButtonPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (on) Button->OnClickListeners.Add(this, &ButtonPanel::OnClick);
    else Button->OnClickListeners.Remove(this, &ButtonPanel::OnClick);
}

void OptionsPanel::CreateSceneObject() {
    ButtonPanel::CreateSceneObject();
    Mark = Button->GetObject().Find("Image/Mark");
    if (Mark) Mark->SetActive(false);
}

void OptionsPanel::OnClick() { OptionsPopupController::Open(); }

LoadScreenPanel::LoadScreenPanel(std::string_view prefabName) : ButtonPanel(prefabName, "BtnPlay") {
    SetHidingAlign(PanelHidingAlign::Bottom);
    SetTextsFile(TextFileId);
}
void LoadScreenPanel::CreateSceneObject() {
    ButtonPanel::CreateSceneObject();
    Button->SetText(Game::Texts->Get("LoadScreenPanel_BtnPlay"));
}

}  // namespace Games
