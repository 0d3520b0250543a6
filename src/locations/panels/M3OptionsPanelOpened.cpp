#include "locations/panels/M3OptionsPanelOpened.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/PopupsManager.h"
#include "interface/blackscreen/BlackScreen.h"

namespace Games {

void M3OptionsPanelOpened::CreateSceneObject() {
    Panel::CreateSceneObject();
    btnQuit = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnQuit");
    btnSound = GameObjectUtils::Find<BtnSound>(SceneObject(), "BtnSound");
    btnMusic = GameObjectUtils::Find<BtnMusic>(SceneObject(), "BtnMusic");
    btnOptions = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnOptions");
}

void M3OptionsPanelOpened::Appear(float duration) {
    btnMusic->SetAutoRedrawing(true);
    btnSound->SetAutoRedrawing(true);
    if (!blackScreen) blackScreen = BlackScreen::Create();
    blackScreen->Show(duration, .7f);
    Panel::Appear(duration);
    // Just under the list that holds this panel.
    if (Engine::SceneObject* list = parent.Get()) {
        if (blackScreen->SceneObject()->GetParent() != list->GetParent()) blackScreen->SetParent(list->GetParent());
        blackScreen->SetSiblingIndex(list->GetSiblingIndex());
    }
    btnQuit->SetDisabled(btnQuitBlocked);
}

void M3OptionsPanelOpened::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    btnMusic->SetMouseListening(on);
    btnSound->SetMouseListening(on);
    auto set = [on](Engine::Event<>& event, Engine::Call<void()> listener) {
        on ? event.Add(listener) : event.Remove(listener);
    };
    if (blackScreen) set(blackScreen->OnClickListeners, {this, &M3OptionsPanelOpened::OnClose});
    set(btnOptions->OnClickListeners, {this, &M3OptionsPanelOpened::OnClose});
    set(btnQuit->OnClickListeners, {this, &M3OptionsPanelOpened::OnExit});
}

void M3OptionsPanelOpened::Disappear(float duration) {
    Game::Mouse->IgnoreSecondTap();  // it would land on the board
    if (blackScreen) blackScreen->Hide(duration);
    btnMusic->SetAutoRedrawing(false);
    btnSound->SetAutoRedrawing(false);
    Panel::Disappear(duration);
}
void M3OptionsPanelOpened::OnDisappearComplete() {
    if (blackScreen) std::exchange(blackScreen, nullptr)->Kill();
    Panel::OnDisappearComplete();
}
void M3OptionsPanelOpened::OnClose() {
    Game::Sounds->Play("click_sound");  // for a tap on the dark; after the button's own it isn't heard
    OnCloseClickListeners();
}
void M3OptionsPanelOpened::OnBackKeyClick() {
    if (!btnQuitBlocked && Game::Popups->CountOpened() == 0) OnExit();
}

}  // namespace Games
