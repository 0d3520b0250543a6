#include "popups/BtnPrestartBooster.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "interface/tooltips/TooltipManager.h"
#include "popups/BuyItemPopup.h"
#include "wealth/LevelsManager.h"
#include "wealth/PrestartBoostersManager.h"

namespace Games {

static Engine::Registered<BtnPrestartBooster> registered("BtnPrestartBooster");

void BtnPrestartBooster::Describe(Engine::Fields& f) {
    YarButton::Describe(f);
    f("PrestartBoosterId", PrestartBoosterId);
}

void BtnPrestartBooster::Init() {
    YarButton::Init();
    mark.emplace(&GetObject());
    Engine::SceneObject* image = GetObject().Need("Image");
    if (Engine::SceneObject* icon = image->Find("Icon")) this->icon = icon->Get<Engine::Image>();
    bgCommon = image->Find("Background/Common");
    bgSelected = image->Find("Background/Selected");
}
void BtnPrestartBooster::Clear() {
    YarButton::Clear();
    mark.reset();
}
void BtnPrestartBooster::Destroyed() {
    StopListeningBooster();
    YarButton::Destroyed();
}
void BtnPrestartBooster::SetMouseDown(bool to) {
    if (!free && !infin) YarButton::SetMouseDown(to);
}

void BtnPrestartBooster::StartListeningBooster(int levelNumber) {
    SoftInit();
    auto& manager = *Game::PrestartBoosters;
    settings = manager.Settings.Find(PrestartBoosterId);
    free = settings && settings->IsFreeAtLevel(levelNumber);
    infin = manager.IsInfin(PrestartBoosterId);
    selected = free || infin;
    Redraw();
    if (icon) icon->SetSprite(PrestartBoostersManager::GetIconBtn(PrestartBoosterId));
    StopListeningBooster();
    OnClickListeners.Add(this, &BtnPrestartBooster::OnClick);
    OnClickDisabledListeners.Add(this, &BtnPrestartBooster::OnClickLocked);
    manager.OnChangeListeners.Add(this, &BtnPrestartBooster::OnChange);
    if (infin) ListenServerTime(true);
}
void BtnPrestartBooster::StopListeningBooster() {
    ListenServerTime(false);
    OnClickListeners.Remove(this, &BtnPrestartBooster::OnClick);
    OnClickDisabledListeners.Remove(this, &BtnPrestartBooster::OnClickLocked);
    if (Game::PrestartBoosters) Game::PrestartBoosters->OnChangeListeners.Remove(this, &BtnPrestartBooster::OnChange);
}

void BtnPrestartBooster::ListenServerTime(bool on) {
    if (!Game::ServerTime) return;
    Game::ServerTime->OnChangeListeners.Remove(this, &BtnPrestartBooster::OnTick);
    if (on) Game::ServerTime->OnChangeListeners.Add(this, &BtnPrestartBooster::OnTick);
}
void BtnPrestartBooster::OnTick() {
    UpdateInfin();
    if (infin) mark->SetInfinTimer(Game::PrestartBoosters->CalcInfinLeftSecs(PrestartBoosterId));
    else Redraw();
}
void BtnPrestartBooster::UpdateInfin() {
    infin = Game::PrestartBoosters->IsInfin(PrestartBoosterId);
    if (infin) return;
    selected = free;
    ListenServerTime(false);
}
void BtnPrestartBooster::OnChange(Games::PrestartBoosterId id) {
    if (id != PrestartBoosterId) return;
    UpdateInfin();
    if (infin) ListenServerTime(true);  // the shop over the popup may have sold it
    Redraw();
}
void BtnPrestartBooster::RefreshInfin(int levelNumber) {
    free = settings && settings->IsFreeAtLevel(levelNumber);
    infin = Game::PrestartBoosters->IsInfin(PrestartBoosterId);
    selected |= free || infin;
    Redraw();
}

void BtnPrestartBooster::OnClick() {
    if (free || infin) return;
    if (selected || Game::PrestartBoosters->GetCount(PrestartBoosterId) > 0) return SetSelected(!selected);
    BuyPrestartBoosterPopup::Open(PrestartBoosterId, [button = Engine::Ref<BtnPrestartBooster>(this)](bool bought) {
        if (button) button->SetSelected(bought);
    });
}
void BtnPrestartBooster::OnClickLocked() {
    if (settings) Game::Tooltip->Show(settings->GetLockedTooltipText(), &GetObject(), {0, 80}, false);
}
void BtnPrestartBooster::SetSelected(bool to) {
    selected = to;
    Game::Statistics->FTUEEvent(
        Engine::Format("Level{0}_Pre{1}{2}", Game::Levels->NumCompleted() + 1, PrestartBoosterId, to ? "On" : "Off"));
    Redraw();
}

void BtnPrestartBooster::Redraw() {
    if (!mark) return;
    if (bgCommon) bgCommon->SetActive(!selected);
    if (bgSelected) bgSelected->SetActive(selected);
    const bool unlocked = free || infin || (settings && (!settings->Access || settings->Access->IsEnabled()));
    SetDisabled(!unlocked);
    mark->SetLocked(!unlocked);
    if (free) return mark->ShowFree();
    auto& manager = *Game::PrestartBoosters;
    if (infin) {
        mark->ShowInfin();
        return mark->SetInfinTimer(manager.CalcInfinLeftSecs(PrestartBoosterId));
    }
    mark->Show(selected, manager.GetCount(PrestartBoosterId), unlocked);
}

}  // namespace Games
