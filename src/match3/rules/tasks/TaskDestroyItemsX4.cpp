#include "match3/rules/tasks/TaskDestroyItemsX4.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/flowers/Flowers.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

Item* TaskDestroyItemsX4::FindHead(const Cell* cell) const {
    Item* item = cell->Items.Get(ItemType);
    return item && item->IsHead() ? item : nullptr;
}

int TaskDestroyItemsX4::CalcCountOnField() const {
    int count = 0;
    for (const Cell* cell : Field->Cells->List)
        if (const Item* head = FindHead(cell)) count += CountOf(head);
    return count;
}

// ---- Kinds that differ in a line or two

/// Every firefly in a basket counts.
class TaskDestroyFireflies : public TaskDestroyItemsX4 {
    int CountOf(const Item* head) const override { return head->Power; }
};

/// The last shell of a box only drops.
class TaskDestroyShells : public TaskDestroyItemsX4 {
    int CountOf(const Item* head) const override { return std::max(0, head->Power - 1); }
};

class TaskDestroyFlowers : public TaskDestroyItemsX4 {
    int CountOf(const Item* head) const override { return static_cast<const Flowers*>(head)->GetColorsCountLeft(); }
};

/// What the generators will still throw joins the goal for candies.
class TaskDestroyCandyGenerators : public TaskDestroyItemsX4 {
    void Prepare() override {
        TaskDestroyItemsX4::Prepare();
        Task* candies = Field->Tasks->Find(TaskType::DestroyCandies);
        if (!candies) return;
        for (const Item* generator : Field->Items->Find(ItemType::CandyGenerator)) {
            candies->Count += generator->Power;
            candies->CountTotal += generator->Power;
            candies->Asked += generator->Power;
        }
        candies->TryUpdateView(false);
    }
    TaskCheatPriority CheatGetPriority() const override { return TaskCheatPriority::CandyGenerator; }
};

class TaskDestroyCarpets : public TaskDestroyItemsX4 {
    TaskCheatPriority CheatGetPriority() const override { return TaskCheatPriority::ItemXN; }
};

static TaskKind<TaskDestroyItemsX4> destroyItemsX4(TaskType::DestroyItemsX4), destroyAltar(TaskType::DestroyAltar);
static TaskKind<TaskDestroyFireflies> destroyFireflies(TaskType::DestroyFireflies);
static TaskKind<TaskDestroyShells> destroyShells(TaskType::DestroyShells);
static TaskKind<TaskDestroyFlowers> destroyFlowers(TaskType::DestroyFlowers);
static TaskKind<TaskDestroyCandyGenerators> destroyCandyGenerators(TaskType::DestroyCandyGenerators);
static TaskKind<TaskDestroyCarpets> destroyCarpets(TaskType::DestroyCarpets);

}  // namespace Games
