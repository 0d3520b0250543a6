/*
 * Shows the lives or an endless heart with the time left, and opens the popup that sells more.
 * Appear draws everything and subscribes to the lives; the server's clock then drives the
 * countdown through OnTick until the lives are full or the panel is gone. A change in the lives
 * redraws the count with its effect and marks a gain on the heart. The lives are let go when the
 * disappearing begins but the clock only when it is complete, so the time stays right on the way
 * out.
 */
#include "locations/home/LivesPanel.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "popups/BuyLivesPopup.h"
#include "popups/RewardIcons.h"
#include "wealth/LivesManager.h"

namespace Games {

LivesPanel::LivesPanel(std::string_view prefabName) : Panel(prefabName) {
    SetHidingAlign(PanelHidingAlign::Top);
    SetTextsFile("lives_panel_texts");
}
LivesPanel::~LivesPanel() {
    // The panel may be destroyed before its disappearing is complete, so the clock's listener is
    // dropped here as well.
    StopTimer();
    RemoveShowed(this);
    if (Game::Lives) Game::Lives->OnChangeListeners.Remove(this, &LivesPanel::OnLivesChange);
}

void LivesPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    interactive = SceneObject()->Get<InteractiveObject>();
    timerView.Init(GameObjectUtils::Find<Engine::Text>(SceneObject(), "TmpTimer"));
    plus = SceneObject()->Find("Image/Plus");
    icon = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Icon");
    // The search starts at the icon, so the icon has to be found first.
    tmpCount = GameObjectUtils::Find<Engine::Text>(&icon->GetObject(), "TmpCount");
    counterEffect.Init(tmpCount.Get());
}

void LivesPanel::UpdateIconView(bool infinite) { icon->SetSprite(infinite ? "icon_heart_infin" : "icon_heart"); }

void LivesPanel::UpdateCountView(bool fast) {
    bool infinite = Game::Lives->IsInfin();
    tmpCount->GetObject().SetActive(!infinite);
    UpdateIconView(infinite);
    // The count is hidden now, so the counter effect keeps its old number until the endless supply
    // is over.
    if (infinite) return;
    if (fast) counterEffect.SetCount(Game::Lives->CountVisible());
    else counterEffect.Follow(Game::Lives->CountVisible());
}

/// Missing lives can also be bought while an endless supply hides the plus; else there is nothing to press.
void LivesPanel::OfferLives(bool on) {
    plus->SetActive(on);
    interactive->SetEnabled(Game::Lives->IsRecovering());
}

void LivesPanel::UpdateTimerView(bool full) {
    bool infinite = Game::Lives->IsInfin();
    // The count is visible exactly when the lives aren't endless. If the two disagree, the supply
    // has begun or ended since the last drawing, and the heart and the count are drawn again.
    if (infinite || Game::Lives->IsRecoveringVisible()) {
        // Endless lives end with the clock alone, also while some are missing.
        if (tmpCount->GetObject().IsActive() == infinite) UpdateCountView(true);
        OfferLives(!infinite);
        return SetTimer(infinite ? Game::Lives->CalcInfinLeft() : Game::Lives->GetRecoverSecsLeft());
    }
    timerView.SetText(Game::Texts->Get(TextFull));
    // A tick passes false, yet the first one to find the lives full gets through because the timer
    // is still on; it draws the full state and stops the timer. Appear and OnLivesChange pass true
    // and get through with no timer running.
    if (!full && !updatingTimer) return;
    OfferLives(false);
    UpdateCountView(true);
    StopTimer();
}

void LivesPanel::SetTimer(std::int64_t secondsLeft) {
    // The clock may pass the moment before the lives are updated, so -2 seconds are shown as 0.
    timerView.SetTime(std::max<std::int64_t>(0, secondsLeft));
    // This runs at every tick, but only the first call subscribes.
    if (std::exchange(updatingTimer, true)) return;
    Game::ServerTime->OnChangeListeners.Add(this, &LivesPanel::OnTick);
}
void LivesPanel::StopTimer() {
    if (std::exchange(updatingTimer, false) && Game::ServerTime)
        Game::ServerTime->OnChangeListeners.Remove(this, &LivesPanel::OnTick);
}

void LivesPanel::OnLivesChange() {
    // Has to be read before UpdateCountView changes it. With 3 shown and 4 now the effect plays;
    // from 4 to 3 it doesn't.
    const int shown = counterEffect.GetCount();
    UpdateCountView(false);
    UpdateTimerView(true);
    if (!Game::Lives->IsInfin() && Game::Lives->CountVisible() > shown)
        RewardIcon::PlayTargetEffect(&icon->GetObject());
}

void LivesPanel::Appear(float duration) {
    AddShowed(this);
    UpdateCountView(true);
    UpdateTimerView(true);
    // Appear may come twice without a Disappear between; removing first keeps it to one
    // subscription.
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
    if (on) interactive->OnClickListeners.Add(this, &LivesPanel::OnClick);
    else interactive->OnClickListeners.Remove(this, &LivesPanel::OnClick);
}
void LivesPanel::OnClick() {
    // Asked again at the press, since the lives may have filled up since the last drawing.
    if (Game::Lives->IsRecovering()) BuyLivesPopup::Open();
}

}  // namespace Games
