#pragma once
#include "engine/Call.h"
#include "interface/tasks/LevelTasksViews.h"
#include <vector>

namespace Games {

class Task;

/// Reads a level's goals and shows them in a popup. The levels are built on one board that nobody sees, so the goals
/// hold only until the next are read.
class LevelTasksConstructor {
public:
    void Load(int levelNumber, Engine::Call<void()> onComplete);
    void Redraw();
    /// The goals' icons.
    std::vector<std::string> GetIdsToLoad() const;
    void SetView(LevelTasksViews* view) { View = view; }
    /// Those of a level that is being played.
    void SetTasks(const std::vector<Task*>& tasks) { Tasks = tasks; }
    void Clear() { Tasks.clear(); }

private:
    Engine::Ref<LevelTasksViews> View;
    std::vector<Task*> Tasks;
};

}  // namespace Games
