#include "popups/LevelTasksConstructor.h"
#include "core/Game.h"
#include "match3/board/Field.h"
#include "match3/board/FieldConstructor.h"
#include "match3/rules/FieldTasks.h"
#include "wealth/LevelsManager.h"

namespace Games {

void LevelTasksConstructor::Load(int levelNumber, Engine::Call<void()> onComplete) {
    if (Goals.empty())
        if (const FieldJson* json = Game::Levels->GetLevelJson(levelNumber)) {
            Field unseen;  // many goals count what the board holds
            unseen.Constructor->ConstructLevel(*json);
            unseen.Tasks->Prepare();
            SetTasks(unseen.Tasks->List);
        }
    if (onComplete) onComplete();
}

void LevelTasksConstructor::SetTasks(const std::vector<Task*>& tasks) {
    Goals.clear();
    for (const Task* task : tasks)
        Goals.push_back({task->GetIcon(), task->Count, task->Completed, task->GetMarkAndCountVisible()});
}

std::vector<std::string> LevelTasksConstructor::GetIdsToLoad() const {
    std::vector<std::string> ids;
    for (const Goal& goal : Goals) ids.push_back(goal.icon);
    return ids;
}

void LevelTasksConstructor::Redraw() {
    if (!View) return;
    View->SetCountVisible(static_cast<int>(Goals.size()));
    for (std::size_t i = 0; i < Goals.size(); i++)
        if (LevelTaskView* view = View->FindTaskView(static_cast<int>(i))) {
            view->SetCount(Goals[i].count, false);
            view->SetTexture(Goals[i].icon);
            view->SetCompleted(Goals[i].completed);
            view->SetMarkAndCountVisible(Goals[i].showsMarkAndCount);
        }
}

}  // namespace Games
