#include "match3/rules/tasks/TaskCreateLoaches.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskCreateLoaches> createLoaches(TaskType::CreateLoaches);

int TaskCreateLoaches::CalcCountOnField() const {
    const auto& cells = Field->Cells->List;
    return int(std::ranges::count_if(
        cells, [](const Cell* cell) { return cell->Items.Has(ItemType::Bg) && !cell->Items.Has(ItemType::Loach); }));
}

void TaskCreateLoaches::FillTargetsMap(Grid<int>& grid, int mass) const {
    for (Cell* cell : Field->Cells->List)
        if (Field->Loaches->FindLoachToVipGrowingToCell(cell)) grid[cell->Index] += mass;
}

/// What keeps a loach out of a cell, or else the bare ground.
void TaskCreateLoaches::GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {
    for (Cell* cell : Field->Cells->List) {
        if (!Field->Loaches->FindLoachToVipGrowingToCell(cell)) continue;
        const std::size_t before = targets.size();
        const auto col = std::uint8_t(cell->Col), row = std::uint8_t(cell->Row);
        for (Games::ItemType type : cell->Items.GetHitQueueTypesIndexes())
            if (ItemsSettings::Cans(type).HitSelf() && !ItemsSettings::Cans(type).Fall())
                targets.push_back({.ItemId = cell->Items.Get(type)->Id, .Mass = 1000, .Col = col, .Row = row});
        if (targets.size() == before)
            if (const Item* ground = cell->Items.Get(ItemType::Bg))
                targets.push_back({.ItemId = ground->Id, .SpinnersMax = 1, .Mass = 1000, .Col = col, .Row = row});
    }
}

std::string TaskCreateLoaches::GetIcon() const { return ItemsViewsSettings::Get(ItemType).TaskIcon; }

}  // namespace Games
