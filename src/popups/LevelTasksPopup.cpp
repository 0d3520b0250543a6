#include "popups/LevelTasksPopup.h"
#include "core/Game.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/popups/PopupBg.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

std::vector<std::string> LevelTasksPopup::GetIdsToLoad() {
    auto ids = levelTasks.GetIdsToLoad();
    for (std::string& id : InformationPopup::GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}
void LevelTasksPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    levelTasks.SetView(SceneObject()->GetBelow<LevelTasksViews>());
    if (popupBg) popupBg->AddDescTitle(GameObjectUtils::Find<Engine::Text>(SceneObject(), "TasksTextField"));
}
void LevelTasksPopup::Appear() {
    levelTasks.Redraw();
    if (popupBg) popupBg->ColorizeByLevelHard(Game::Levels->GetLevelHard(Game::Locations->M3().Data.LevelNumber));
    InformationPopup::Appear();
}
void LevelTasksPopup::Clear() {
    levelTasks.Clear();
    InformationPopup::Clear();
}

}  // namespace Games
