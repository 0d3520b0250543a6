#pragma once
#include "engine/Call.h"
#include "interface/tasks/LevelTasksViews.h"
#include <vector>

namespace Games {

class Task;

/// Reads a level's goals and shows them in a popup.
class LevelTasksConstructor {
public:
    void Load(int levelNumber, Engine::Call<void()> onComplete);
    void Redraw();
    /// The goals' icons.
    std::vector<std::string> GetIdsToLoad() const;
    void SetView(LevelTasksViews* view) { this->view = view; }
    /// As they stand now, of a level that is being played.
    void SetTasks(const std::vector<Task*>& tasks);
    void Clear() { goals.clear(); }

private:
    struct Goal {
        std::string icon;
        int count;
        bool completed, showsMarkAndCount;
    };
    Engine::Ref<LevelTasksViews> view;
    std::vector<Goal> goals;
};

}  // namespace Games
