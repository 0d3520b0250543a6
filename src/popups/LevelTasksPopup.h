#pragma once
#include "interface/popups/InformationPopups.h"
#include "popups/LevelTasksConstructor.h"

namespace Games {

/// Base of the popups that come up during a level: they show its goals and what is left of them.
class LevelTasksPopup : public InformationPopup {
public:
    void SetTasks(const std::vector<Task*>& tasks) { levelTasks.SetTasks(tasks); }

    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void Appear() override;
    void Clear() override;

protected:
    LevelTasksConstructor levelTasks;
};

}  // namespace Games
