#include "locations/home/LivesPanel.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "popups/BuyLivesPopup.h"
#include "wealth/LivesManager.h"

namespace Games {

LivesPanel::LivesPanel(std::string_view prefabName) : Panel(prefabName) {
    SetHidingAlign(PanelHidingAlign::Top);
    SetTextsFile("lives_panel_texts");
}
LivesPanel::~LivesPanel() {
    StopTimer();
    RemoveShowed(this);
    if (Game::Lives) Game::Lives->OnChangeListeners.Remove(this, &LivesPanel::OnLivesChange);
}

void LivesPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    Interactive = SceneObject()->Get<InteractiveObject>();
    TimerView.Init(GameObjectUtils::Find<Engine::Text>(SceneObject(), "TmpTimer"));
    Plus = SceneObject()->Find("Plus");
    Icon = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Icon");
    TmpCount = GameObjectUtils::Find<Engine::Text>(&Icon->GetObject(), "TmpCount");
    CounterEffect.Init(TmpCount.Get());
}

void LivesPanel::UpdateIconView(bool infinite) { Icon->SetSprite(infinite ? "icon_heart_infin" : "icon_heart"); }

void LivesPanel::UpdateCountView(bool fast) {
    bool infinite = Game::Lives->IsInfin();
    TmpCount->GetObject().SetActive(!infinite);
    UpdateIconView(infinite);
    if (infinite) return;
    if (fast) CounterEffect.SetCount(Game::Lives->CountVisible());
    else CounterEffect.ChangeCount(Game::Lives->CountVisible());
}

void LivesPanel::UpdateTimerView(bool full) {
    bool infinite = Game::Lives->IsInfin();
    if (infinite || Game::Lives->IsRecoveringVisible()) {
        if (full || !UpdatingTimer) {
            Plus->SetActive(!infinite);
            UpdateIconView(infinite);
        }
        return SetTimer(infinite ? Game::Lives->CalcInfinLeft() : Game::Lives->GetRecoverSecsLeft());
    }
    TimerView.SetText(Game::Texts->Get(TextFull));
    if (!full && !UpdatingTimer) return;
    Plus->SetActive(false);
    UpdateCountView(true);
    StopTimer();
}

void LivesPanel::SetTimer(std::int64_t secondsLeft) {
    TimerView.SetTime(std::max<std::int64_t>(0, secondsLeft));
    if (std::exchange(UpdatingTimer, true)) return;
    Game::ServerTime->OnChangeListeners.Add(this, &LivesPanel::OnTick);
}
void LivesPanel::StopTimer() {
    if (std::exchange(UpdatingTimer, false) && Game::ServerTime)
        Game::ServerTime->OnChangeListeners.Remove(this, &LivesPanel::OnTick);
}

void LivesPanel::OnLivesChange() {
    UpdateCountView(false);
    UpdateTimerView(true);
}

void LivesPanel::Appear(float duration) {
    AddShowed(this);
    UpdateCountView(true);
    UpdateTimerView(true);
    Game::Lives->OnChangeListeners.Remove(this, &LivesPanel::OnLivesChange);
    Game::Lives->OnChangeListeners.Add(this, &LivesPanel::OnLivesChange);
    Panel::Appear(duration);
}
void LivesPanel::Disappear(float duration) {
    RemoveShowed(this);
    Game::Lives->OnChangeListeners.Remove(this, &LivesPanel::OnLivesChange);
    Panel::Disappear(duration);
}
void LivesPanel::OnDisappearComplete() {
    StopTimer();
    Panel::OnDisappearComplete();
}

void LivesPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (on) Interactive->OnClickListeners.Add(this, &LivesPanel::OnClick);
    else Interactive->OnClickListeners.Remove(this, &LivesPanel::OnClick);
}
void LivesPanel::OnClick() {
    if (!Game::Lives->IsInfin() && Game::Lives->IsRecovering()) BuyLivesPopup::Open();
}

}  // namespace Games
