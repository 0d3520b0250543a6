#include "popups/LevelTasksConstructor.h"
#include "core/Game.h"
#include "match3/board/Field.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldTasks.h"
#include "wealth/LevelsManager.h"
#include <memory>

namespace Games {

void LevelTasksConstructor::Load(int levelNumber, Engine::Call<void()> onComplete) {
    if (Tasks.empty()) {
        auto& cached = Game::Levels->FieldForTasks;
        if (cached) cached->Clear();
        else cached = std::make_unique<Field>();
        Field& field = *cached;
        if (const FieldJson* json = Game::Levels->GetLevelJson(levelNumber)) {
            field.Constructor->ConstructLevel(*json);
            field.Tasks->Prepare();
        }
        Tasks = field.Tasks->List;
    }
    if (onComplete) onComplete();
}

std::vector<std::string> LevelTasksConstructor::GetIdsToLoad() const {
    std::vector<std::string> ids;
    for (const Task* task : Tasks) ids.push_back(task->GetIcon());
    return ids;
}

void LevelTasksConstructor::Redraw() {
    if (!View) return;
    View->SetCountVisible(static_cast<int>(Tasks.size()));
    for (std::size_t i = 0; i < Tasks.size(); i++)
        if (LevelTaskView* view = View->FindTaskView(static_cast<int>(i))) {
            view->SetCount(Tasks[i]->Count, false);
            view->SetTexture(Tasks[i]->GetIcon());
            view->SetCompleted(Tasks[i]->Completed);
            view->SetMarkAndCountVisible(Tasks[i]->GetMarkAndCountVisible());
        }
}

}  // namespace Games
