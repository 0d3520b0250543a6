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
          useSpacing(o.useSpacing),
          spacingFor2(o.spacingFor2),
          spacingFor3(o.spacingFor3),
          spacingFor4(o.spacingFor4) {}

protected:
    void Created() override { Init(); }

private:
    void Init();

    bool useSpacing = true;
    int spacingFor2 = 0, spacingFor3 = 0, spacingFor4 = 0;
    Engine::Ref<Engine::GridGroup> grid;
    std::vector<Engine::Ref<LevelTaskView>> tasks;
    int numTasksVisible = 0;
};

}  // namespace Games
