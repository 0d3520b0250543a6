/*
 * Keeps the shared part of level goals: pooled objects, counting down and the panel's number. A
 * task comes from Create, needs Field set before Prepare because counting reads the board, and
 * goes back to the pool through Kill. An item that flies to the panel lowers Count at once, while
 * its id stays in Items until it lands; the panel shows the sum of both.
 */
#include "match3/rules/Task.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "interface/tasks/LevelTaskView.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemSettings.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/FieldWinningLogic.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

// The tasks in all are owned here and never freed by Kill; parked holds bare pointers to the
// killed ones, one list per type.
struct TaskPool {
    std::vector<std::unique_ptr<Task>> all;
    std::array<std::vector<Task*>, TaskTypesCount> parked;
};
static Engine::Static<TaskPool> pool;

/// Ids of what flies to a panel; the one given back last goes out next. More are made when all are out.
struct CollectIds {
    std::vector<int> free;
    int made = 300;
    CollectIds() {
        for (int id = 1; id <= made; id++) free.push_back(id);
    }
    int Take() {
        // With the first 300 ids out, the next calls make 301, 302 and so on; these join the free
        // list when given back.
        if (free.empty()) return ++made;
        int id = free.back();
        free.pop_back();
        return id;
    }
};
static Engine::Static<CollectIds> ids;

Task* Task::Create(const TaskJson& json) {
    TaskType type = TaskFactory::GetTaskType(json);
    if (auto& parked = pool->parked[int(type)]; !parked.empty()) {
        Task* task = parked.back();
        parked.pop_back();
        task->Killed = false;
        return task;
    }
    Task* task = pool->all.emplace_back(TaskFactory::Create(type)).get();
    task->Type = type;
    return task;
}

void Task::Kill() {
    if (Killed) return Engine::Log::Error("Already killed!");
    Killed = true;
    Clear();
    EndUse();
    // Clear leaves Type alone, so the task lands in the list where Create looks for its type.
    pool->parked[int(Type)].push_back(this);
}

void Task::Clear() {
    Completed = false;
    Count = CountTotal = Asked = 0;
    Field = nullptr;
    View = nullptr;
    // Ids still in flight go home here, so the same task can be reused without waiting for
    // landings.
    ids->free.insert(ids->free.end(), Items.begin(), Items.end());
    Items.clear();
}

void Task::Read(const TaskJson& json) {
    CountTotal = json.Count;
    ItemType = json.ItemTypeParsed;
}

void Task::Prepare() {
    Completed = false;
    // With a level count of 0 and 12 found on the board, Count and Asked become 12 while
    // CountTotal stays 0.
    Count = CountTotal > 0 ? CountTotal : CalcCountOnField();
    Asked = Count;
    TryUpdateView(false);
}

void Task::FillTargetsMap(Grid<int>& grid, int mass) const {
    for (const Cell* cell : Field->Cells->List)
        if (EnabledToHit(cell)) grid[cell->Index] += mass;
}

void Task::AddTargets(std::span<Item* const> items, int mass, std::vector<SpinnerTarget>& targets) const {
    for (Item* item : items) {
        if (!EnabledToCollect(item)) continue;
        // An item may append no target or several, so the mass goes to the entries from this index
        // on and earlier ones keep theirs.
        std::size_t first = targets.size();
        item->GetSpinnerTarget(targets);
        for (; first < targets.size(); first++) targets[first].Mass = mass ? mass : item->Settings().TaskMass;
    }
}

int Task::CountCells() const {
    const auto& cells = Field->Cells->List;
    return int(std::ranges::count_if(cells, [this](const Cell* cell) { return EnabledToHit(cell); }));
}

void Task::IncCount() {
    Count++;
    CountTotal++;
    Asked++;
    TryUpdateView(false);
}

void Task::DecCount() {
    if (Count > 0) Count--;
    TryComplete();
    TryUpdateView(false);
}

int Task::DecCountWithEffect() {
    int id = ids->Take();
    // The id must be stored before DecCount: a last item then holds back the chime until it lands.
    // With Count 3 and nothing in flight, the panel still shows 2 + 1 = 3, then 2 after landing.
    Items.push_back(id);
    DecCount();
    return id;
}

void Task::StopCollectingEffect(int id) {
    // A flight that outlived the level gives back an id that has gone home already.
    if (!std::erase(Items, id)) return;
    ids->free.push_back(id);
    TryUpdateView(true);
    TryChime();
    Field->WinningLogic->TryRing();
}

void Task::TryComplete() {
    // Further calls after completion stop here, so TryWin isn't asked again for the same goal.
    if (Completed || Count > 0) return;
    Completed = true;
    Field->TryWin();
    TryChime();
}

void Task::TryChime() const {
    if (Completed && Items.empty() && !Field->WinningLogic->Active()) Game::Sounds->Play("pick_loot_sound");
}

void Task::SetView(LevelTaskView* view) {
    View = view;
    if (!view) return;
    view->SetTexture(GetIcon());
    UpdateView(false);
}

void Task::UpdateView(bool withEffect) {
    int shown = Count + int(Items.size());
    View->SetMarkAndCountVisible(GetMarkAndCountVisible());
    View->SetCount(shown, withEffect);
    View->SetCompleted(Completed && shown <= 0);
}

void Task::TryUpdateView(bool withEffect) {
    if (View) UpdateView(withEffect);
}

Engine::Vec3 Task::GetGlobalPos() const { return View ? View->GetTransform().GetPosition() : Engine::Vec3(); }

}  // namespace Games
