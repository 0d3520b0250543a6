/*
 * Finds the one button of a panel and turns its presses into the virtual OnClick. By default the
 * press goes on to the panel's listeners, while the options panel opens its popup instead.
 * CreateSceneObject has to run first, since listening and the button's text need what it finds.
 */
#include "locations/home/OptionsPanel.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "popups/OptionsPopup.h"
#include "wealth/GameSettings.h"

namespace Games {

void ButtonPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    button = GameObjectUtils::Find<YarButton>(SceneObject(), name);
}
void ButtonPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (on) button->OnClickListeners.Add(this, &ButtonPanel::OnClick);
    else button->OnClickListeners.Remove(this, &ButtonPanel::OnClick);
}

void OptionsPanel::CreateSceneObject() {
    ButtonPanel::CreateSceneObject();
    mark = button->GetObject().Find("Image/Mark");
}

void OptionsPanel::Appear(float duration) {
    const Access* access = Game::Settings->OtherGamesMarkAccess.get();
    // With no access rule the mark is shown. Otherwise the rule decides, as it stands when the
    // panel appears.
    if (mark) mark->SetActive(!access || access->IsEnabled());
    ButtonPanel::Appear(duration);
}

void OptionsPanel::OnClick() { OptionsPopupController::Open(); }

LoadScreenPanel::LoadScreenPanel(std::string_view prefabName) : ButtonPanel(prefabName, "BtnPlay") {
    SetHidingAlign(PanelHidingAlign::Bottom);
    SetTextsFile(TextFileId);
}
void LoadScreenPanel::CreateSceneObject() {
    ButtonPanel::CreateSceneObject();
    // The text can be set only after the base has found the button.
    button->SetText(Game::Texts->Get("LoadScreenPanel_BtnPlay"));
}

}  // namespace Games
