#include "events/YarEventPanel.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "interface/buttons/InteractiveObject.h"
#include "interface/panels/PanelsList.h"

namespace Games {

YarEventPanel::~YarEventPanel() {
    if (Game::YarEvents) Game::YarEvents->Storage.OnChangeListeners.Remove(this, &YarEventPanel::OnEventsChange);
}
void YarEventPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    timer.Init(SceneObject()->Need("Timer")->Need<Engine::Text>("Text"));
}

void YarEventPanel::Appear(float duration) {
    Game::YarEvents->Storage.OnChangeListeners.Add(this, &YarEventPanel::OnEventsChange);
    Bind(FindEvent());
    OnHostListeners(event);
    if (event) SlideIn(duration);
    else SceneObject()->SetActive(false);
}
void YarEventPanel::SlideIn(float duration) {
    SceneObject()->SetActive(true);
    timer.Start(event->EndTime());
    Panel::Appear(duration);
}
void YarEventPanel::Disappear(float duration) {
    Game::YarEvents->Storage.OnChangeListeners.Remove(this, &YarEventPanel::OnEventsChange);
    Bind(nullptr);
    Panel::Disappear(duration);
}

void YarEventPanel::OnEventsChange() {
    YarEvent* running = FindEvent();
    if (running == event) return;
    Bind(running);
    OnHostListeners(event);
    if (event) SlideIn(PanelsSettings::AppearDuration);
}
void YarEventPanel::OnEventDestroy() {
    Bind(nullptr);
    OnHostListeners(false);
    if (mouseListening) {
        SetMouseListening(false);
        SetKeysListening(false);
    }
    Panel::Disappear(PanelsSettings::DisappearDuration);
}

void YarEventPanel::Bind(YarEvent* to) {
    if (!Game::YarEvents) return;  // the game closes, the events have gone before
    if (YarEvent* from = std::exchange(event, to))
        from->OnDestroyListeners.Remove(this, &YarEventPanel::OnEventDestroy);
    if (event) event->OnDestroyListeners.Add(this, &YarEventPanel::OnEventDestroy);
    else timer.Stop();
    OnBind(event);
}

void YarEventPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    auto* button = SceneObject()->Need<InteractiveObject>();
    if (on) button->OnClickListeners.Add(this, &YarEventPanel::OnClick);
    else button->OnClickListeners.Remove(this, &YarEventPanel::OnClick);
}

}  // namespace Games
