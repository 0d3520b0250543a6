/*
 * Shows one booster as locked, free, selected or counted, and decides what a press on it does.
 * StartListeningBooster looks up the settings and subscribes; a change in the boosters then works
 * out again whether it is free and redraws. A press offers the booster if it is free or in stock,
 * else opens the popup that sells it, and on a locked button shows a tooltip.
 */
#include "locations/panels/BtnBooster.h"
#include "core/Game.h"
#include "engine/Fields.h"
#include "interface/tooltips/TooltipManager.h"
#include "popups/BuyItemPopup.h"
#include "wealth/BoostersManager.h"

namespace Games {

static Engine::Registered<BtnBooster> registered("BtnBooster");

void BtnBooster::Describe(Engine::Fields& f) {
    YarButton::Describe(f);
    f("BoosterId", BoosterId);
}
void BtnBooster::Init() {
    YarButton::Init();
    mark.emplace(&GetObject());
}
void BtnBooster::Clear() {
    YarButton::Clear();
    mark.reset();
}
void BtnBooster::Destroyed() {
    StopListeningBooster();
    YarButton::Destroyed();
}
void BtnBooster::SetMouseDown(bool to) {
    // A selected button keeps its look: neither the press nor the release reaches the base.
    if (!selected) YarButton::SetMouseDown(to);
}

void BtnBooster::StartListeningBooster(int levelNumber) {
    // Comes first because Redraw needs the mark and does nothing without it.
    SoftInit();
    this->levelNumber = levelNumber;
    settings = Game::Boosters->Settings.Find(BoosterId);
    free = settings && settings->IsFreeAtLevel(levelNumber);
    selected = false;
    Redraw();
    // Starting twice, say for another level, must not leave two subscriptions.
    StopListeningBooster();
    OnClickListeners.Add(this, &BtnBooster::OnBtnClick);
    OnClickDisabledListeners.Add(this, &BtnBooster::OnBtnClickDisabled);
    Game::Boosters->OnChangeListeners.Add(this, &BtnBooster::OnChange);
}
void BtnBooster::StopListeningBooster() {
    OnClickListeners.Remove(this, &BtnBooster::OnBtnClick);
    OnClickDisabledListeners.Remove(this, &BtnBooster::OnBtnClickDisabled);
    if (Game::Boosters) Game::Boosters->OnChangeListeners.Remove(this, &BtnBooster::OnChange);
}

void BtnBooster::SetSelected(bool to) {
    selected = to;
    Redraw();
}
void BtnBooster::OnChange() {
    free = settings && settings->IsFreeAtLevel(levelNumber);
    Redraw();
}

void BtnBooster::Redraw() {
    if (!mark) return;
    // Being free opens the button even if its access is closed. Otherwise missing settings lock
    // it, and settings without an access rule leave it open.
    const bool unlocked = free || (settings && (!settings->Access || settings->Access->IsEnabled()));
    SetDisabled(!unlocked);
    mark->SetLocked(!unlocked);
    if (free) mark->ShowFree();
    else mark->Show(selected, Game::Boosters->GetCount(BoosterId), unlocked);
}

void BtnBooster::OnBtnClick() {
    // A free booster is offered even with 0 in stock.
    if (free || Game::Boosters->GetCount(BoosterId) > 0) OnClickToTake();
    else BuyBoosterPopup::Open(BoosterId);
}
void BtnBooster::OnBtnClickDisabled() {
    if (settings) Game::Tooltip->Show(settings->GetLockedTooltipText(), &GetObject(), {0, 70}, false);
}

}  // namespace Games
