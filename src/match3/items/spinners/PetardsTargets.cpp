#include "match3/items/spinners/PetardsTargets.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsSettings.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldTasks.h"
#include <algorithm>

namespace Games {

void PetardsTargets::Clear() {
    flying.Fill(0);
    stale = true;
}

void PetardsTargets::TryFill() {
    if (!std::exchange(stale, false)) return;
    Weigh();
    WeighFalling();
    for (const Task* task : field->Tasks->List)
        if (!task->Completed) task->FillTargetsMap(masses, 100);

    constexpr int side = Grid<int>::Side;
    for (int i = 0; i < side; i++) rows[i] = cols[i] = {0, i};
    for (int index = 0; index < FieldCells::Count; index++) {
        const int col = index % side, row = index / side;
        if (!flyingMax[index] && masses[index] > 0) flyingMax[index] = 1;
        cells[index] = {masses[index], index};
        rows[row].first += masses[index];
        cols[col].first += masses[index];
        int square = 0;
        for (int r = std::max(0, row - 2); r <= std::min(side - 1, row + 2); r++)
            for (int c = std::max(0, col - 2); c <= std::min(side - 1, col + 2); c++) square += masses(c, r);
        squares[index] = {square, index};
    }
    // Equals by place: left to the sort, their order would be another on other devices.
    auto heavier = [](const Ranked& a, const Ranked& b) {
        return a.first != b.first ? a.first > b.first : a.second < b.second;
    };
    std::ranges::sort(cells, heavier);
    std::ranges::sort(squares, heavier);
    std::ranges::sort(rows, heavier);
    std::ranges::sort(cols, heavier);
}

void PetardsTargets::Weigh() {
    for (const Cell* cell : field->Cells->List) {
        int &mass = masses[cell->Index], &most = flyingMax[cell->Index];
        mass = most = 0;
        if (!cell->Items.Has(ItemType::Bg)) {
            mass = -1;
            continue;
        }
        const bool moving = HasAny(cell->Locks, CellLocks::Moving);
        for (ItemType type : cell->Items.GetHitQueueTypesIndexes()) {
            const Item* item = cell->Items.Get(type);
            if (!item || !item->IsHead() || !ItemsSettings::Cans(type).HitByBonus()) continue;
            if (moving && (item == cell->Chip || ItemsSettings::OnChip().Has(type))) continue;
            const int power = std::max(1, item->Power);
            most += power;
            mass += item->Settings().TargetMass + power;
        }
    }
}

/// Chips count where they will land.
void PetardsTargets::WeighFalling() {
    for (const Chip* chip : field->Faller->Chips) {
        if (!chip || !chip->Moving || chip->Path->CellsNext.empty()) continue;
        int mass = std::max(1, chip->Power), most = 1;
        chip->Items.GetAll([&](const Item* rider) {
            if (!ItemsSettings::Cans(rider->Type).HitByBonus()) return;
            const int power = std::max(1, rider->Power);
            most += power;
            mass += rider->Settings().TargetMass + power;
        });
        const int end = chip->Path->CellsNext.back().Index;
        masses[end] = mass;
        flyingMax[end] = most;
    }
}

bool PetardsTargets::IsEnabled(const Cell* cell) {
    TryFill();
    return masses[cell->Index] > 0;
}

Cell* PetardsTargets::Find(ItemType bonusType, const Cell* except) {
    TryFill();
    const bool line = bonusType == ItemType::LightH || bonusType == ItemType::LightV;
    Engine::Log::Info(line ? "FindTargetSpinners" : "FindTargetBase");
    if (line) return FindInLine(bonusType == ItemType::LightH);
    return FindCell(bonusType == ItemType::Bomb ? squares : cells, except);
}

Cell* PetardsTargets::FindInLine(bool horizontal) {
    auto& order = field->Cells->ShuffledIndexes;
    ListUtils::Shuffle(order);
    int any = -1;
    for (auto [mass, line] : horizontal ? rows : cols) {
        int found = -1;
        for (int index : order) {
            if ((horizontal ? index / Grid<int>::Side : index % Grid<int>::Side) != line) continue;
            if (any < 0) any = index;
            if (!IsFree(index)) continue;
            if (!flying[index]) return field->Cells->List[index];
            if (found < 0) found = index;
        }
        if (found >= 0) return field->Cells->List[found];
    }
    return field->Cells->List[any];
}

Cell* PetardsTargets::FindCell(const std::array<Ranked, 144>& ranked, const Cell* except) const {
    int any = -1;
    for (int first = 0, end; first < int(ranked.size()); first = end) {
        for (end = first; end < int(ranked.size()) && ranked[end].first == ranked[first].first;) end++;
        const int count = end - first, start = Engine::Random::Range(0, count);
        int found = -1;
        for (int i = 0; i < count; i++) {
            const int index = ranked[first + (start + i) % count].second;
            if (any < 0) any = index;
            if (!IsFree(index) || field->Cells->List[index] == except) continue;
            if (!flying[index]) return field->Cells->List[index];
            if (found < 0) found = index;
        }
        if (found >= 0) return field->Cells->List[found];
    }
    return field->Cells->List[any];
}

}  // namespace Games
