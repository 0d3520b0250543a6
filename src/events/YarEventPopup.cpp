#include "events/YarEventPopup.h"
#include "events/YarEvent.h"

namespace Games {

void YarEventPopup::OpenFor(YarEvent& event) {
    this->event = &event;
    event.OnDestroyListeners.Add(this, &YarEventPopup::OnEventDestroy);
    LoadAndShow();
}
void YarEventPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    timer.Init(SceneObject()->Need<Engine::Text>("Timer/Text"));
}
void YarEventPopup::Appear() {
    if (event) timer.Start(event->EndTime());
    InformationPopup::Appear();
}
void YarEventPopup::OnAppearComplete() {
    InformationPopup::OnAppearComplete();
    if (!event) Hide();
}
void YarEventPopup::Clear() {
    InformationPopup::Clear();
    timer.Stop();
    if (event) std::exchange(event, nullptr)->OnDestroyListeners.Remove(this, &YarEventPopup::OnEventDestroy);
}
void YarEventPopup::OnEventDestroy() {
    event = nullptr;
    if (Phase() == PopupPhase::Open) Hide();  // one that is still coming goes when it has come
}

}  // namespace Games
