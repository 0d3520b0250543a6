#include "popups/LevelTasksPopup.h"

namespace Games {

std::vector<std::string> LevelTasksPopup::GetIdsToLoad() {
    auto ids = LevelTasks.GetIdsToLoad();
    for (std::string& id : InformationPopup::GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}
void LevelTasksPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    LevelTasks.SetView(SceneObject()->GetBelow<LevelTasksViews>());
}
void LevelTasksPopup::Appear() {
    LevelTasks.Redraw();
    InformationPopup::Appear();
}
void LevelTasksPopup::Clear() {
    LevelTasks.Clear();
    InformationPopup::Clear();
}

}  // namespace Games
