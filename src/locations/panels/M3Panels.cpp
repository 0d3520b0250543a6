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
    PopupBg(SceneObject()).ColorizeByLevelHard(Game::Levels->GetLevelHard(levelNumber));
    GlintmereM3BoostersPanel::Appear(duration);
}

void M3TasksPanel::CreateSceneObject() {
    GlintmereM3TasksPanel::CreateSceneObject();
    bg = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Bg");
    helpTypeText = GameObjectUtils::Find<Engine::Text>(SceneObject(), "HelpType");
    colorizingTypeText = GameObjectUtils::Find<Engine::Text>(SceneObject(), "ColorizingType");
    for (auto& text : {helpTypeText, colorizingTypeText}) text->GetObject().SetActive(Game::Player->Cheater());
}

void M3TasksPanel::Appear(float duration) {
    PopupBg(bg->GetObject().GetParent()).ColorizeByLevelHard(Game::Levels->GetLevelHard(field->LevelNumber()));
    UpdateColorizeText();
    UpdateHeight();
    GlintmereM3TasksPanel::Appear(duration);
}

float M3TasksPanel::GetHeight() const {
    const auto tasks = float(this->tasks.size());
    return std::max(HeightMin, HeightSteps + HeightTaskSize * tasks + HeightTaskSpacing * (tasks - 1));
}
void M3TasksPanel::UpdateHeight() {
    Engine::RectTransform& rect = *bg->GetObject().GetRect();
    rect.SetSize({rect.GetWidth(), GetHeight()});
}

void M3TasksPanel::SetMouseListening(bool on) {
    GlintmereM3TasksPanel::SetMouseListening(on);
    if (!Game::Player->Cheater() || !field) return;
    auto& recoloured = field->Colorizer->OnRecolorize;
    on ? recoloured.Add(this, &M3TasksPanel::UpdateColorizeText)
       : recoloured.Remove(this, &M3TasksPanel::UpdateColorizeText);
}
void M3TasksPanel::UpdateColorizeText() {
    helpTypeText->SetText(Engine::EnumName(field->Settings.Help));
    colorizingTypeText->SetText(Engine::EnumName(field->Colorizer->FirstType()));
}

}  // namespace Games
