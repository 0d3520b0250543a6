#include "events/x2/YarEventsX2Panel.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "events/YarEventsManager.h"
#include "foundation/resources/Res.h"

namespace Games {

YarEventsX2Panel::~YarEventsX2Panel() { Disappear(); }

void YarEventsX2Panel::CreateSceneObject(Engine::SceneObject* parent) {
    const Engine::Ref view = Res::Prefabs->Instantiate(PrefabName, parent);
    container = view->Find("Container");
    timer.Init(container->Need<Engine::Text>("Timer/Text"));
}

void YarEventsX2Panel::Appear() {
    // A grant may land at any time, so it looks at every tick.
    Game::ServerTime->OnChangeListeners.Add(this, &YarEventsX2Panel::UpdateView);
    UpdateView();
}
void YarEventsX2Panel::Disappear() {
    if (Game::ServerTime) Game::ServerTime->OnChangeListeners.Remove(this, &YarEventsX2Panel::UpdateView);
}

bool YarEventsX2Panel::Showed() const { return Game::YarEvents->X2.IsActiveVisible(); }

void YarEventsX2Panel::UpdateView() {
    if (!container) return;
    bool shows = Showed();
    if (shows) timer.SetLeftTime(Game::YarEvents->X2.CalcLeftVisible());
    if (container->IsActive() == shows) return;
    container->SetActive(shows);
    if (glowEffect) glowEffect->SetActive(shows);
    OnChangeListeners();
}

}  // namespace Games
