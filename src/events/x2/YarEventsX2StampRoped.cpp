#include "events/x2/YarEventsX2StampRoped.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "events/YarEventsManager.h"
#include "foundation/resources/Res.h"
#include "interface/buttons/InteractiveObject.h"
#include "interface/tooltips/TooltipManager.h"

namespace Games {

void YarEventsX2StampRoped::TryAppear(Engine::SceneObject* parent) {
    if (!Game::YarEvents->X2.IsActiveNow()) return Hide();
    if (!sceneObject) {
        sceneObject = Res::Prefabs->Instantiate(Prefab, parent);
        timer.Init(sceneObject->Need("Timer")->Need<Engine::Text>("Text"));
        sceneObject->Need<InteractiveObject>()->OnClickListeners.Add(this, &YarEventsX2StampRoped::OnClick);
    }
    sceneObject->SetActive(true);
    Game::ServerTime->OnChangeListeners.Add(this, &YarEventsX2StampRoped::OnChangeServerTime);
    OnChangeServerTime();
}
void YarEventsX2StampRoped::Hide() {
    StopListenTime();
    if (!sceneObject || !sceneObject->IsActive()) return;
    sceneObject->SetActive(false);
    if (Game::Tooltip->IsTargetEqual(sceneObject->Find("InfoImage"))) Game::Tooltip->Hide();
}
void YarEventsX2StampRoped::StopListenTime() {
    if (Game::ServerTime) Game::ServerTime->OnChangeListeners.Remove(this, &YarEventsX2StampRoped::OnChangeServerTime);
}

void YarEventsX2StampRoped::OnChangeServerTime() {
    const std::int64_t left = Game::YarEvents->X2.CalcLeftVisible();
    timer.SetLeftTime(left);
    if (left <= 0) Hide();
}
void YarEventsX2StampRoped::OnClick() {
    Game::Sounds->Play("click_sound");
    std::vector<TooltipItem> items;
    for (std::string& icon : Game::YarEvents->X2.GetMultiplyItemsIcons()) items.push_back({std::move(icon), "×2"});
    const std::string text = "<size=125%>" + Game::Texts->Get("YarEventsX2Tooltip_Title") + "</size>\n" +
        Game::Texts->Get("YarEventsX2Tooltip_Text");
    Game::Tooltip->Show(text, std::move(items), sceneObject->Find("InfoImage"), {50, -80}, TooltipSide::Right);
}

}  // namespace Games
