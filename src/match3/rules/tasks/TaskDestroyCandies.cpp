#include "match3/rules/tasks/TaskDestroyCandies.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/items/teleports/Teleport.h"
#include "match3/rules/TaskFactory.h"
#include <bitset>

namespace Games {

static TaskKind<TaskDestroyCandies> destroyCandies(TaskType::DestroyCandies);

using Targets = std::vector<SpinnerTarget>;

/// The other end of the entrance in that cell; none without one, or when it leads nowhere.
static const Cell* FindExit(const Cell* cell) {
    const Teleport* entrance = cell->Items.TeleportIn();
    return entrance && entrance->Link ? entrance->Link->Cell : nullptr;
}

static void AddFromCell(const Cell* cell, Targets& targets) {
    for (ItemType type : cell->Items.GetHitQueueTypesIndexes()) {
        const Cans& cans = ItemsSettings::Cans(type);
        if (!cans.HitSelf()) continue;
        std::size_t first = targets.size();
        cell->Items.Get(type)->GetSpinnerTarget(targets);
        for (; first < targets.size(); first++) targets[first].Mass = cans.Fall() ? 1000 : 2000;
    }
}

/// Teleports may lead in a ring: each cell is passed once.
static void AddUnderCell(const Cell* cell, Targets& targets) {
    std::bitset<FieldCells::Count> passed;
    while (!passed[std::size_t(cell->Index)]) {
        passed.set(std::size_t(cell->Index));
        if (cell->Items.TeleportIn()) {
            cell = FindExit(cell);
            if (!cell) return;
        } else {
            cell = cell->Neighbors[int(Direction::Bottom)];
            if (!cell || !cell->Items.Bg()) return;
        }
        if (!passed[std::size_t(cell->Index)]) AddFromCell(cell, targets);
    }
}

void TaskDestroyCandies::GetSpinnerTargets(Targets& targets) const {
    for (const Chip* candy : Field->Items->Find<const Chip>(ItemType::Candy)) {
        if (candy->Moving) {
            const auto& next = candy->Path->CellsNext;
            for (const CellNext& step : next) AddFromCell(Field->Cells->List[step.Index], targets);
            if (!next.empty()) AddUnderCell(Field->Cells->List[next.back().Index], targets);
        } else if (const Cell* cell = candy->Cell) {
            if (cell->HittingItemType == ItemType::Candy) AddUnderCell(cell, targets);
            else if (const Item* cover = cell->Items.Get(cell->HittingItemType))
                targets.push_back({.ItemId = cover->Id,
                    .Mass = 2000,
                    .Col = std::uint8_t(cell->Col),
                    .Row = std::uint8_t(cell->Row)});
        }
    }
}

/// Raises a cell that is worth something already.
static bool TryAddMass(Grid<int>& grid, int col, int row, int mass) {
    if (unsigned(col) >= unsigned(FieldCells::Cols) || unsigned(row) >= unsigned(FieldCells::Rows) || mass <= 0 ||
        grid(col, row) <= 0)
        return false;
    grid(col, row) += mass;
    return true;
}

/// All the way down, a little less from cell to cell.
static void AddMassDown(const FieldCells& cells, Grid<int>& grid, int col, int row, int mass, int step) {
    for (; TryAddMass(grid, col, row, mass); mass += step) {
        const Cell* cell = cells.Find(col, row);
        if (!cell->Items.TeleportIn()) {
            row++;
        } else {
            const Cell* exit = FindExit(cell);
            if (!exit) return;
            col = exit->Col, row = exit->Row;
        }
    }
}

void TaskDestroyCandies::FillTargetsMap(Grid<int>& grid, int mass) const {
    for (const Item* candy : Field->Items->Find(ItemType::Candy)) {
        const Cell* cell = candy->Cell ? candy->Cell : candy->CellHitting;
        if (!cell) continue;
        const Cell* exit = FindExit(cell);
        const int col = exit ? exit->Col : cell->Col, under = exit ? exit->Row : cell->Row + 1;
        AddMassDown(*Field->Cells, grid, col, under, mass, -2);
        const int side = int(float(mass) * .2f);
        AddMassDown(*Field->Cells, grid, col - 1, under, side, -3);
        AddMassDown(*Field->Cells, grid, col + 1, under, side, -3);
        if (cell->HittingItemType != ItemType::Candy) TryAddMass(grid, cell->Col, cell->Row, 2 * mass);
    }
}

}  // namespace Games
