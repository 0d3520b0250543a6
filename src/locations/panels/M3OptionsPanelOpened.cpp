#include "locations/panels/M3OptionsPanelOpened.h"
#include "core/Game.h"
#include "core/MusicManager.h"
#include "core/SoundsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/PopupsManager.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

void M3OptionsPanelOpened::CreateSceneObject() {
    Panel::CreateSceneObject();
    BtnQuit = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnQuit");
    BtnSound = GameObjectUtils::Find<Games::BtnSound>(SceneObject(), "BtnSound");
    BtnMusic = GameObjectUtils::Find<Games::BtnMusic>(SceneObject(), "BtnMusic");
    BtnOptions = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnOptions");
}

void M3OptionsPanelOpened::Appear(float duration) {
    BtnMusic->SetAutoRedrawing(true);
    BtnSound->SetAutoRedrawing(true);
    if (!BlackScreen) BlackScreen = BlackScreen::Create();
    BlackScreen->Show(duration, .7f);
    Panel::Appear(duration);
    // Just under the list that holds this panel.
    if (Engine::SceneObject* list = Parent.Get()) {
        if (BlackScreen->SceneObject()->GetParent() != list->GetParent()) BlackScreen->SetParent(list->GetParent());
        BlackScreen->SetSiblingIndex(list->GetSiblingIndex());
    }
    BtnQuit->SetDisabled(BtnQuitBlocked);
}

void M3OptionsPanelOpened::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    BtnMusic->SetMouseListening(on);
    BtnSound->SetMouseListening(on);
    auto set = [on](Engine::Event<>& event, Engine::Call<void()> listener) {
        on ? event.Add(listener) : event.Remove(listener);
    };
    if (BlackScreen) set(BlackScreen->OnClickListeners, {this, &M3OptionsPanelOpened::OnClose});
    set(BtnOptions->OnClickListeners, {this, &M3OptionsPanelOpened::OnClose});
    set(BtnQuit->OnClickListeners, {this, &M3OptionsPanelOpened::OnExit});
}

void M3OptionsPanelOpened::Disappear(float duration) {
    if (BlackScreen) BlackScreen->Hide(duration);
    BtnMusic->SetAutoRedrawing(false);
    BtnSound->SetAutoRedrawing(false);
    Panel::Disappear(duration);
}
void M3OptionsPanelOpened::OnDisappearComplete() {
    if (BlackScreen) std::exchange(BlackScreen, nullptr)->Kill();
    Panel::OnDisappearComplete();
}
void M3OptionsPanelOpened::OnBackKeyClick() {
    if (!BtnQuitBlocked && Game::Popups->CountOpened() == 0) OnExit();
}

}  // namespace Games
