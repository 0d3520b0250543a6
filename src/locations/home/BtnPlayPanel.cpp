#include "locations/home/BtnPlayPanel.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "foundation/display/GameObjectUtils.h"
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

std::vector<std::string> BtnPlayPanel::GetIdsToLoad() {
    auto ids = Panel::GetIdsToLoad();
    ids.emplace_back(Games::YarEventsX2Panel::PrefabName);
    ids.emplace_back(TextsAsset);
    return ids;
}

void BtnPlayPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    BtnPlay = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnPlay");
    BtnPlay->SoftInit();
    BtnTexture = BtnPlay->Texture();
    GlowEffect = SceneObject()->Find("GlowEffect");
    YarEventsX2Panel.CreateSceneObject(&BtnPlay->GetImage()->GetObject());
    YarEventsX2Panel.SetGlowEffect(GlowEffect.Get());
}

void BtnPlayPanel::UpdateView() {
    levelNumber = Game::Levels->NumCompleted() + 1;
    LevelHard hard = Game::Levels->GetLevelHard(levelNumber);
    std::string texture = hard == LevelHard::Normal ? BtnTexture
        : hard == LevelHard::Orange                 ? "btn_orange_stroke"
                                                    : "btn_red_stroke";
    if (YarEventsX2Panel.Showed()) texture += "_gold";
    BtnPlay->SetTexture(texture);
    BtnPlay->SetTextMaterial(hard == LevelHard::Normal ? "Button"
            : hard == LevelHard::Orange                ? "ButtonOrange"
                                                       : "Title");
    BtnPlay->SetText(Game::Texts->Get(BtnTextId, "[number]", std::to_string(levelNumber)));
    BtnPlay->SetDisabled(levelNumber > Game::Levels->NumTotal());
}

void BtnPlayPanel::Appear(float duration) {
    Game::Levels->OnChangeListeners.Add(this, &BtnPlayPanel::UpdateView);
    YarEventsX2Panel.OnChangeListeners.Add(this, &BtnPlayPanel::UpdateView);
    YarEventsX2Panel.Appear();
    UpdateView();
    AddShowed(this);
    Panel::Appear(duration);
}
void BtnPlayPanel::Disappear(float duration) {
    Game::Levels->OnChangeListeners.Remove(this, &BtnPlayPanel::UpdateView);
    YarEventsX2Panel.OnChangeListeners.Remove(this, &BtnPlayPanel::UpdateView);
    YarEventsX2Panel.Disappear();
    RemoveShowed(this);
    Panel::Disappear(duration);
}
void BtnPlayPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (on) {
        BtnPlay->OnClickListeners.Add(this, &BtnPlayPanel::OnBtnClick);
        BtnPlay->OnClickDisabledListeners.Add(this, &BtnPlayPanel::OnAllPlayedClick);
    } else {
        BtnPlay->OnClickListeners.Remove(this, &BtnPlayPanel::OnBtnClick);
        BtnPlay->OnClickDisabledListeners.Remove(this, &BtnPlayPanel::OnAllPlayedClick);
    }
}
void BtnPlayPanel::OnAllPlayedClick() {
    Game::Tooltip->Show(Game::Texts->Get("BtnPlayPanel_AllPlayed"), &BtnPlay->GetObject(), {0, 180}, false);
}
void BtnPlayPanel::OnBtnClick() {
    if (levelNumber >= 2 && levelNumber <= 20)
        Game::Statistics->FTUEEvent("Level" + std::to_string(levelNumber) + "_StartButton");
    OnPlayListeners(levelNumber);
}

}  // namespace Games
