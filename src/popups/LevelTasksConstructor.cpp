#include "popups/LevelTasksConstructor.h"
#include "core/Game.h"
#include "match3/board/Field.h"
#include "match3/board/FieldConstructor.h"
#include "match3/rules/FieldTasks.h"
#include "wealth/LevelsManager.h"

namespace Games {

void LevelTasksConstructor::Load(int levelNumber, Engine::Call<void()> onComplete) {
    if (goals.empty())
        if (const FieldJson* json = Game::Levels->GetLevelJson(levelNumber)) {
            Field unseen;  // many goals count what the board holds
            unseen.Constructor->ConstructLevel(*json);
            unseen.Tasks->Prepare();
            SetTasks(unseen.Tasks->List);
        }
    if (onComplete) onComplete();
}

void LevelTasksConstructor::SetTasks(const std::vector<Task*>& tasks) {
    goals.clear();
    for (const Task* task : tasks)
        goals.push_back({task->GetIcon(), task->Count, task->Completed, task->GetMarkAndCountVisible()});
}

std::vector<std::string> LevelTasksConstructor::GetIdsToLoad() const {
    std::vector<std::string> ids;
    for (const Goal& goal : goals) ids.push_back(goal.icon);
    return ids;
}

void LevelTasksConstructor::Redraw() {
    if (!this->view) return;
    this->view->SetCountVisible(int(goals.size()));
    for (std::size_t i = 0; i < goals.size(); i++)
        if (LevelTaskView* view = this->view->FindTaskView(int(i))) {
            view->SetCount(goals[i].count, false);
            view->SetTexture(goals[i].icon);
            view->SetCompleted(goals[i].completed);
            view->SetMarkAndCountVisible(goals[i].showsMarkAndCount);
        }
}

}  // namespace Games
