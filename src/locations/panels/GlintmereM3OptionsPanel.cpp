#include "locations/panels/GlintmereM3OptionsPanel.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "foundation/display/GameObjectUtils.h"

namespace Games {

GlintmereM3OptionsPanel::GlintmereM3OptionsPanel(std::string_view prefabName)
    : Panel(prefabName), PanelOpened(std::string(prefabName) + "Opened") {
    PanelsOpened.Add(&PanelOpened);
    PanelOpened.SetHidingAlign(PanelHidingAlign::Bottom);
    PanelOpened.OnExitClickListeners.Add(this, &GlintmereM3OptionsPanel::OnExitClick);
    PanelOpened.OnCloseClickListeners.Add(this, &GlintmereM3OptionsPanel::Close);
}

std::vector<std::string> GlintmereM3OptionsPanel::GetIdsToLoad() {
    auto ids = Panel::GetIdsToLoad();
    for (std::string& id : PanelOpened.GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}

void GlintmereM3OptionsPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    BtnOptions = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnOptions");
    BtnDebugs = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnDebugs");
    if (Game::Player->Cheater()) BtnDebugs->SetText("Debugs");
    else BtnDebugs->GetObject().SetActive(false);
}

void GlintmereM3OptionsPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (on) BtnOptions->OnClickListeners.Add(this, &GlintmereM3OptionsPanel::Open);
    else BtnOptions->OnClickListeners.Remove(this, &GlintmereM3OptionsPanel::Open);
    if (on) BtnDebugs->OnClickListeners.Add(this, &GlintmereM3OptionsPanel::OpenDebugs);
    else BtnDebugs->OnClickListeners.Remove(this, &GlintmereM3OptionsPanel::OpenDebugs);
}

void GlintmereM3OptionsPanel::Open() {
    opened = true;
    PanelsOpened.Open();
    Hide(PanelsSettings::DisappearDuration);
    OnChangeOpenedListeners();
}
void GlintmereM3OptionsPanel::Close() {
    opened = false;
    PanelsOpened.Close();
    Show(PanelsSettings::AppearDuration);
    OnChangeOpenedListeners();
}
void GlintmereM3OptionsPanel::OnExitClick() {
    Close();
    OnExitClickListeners();
}

}  // namespace Games
