#include "locations/panels/M3Panels.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "foundation/display/GameObjectUtils.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldColorizer.h"
#include "wealth/LevelsManager.h"
#include <algorithm>

namespace Games {

M3Panels::M3Panels()
    : GlintmereM3Panels(std::make_unique<M3TasksPanel>(), std::make_unique<M3BoostersPanel>(),
          std::make_unique<GlintmereM3OptionsPanel>("M3OptionsPanel")) {}

void M3BoostersPanel::Appear(float duration) {
    PopupBg(SceneObject()).ColorizeByLevelHard(Game::Levels->GetLevelHard(LevelNumber));
    GlintmereM3BoostersPanel::Appear(duration);
}

void M3TasksPanel::CreateSceneObject() {
    GlintmereM3TasksPanel::CreateSceneObject();
    Bg = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Bg");
    HelpTypeText = GameObjectUtils::Find<Engine::Text>(SceneObject(), "HelpType");
    ColorizingTypeText = GameObjectUtils::Find<Engine::Text>(SceneObject(), "ColorizingType");
    for (auto& text : {HelpTypeText, ColorizingTypeText}) text->GetObject().SetActive(Game::Player->Cheater());
}

void M3TasksPanel::Appear(float duration) {
    PopupBg(Bg->GetObject().GetParent()).ColorizeByLevelHard(Game::Levels->GetLevelHard(Field->LevelNumber()));
    UpdateColorizeText();
    UpdateHeight();
    GlintmereM3TasksPanel::Appear(duration);
}

float M3TasksPanel::GetHeight() const {
    const auto tasks = static_cast<float>(Tasks.size());
    return std::max(HeightMin, HeightSteps + HeightTaskSize * tasks + HeightTaskSpacing * (tasks - 1));
}
void M3TasksPanel::UpdateHeight() {
    Engine::RectTransform& rect = *Bg->GetObject().GetRect();
    rect.SetSize({rect.GetWidth(), GetHeight()});
}

void M3TasksPanel::SetMouseListening(bool on) {
    GlintmereM3TasksPanel::SetMouseListening(on);
    if (!Game::Player->Cheater() || !Field) return;
    auto& recoloured = Field->Colorizer->OnRecolorize;
    on ? recoloured.Add(this, &M3TasksPanel::UpdateColorizeText)
       : recoloured.Remove(this, &M3TasksPanel::UpdateColorizeText);
}
void M3TasksPanel::UpdateColorizeText() {
    HelpTypeText->SetText(Engine::EnumName(Field->Settings.Help));
    ColorizingTypeText->SetText(Engine::EnumName(Field->Colorizer->FirstType()));
}

}  // namespace Games
