/*
 * Gathers the booster buttons of the prefab and passes their clicks on as booster ids. The level
 * number has to be set before Appear, which hands it to each button as it starts listening;
 * Disappear ends that. Which booster is in use comes back from outside through SetSelectedBooster,
 * as a click by itself marks nothing here.
 */
#include "locations/panels/GlintmereM3BoostersPanel.h"
#include "locations/panels/M3Shadow.h"
#include "wealth/BoostersManager.h"

namespace Games {

void GlintmereM3BoostersPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    SceneObject()->Each<BtnBooster>([this](BtnBooster& button) { btnsBooster.emplace_back(&button); });
}

void GlintmereM3BoostersPanel::Appear(float duration) {
    for (auto& button : btnsBooster) button->StartListeningBooster(levelNumber);
    Panel::Appear(duration);
}
void GlintmereM3BoostersPanel::Disappear(float duration) {
    for (auto& button : btnsBooster)
        if (button) button->StopListeningBooster();
    Panel::Disappear(duration);
}

void GlintmereM3BoostersPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    for (auto& button : btnsBooster)
        if (!button) continue;
        else if (on) button->OnClickToTakeListeners.Add(this, &GlintmereM3BoostersPanel::OnClickToTake);
        else button->OnClickToTakeListeners.Remove(this, &GlintmereM3BoostersPanel::OnClickToTake);
}
void GlintmereM3BoostersPanel::OnClickToTake(const BoosterSettings* settings) {
    OnBoosterSelectListeners(settings->Id);
}

void GlintmereM3BoostersPanel::SetSelectedBooster(BoosterId id) {
    BtnBooster* chosen = nullptr;
    for (auto& button : btnsBooster) {
        if (!button) continue;
        // None is ruled out first, so it clears every mark even if a button carried that id.
        bool matches = id != BoosterId::None && button->BoosterId == id;
        button->SetSelected(matches);
        if (matches) chosen = button.Get();
    }
    if (!shadow) return;
    if (chosen) shadow->Show(&chosen->GetObject());
    else shadow->Hide();
}

}  // namespace Games
