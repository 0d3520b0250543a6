#include "interface/tasks/LevelTasksViews.h"
#include "engine/Fields.h"
#include "engine/Log.h"

namespace Games {

static Engine::Registered<LevelTasksViews> registered("LevelTasksViews");

void LevelTasksViews::Describe(Engine::Fields& f) {
    f("UseSpacing", UseSpacing)("SpacingFor2", SpacingFor2)("SpacingFor3", SpacingFor3)("SpacingFor4", SpacingFor4);
}

void LevelTasksViews::Init() {
    if (Grid) return;
    Engine::SceneObject* grid = GetObject().Find("Grid");
    Grid = grid ? grid->Get<Engine::GridGroup>() : nullptr;
    if (!Grid) return Engine::Log::Error("{0} has no grid group on \"Grid\"", GetObject().GetName());
    grid->Each<LevelTaskView>([this](LevelTaskView& view) { Tasks.emplace_back(&view); });
}

LevelTaskView* LevelTasksViews::FindTaskView(int index) {
    Init();
    return index >= 0 && index < static_cast<int>(Tasks.size()) ? Tasks[index].Get() : nullptr;
}

int LevelTasksViews::ChooseSpacing(int count) const {
    return count == 2 ? SpacingFor2 : count == 3 ? SpacingFor3 : count == 4 ? SpacingFor4 : 0;
}

void LevelTasksViews::SetCountVisible(int count) {
    Init();
    NumTasksVisible = count;
    if (UseSpacing && Grid) {
        auto spacing = static_cast<float>(ChooseSpacing(count));
        Grid->spacing = {spacing, spacing};
        Grid->SetDirty();
    }
    for (int i = 0; i < static_cast<int>(Tasks.size()); i++)
        if (Tasks[i]) Tasks[i]->SetVisible(i < count);
    if (!Grid || count < 1) return;
    // More goals than have room stand smaller.
    float needed = (Grid->cellSize.x + Grid->spacing.x) * static_cast<float>(count) - Grid->spacing.x;
    Grid->GetTransform().SetLocalScale(std::min(1.f, Grid->GetObject().GetRect()->GetWidth() / needed));
}

float LevelTasksViews::GetHeight() {
    Init();
    if (!Grid) return 0;
    bool few = NumTasksVisible < 2;
    float spacing = few ? static_cast<float>(SpacingFor2) : Grid->spacing.y;
    return spacing * .5f + static_cast<float>(few ? 2 : NumTasksVisible) * (spacing + Grid->cellSize.y);
}

}  // namespace Games
