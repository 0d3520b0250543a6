#include "match3/items/spinners/SpinnersTargets.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldTasks.h"
#include <algorithm>

namespace Games {

SpinnersTargets::Known& SpinnersTargets::Of(unsigned itemId) {
    if (itemId >= known.size()) known.resize(std::max<std::size_t>(itemId + 1, known.size() * 2));
    return known[itemId];
}

const SpinnerTarget* SpinnersTargets::Find(unsigned itemId) const {
    return itemId < known.size() && known[itemId].place ? &targets[known[itemId].place - 1] : nullptr;
}

bool SpinnersTargets::IsTask(unsigned itemId) const {
    const SpinnerTarget* target = Find(itemId);
    return target && target->Mass >= TaskMass;
}

void SpinnersTargets::Clear() {
    targets.clear();
    known.clear();
    for (Ranking& ranking : rankings) ranking.stale = true;
}

// ---- What there is

void SpinnersTargets::Refill() {
    for (const SpinnerTarget& target : targets) {
        Of(target.ItemId).place = 0;
        Of(target.GetHeadId()).limit = 0;
    }
    targets.clear();
    AddFromTasks();
    AddFromItems();
    FillMasses();
    for (Ranking& ranking : rankings) ranking.stale = true;
}

void SpinnersTargets::AddFromTasks() {
    for (const Task* task : field->Tasks->List) {
        offered.clear();
        task->GetSpinnerTargets(offered);
        for (const SpinnerTarget& target : offered) {
            const Cell* cell = field->Cells->Find(target.Col, target.Row);
            if (!cell || cell->Cans().HitBySpinner()) Merge(target, false);
        }
    }
}

void SpinnersTargets::AddFromItems() {
    for (Item* item : field->Items->GetAll()) {
        const Cell* cell = item->Cell;
        if (!cell || item->Type != cell->HittingItemType || !cell->Cans().HitSelf()) continue;
        if (cell->Chip == item && cell->Chip->Moving) continue;
        offered.clear();
        item->GetSpinnerTarget(offered);
        for (const SpinnerTarget& target : offered) Merge(target, true);
    }
}

void SpinnersTargets::Merge(const SpinnerTarget& target, bool keepLimit) {
    if (target.IsEmpty()) return;
    Known& item = Of(target.ItemId);
    if (!item.place) {
        targets.push_back(target);
        item.place = int(targets.size());
        return;
    }
    SpinnerTarget& there = targets[item.place - 1];
    const SpinnerTarget old = std::exchange(there, target);
    there.Mass = std::max(old.Mass, target.Mass);
    if (keepLimit) there.SpinnersMax = std::max(old.SpinnersMax, target.SpinnersMax);
}

void SpinnersTargets::FillMasses() {
    masses.Fill(0);
    for (const SpinnerTarget& target : targets) {
        if (!target.SpinnersMax) continue;
        masses(target.Col, target.Row) += target.Mass;
        int& limit = Of(target.GetHeadId()).limit;
        limit = std::max<int>(limit, target.HeadId ? target.SpinnersMaxHead : target.SpinnersMax);
    }
}

// ---- The best of it

/// What the carried bonus would hit there.
int SpinnersTargets::CalcMass(const SpinnerTarget& target, ItemType bonus) const {
    constexpr int last = FieldCells::Cols - 1, radius = 2;
    int left = 0, right = last, top = 0, bottom = last;
    switch (bonus) {
        case ItemType::LightH:
            top = bottom = target.Row;
            break;
        case ItemType::LightV:
            left = right = target.Col;
            break;
        case ItemType::Bomb:
            left = std::max(0, target.Col - radius), right = std::min(last, target.Col + radius);
            top = std::max(0, target.Row - radius), bottom = std::min(last, target.Row + radius);
            break;
        default:
            return target.Mass;
    }
    int sum = 0;
    for (int row = top; row <= bottom; row++)
        for (int col = left; col <= right; col++) sum += masses(col, row);
    return sum;
}

const std::vector<SpinnerTarget>& SpinnersTargets::Rank(ItemType bonus) {
    Ranking* ranking = &rankings[0];
    for (Ranking& other : rankings)
        if (other.bonus == bonus) ranking = &other;
    if (!std::exchange(ranking->stale, false)) return ranking->targets;
    ranking->targets.clear();
    for (SpinnerTarget target : targets) {
        if (!target.SpinnersMax) continue;
        target.Mass = CalcMass(target, ranking->bonus);
        ranking->targets.push_back(target);
    }
    // Equals in a fixed order: left to the sort, it would be another on other devices.
    std::ranges::sort(ranking->targets, [](const auto& a, const auto& b) {
        return std::tuple(b.Mass, a.ItemId, a.Row, a.Col) < std::tuple(a.Mass, b.ItemId, b.Row, b.Col);
    });
    return ranking->targets;
}

bool SpinnersTargets::StillStands(const SpinnerTarget& current) const {
    if (current.Mass <= 0 || !Contains(current.ItemId)) return false;
    const Item* item = field->Items->Find(current.ItemId);
    return item && item->Cell && item->Cell->Col == current.Col && item->Cell->Row == current.Row;
}

SpinnerTarget SpinnersTargets::FindBest(ItemType bonusType, const SpinnerTarget& current) {
    const std::vector<SpinnerTarget>& ranked = Rank(bonusType);
    const bool stands = StillStands(current);
    for (std::size_t first = 0, end; first < ranked.size(); first = end) {
        const int mass = ranked[first].Mass;
        for (end = first; end < ranked.size() && ranked[end].Mass == mass;) end++;
        // It isn't left for another that is no better.
        if (stands && mass == current.Mass) return current;
        if (const SpinnerTarget* best = FindInRun(&ranked[first], int(end - first))) return *best;
    }
    return {};
}

/// Among equals those win that nobody aims at, then parts that nobody aims at.
const SpinnerTarget* SpinnersTargets::FindInRun(const SpinnerTarget* first, int count) {
    const SpinnerTarget *freePart = nullptr, *shared = nullptr;
    const int start = Engine::Random::Range(0, count);
    for (int i = 0; i < count; i++) {
        const SpinnerTarget& target = first[(start + i) % count];
        const Known& head = Of(target.GetHeadId());
        if (head.aimedHead >= head.limit) continue;
        if (!head.aimedHead) return &target;
        const SpinnerTarget*& choice = !Of(target.ItemId).aimed && !freePart ? freePart : shared;
        if (!choice) choice = &target;
    }
    return freePart ? freePart : shared;
}

void SpinnersTargets::IncFlying(const SpinnerTarget& target) {
    Of(target.ItemId).aimed++;
    Of(target.GetHeadId()).aimedHead++;
}

void SpinnersTargets::DecFlying(const SpinnerTarget& target) {
    for (int* count : {&Of(target.ItemId).aimed, &Of(target.GetHeadId()).aimedHead}) {
        if (*count > 0) --*count;
        else Engine::Log::Error("Cant dec target!");
    }
}

}  // namespace Games
