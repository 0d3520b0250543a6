#pragma once
#include "engine/Layout.h"
#include "interface/tasks/LevelTaskView.h"
#include <vector>

namespace Games {

/// The goals of a level in a row: as many views of its child "Grid" as the level has goals.
class LevelTasksViews : public Engine::Component {
public:
    LevelTaskView* FindTaskView(int index);
    void SetCountVisible(int count);
    int ChooseSpacing(int count) const;
    /// What the shown goals need when they stand one below the other.
    float GetHeight();
    void Describe(Engine::Fields& f) override;

    LevelTasksViews() = default;
    LevelTasksViews(const LevelTasksViews& o)
        : Component(o),
          UseSpacing(o.UseSpacing),
          SpacingFor2(o.SpacingFor2),
          SpacingFor3(o.SpacingFor3),
          SpacingFor4(o.SpacingFor4) {}

protected:
    void Created() override { Init(); }

private:
    void Init();

    bool UseSpacing = true;
    int SpacingFor2 = 0, SpacingFor3 = 0, SpacingFor4 = 0;
    Engine::Ref<Engine::GridGroup> Grid;
    std::vector<Engine::Ref<LevelTaskView>> Tasks;
    int NumTasksVisible = 0;
};

}  // namespace Games
