#include "events/YarEventPopup.h"
#include "events/YarEvent.h"

namespace Games {

void YarEventPopup::OpenFor(YarEvent& event) {
    Event = &event;
    event.OnDestroyListeners.Add(this, &YarEventPopup::OnEventDestroy);
    LoadAndShow();
}
void YarEventPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    Timer.Init(SceneObject()->Need<Engine::Text>("Timer/Text"));
}
void YarEventPopup::Appear() {
    if (Event) Timer.Start(Event->EndTime());
    InformationPopup::Appear();
}
void YarEventPopup::OnAppearComplete() {
    InformationPopup::OnAppearComplete();
    opened = true;
    if (!Event) Hide();
}
void YarEventPopup::Disappear() {
    opened = false;
    InformationPopup::Disappear();
}
void YarEventPopup::Clear() {
    InformationPopup::Clear();
    Timer.Stop();
    if (Event) std::exchange(Event, nullptr)->OnDestroyListeners.Remove(this, &YarEventPopup::OnEventDestroy);
}
void YarEventPopup::OnEventDestroy() {
    Event = nullptr;
    if (opened) Hide();  // one that is still coming goes when it has come
}

}  // namespace Games
