/*
 * Swaps between a small panel with the options button and the one it opens, which is kept in a
 * PanelsList of its own. Open and Close move the two in opposite directions and report the change.
 * GetIdsToLoad names the ids of both, so the opened panel is prepared along with this one.
 */
#include "locations/panels/GlintmereM3OptionsPanel.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "foundation/display/GameObjectUtils.h"

namespace Games {

// By default the second name becomes "GlintmereM3OptionsPanelOpened".
GlintmereM3OptionsPanel::GlintmereM3OptionsPanel(std::string_view prefabName)
    : Panel(prefabName), panelOpened(std::string(prefabName) + "Opened") {
    panelsOpened.Add(&panelOpened);
    panelOpened.SetHidingAlign(PanelHidingAlign::Bottom);
    panelOpened.OnExitClickListeners.Add(this, &GlintmereM3OptionsPanel::OnExitClick);
    panelOpened.OnCloseClickListeners.Add(this, &GlintmereM3OptionsPanel::Close);
}

std::vector<std::string> GlintmereM3OptionsPanel::GetIdsToLoad() {
    auto ids = Panel::GetIdsToLoad();
    for (std::string& id : panelOpened.GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}

void GlintmereM3OptionsPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    btnOptions = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnOptions");
    btnDebugs = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnDebugs");
    // The button is looked up either way, as SetMouseListening uses it without asking who plays.
    if (Game::Player->Cheater()) btnDebugs->SetText("Debugs");
    else btnDebugs->GetObject().SetActive(false);
}

void GlintmereM3OptionsPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (on) btnOptions->OnClickListeners.Add(this, &GlintmereM3OptionsPanel::Open);
    else btnOptions->OnClickListeners.Remove(this, &GlintmereM3OptionsPanel::Open);
    if (on) btnDebugs->OnClickListeners.Add(this, &GlintmereM3OptionsPanel::OpenDebugs);
    else btnDebugs->OnClickListeners.Remove(this, &GlintmereM3OptionsPanel::OpenDebugs);
}

void GlintmereM3OptionsPanel::Open() {
    // Set before the listeners are called, so that Opened() already tells them the new state.
    opened = true;
    panelsOpened.Open();
    Hide(PanelsSettings::DisappearDuration);
    OnChangeOpenedListeners();
}
void GlintmereM3OptionsPanel::Close() {
    opened = false;
    panelsOpened.Close();
    Show(PanelsSettings::AppearDuration);
    OnChangeOpenedListeners();
}
void GlintmereM3OptionsPanel::OnExitClick() {
    // Closed first, so exit listeners find this panel in its ordinary state.
    Close();
    OnExitClickListeners();
}

}  // namespace Games
