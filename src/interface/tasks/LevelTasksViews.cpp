/*
 * Shows as many goal views as asked for and fits their row into the grid's width. Init gathers the
 * views under "Grid" on first use, and SetCountVisible sets spacing, visibility and scale in that
 * order, as the scale depends on the spacing. GetHeight uses the count and spacing left by it.
 */
#include "interface/tasks/LevelTasksViews.h"
#include "engine/Fields.h"
#include "engine/Log.h"

namespace Games {

static Engine::Registered<LevelTasksViews> registered("LevelTasksViews");

void LevelTasksViews::Describe(Engine::Fields& f) {
    f("UseSpacing", useSpacing)("SpacingFor2", spacingFor2)("SpacingFor3", spacingFor3)("SpacingFor4", spacingFor4);
}

void LevelTasksViews::Init() {
    // Until a grid is found, each call searches and reports again.
    if (this->grid) return;
    Engine::SceneObject* grid = GetObject().Find("Grid");
    this->grid = grid ? grid->Get<Engine::GridGroup>() : nullptr;
    if (!this->grid) return Engine::Log::Error("{0} has no grid group on \"Grid\"", GetObject().GetName());
    grid->Each<LevelTaskView>([this](LevelTaskView& view) { tasks.emplace_back(&view); });
}

LevelTaskView* LevelTasksViews::FindTaskView(int index) {
    Init();
    return index >= 0 && index < int(tasks.size()) ? tasks[index].Get() : nullptr;
}

int LevelTasksViews::ChooseSpacing(int count) const {
    // Other counts, such as 1 or 5, get no spacing.
    return count == 2 ? spacingFor2 : count == 3 ? spacingFor3 : count == 4 ? spacingFor4 : 0;
}

void LevelTasksViews::SetCountVisible(int count) {
    Init();
    numTasksVisible = count;
    if (useSpacing && grid) {
        auto spacing = float(ChooseSpacing(count));
        grid->Spacing = {spacing, spacing};
        grid->SetDirty();
    }
    for (int i = 0; i < int(tasks.size()); i++)
        if (tasks[i]) tasks[i]->SetVisible(i < count);
    if (!grid || count < 1) return;
    // More goals than have room stand smaller.
    float needed = (grid->CellSize.x + grid->Spacing.x) * float(count) - grid->Spacing.x;
    // Four cells of 100 with spacing 20 need 460; a width of 230 gives scale .5, while wider room
    // never enlarges them.
    grid->GetTransform().SetLocalScale(std::min(1.f, grid->GetObject().GetRect()->GetWidth() / needed));
}

float LevelTasksViews::GetHeight() {
    Init();
    if (!grid) return 0;
    bool few = numTasksVisible < 2;
    float spacing = few ? float(spacingFor2) : grid->Spacing.y;
    // One goal or none takes the height of two: cells of 100 with spacing 20 give 10 + 2 * 120 =
    // 250.
    return spacing * .5f + float(few ? 2 : numTasksVisible) * (spacing + grid->CellSize.y);
}

}  // namespace Games
