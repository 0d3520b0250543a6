#include "locations/home/BtnPlayPanel.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/effects/PulseEffect.h"
#include "interface/tooltips/TooltipManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

BtnPlayPanel::BtnPlayPanel(std::string_view prefabName) : Panel(prefabName) {
    SetHidingAlign(PanelHidingAlign::Bottom);
}
BtnPlayPanel::~BtnPlayPanel() {
    RemoveShowed(this);
    if (Game::Levels) Game::Levels->OnChangeListeners.Remove(this, &BtnPlayPanel::UpdateView);
}

void BtnPlayPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    btnPlay = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnPlay");
    btnPlay->SoftInit();
    btnTexture = btnPlay->Texture();
    glowEffect = SceneObject()->Find("GlowEffect");
    yarEventsX2Panel.CreateSceneObject(&btnPlay->GetImage()->GetObject());
    yarEventsX2Panel.SetGlowEffect(glowEffect.Get());
}

void BtnPlayPanel::UpdateView() {
    levelNumber = Game::Levels->NumCompleted() + 1;
    LevelHard hard = Game::Levels->GetLevelHard(levelNumber);
    std::string texture = hard == LevelHard::Normal ? btnTexture
        : hard == LevelHard::Orange                 ? "btn_orange_stroke"
                                                    : "btn_red_stroke";
    if (yarEventsX2Panel.Showed()) texture += "_gold";
    btnPlay->SetTexture(texture);
    btnPlay->SetTextMaterial(hard == LevelHard::Normal ? "Button"
            : hard == LevelHard::Orange                ? "ButtonOrange"
                                                       : "Title");
    btnPlay->SetText(Game::Texts->Get(BtnTextId, "[number]", std::to_string(levelNumber)));
    const bool leadsOn = levelNumber <= Game::Levels->NumTotal();
    btnPlay->SetDisabled(!leadsOn);
    btnPlay->GetObject().Need<PulseEffect>()->SetEnabled(leadsOn);
}

void BtnPlayPanel::Appear(float duration) {
    Game::Levels->OnChangeListeners.Add(this, &BtnPlayPanel::UpdateView);
    yarEventsX2Panel.OnChangeListeners.Add(this, &BtnPlayPanel::UpdateView);
    yarEventsX2Panel.Appear();
    UpdateView();
    AddShowed(this);
    Panel::Appear(duration);
}
void BtnPlayPanel::Disappear(float duration) {
    Game::Levels->OnChangeListeners.Remove(this, &BtnPlayPanel::UpdateView);
    yarEventsX2Panel.OnChangeListeners.Remove(this, &BtnPlayPanel::UpdateView);
    yarEventsX2Panel.Disappear();
    RemoveShowed(this);
    Panel::Disappear(duration);
}
void BtnPlayPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (on) {
        btnPlay->OnClickListeners.Add(this, &BtnPlayPanel::OnBtnClick);
        btnPlay->OnClickDisabledListeners.Add(this, &BtnPlayPanel::OnAllPlayedClick);
    } else {
        btnPlay->OnClickListeners.Remove(this, &BtnPlayPanel::OnBtnClick);
        btnPlay->OnClickDisabledListeners.Remove(this, &BtnPlayPanel::OnAllPlayedClick);
    }
}
void BtnPlayPanel::OnAllPlayedClick() {
    Game::Tooltip->Show(Game::Texts->Get("BtnPlayPanel_AllPlayed"), &btnPlay->GetObject(), {0, 100}, false);
}
void BtnPlayPanel::OnBtnClick() {
    if (levelNumber >= 2 && levelNumber <= 20)
        Game::Statistics->FTUEEvent("Level" + std::to_string(levelNumber) + "_StartButton");
    OnPlayListeners(levelNumber);
}

}  // namespace Games
