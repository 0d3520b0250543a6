/*
 * Decides which of the coloured things in a 2 × 2 item a hit takes. HitHead turns the struck part
 * into an index, looks for another place where that one does not suit, then saves the hitting and
 * locks the cells before HitReally, which a derived class supplies. A hitting with a colour takes
 * only its own colour; one without can take any. GetSpinnerTarget offers the filled places to
 * spinners one by one.
 */
#include "match3/items/parts/ItemX4Colored.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/board/ItemSettings.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/FieldHittings.h"
#include <limits>

namespace Games {

constexpr int None = -1;

void ItemX4Colored::Clear() {
    Colors = {};
    ItemX4::Clear();
}

bool ItemX4Colored::CreateJson(ItemJson& json) const {
    if (!ItemX4::CreateJson(json)) return false;
    json.Ints1.assign(Colors.begin(), Colors.end());
    return true;
}

bool ItemX4Colored::ColorsAreEmpty() const {
    for (int i = 0; i < ColorsCount; i++)
        if (Has(i)) return false;
    return true;
}

void ItemX4Colored::HitHead(const Hitting& hitting, MultiCellItem* part) {
    if (IsSavedHitting(hitting) || ColorsAreEmpty()) return;
    // Places run row by row: with a Size.x of 2, the part at x = 1, y = 1 gives 1 * 2 + 1 = 3, the
    // last one.
    const int struck = part->RelativePosition.y * Size.x + part->RelativePosition.x;
    int taken = struck;
    if (hitting.Color > 0) taken = FindNearestColor(hitting, struck);
    else if (!Has(struck)) taken = FindOther(hitting, part->CellHitting);
    // Nothing is saved or locked yet, so a hitting that found nothing here is not marked as used.
    if (taken == None) return;
    SaveHitting(hitting);
    CellsLockHittingById(hitting.Id);
    HitReally(taken);
}

int ItemX4Colored::FindNearestColor(const Hitting& hitting, int struck) const {
    auto fits = [&](int i) { return Has(i) && Colors[std::size_t(i)] == hitting.Color; };
    if (fits(struck)) return struck;
    // Distances run from the cell the hitting came from, or from the struck cell when it names
    // none.
    const Engine::Vec3 from = (hitting.From ? hitting.From : PartAt(struck)->CellHitting)->Pos;
    int nearest = None;
    float least = std::numeric_limits<float>::max();
    for (int i = 0; i < ColorsCount; i++) {
        if (!fits(i)) continue;
        // With the depth of rows: of two at the same distance the one in the same row is nearer.
        const Engine::Vec3 way = PartAt(i)->CellHitting->Pos - from;
        const float distance = way.x * way.x + way.y * way.y + way.z * way.z;
        // The comparison is strict, so at equal distances the lower index wins.
        if (distance < least) least = distance, nearest = i;
    }
    return nearest;
}

static bool IsInArea(const HittingData& area, const Cell* cell) {
    switch (area.ItemType) {
        case ItemType::LightH:
            return cell->Row == area.Row;
        case ItemType::LightV:
            return cell->Col == area.Col;
        case ItemType::LightX:
            return cell->Row == area.Row || cell->Col == area.Col;
        case ItemType::Bomb:
            // A square: with a radius of 2 around column 4, columns 2 to 6 are inside, and rows
            // likewise.
            return std::abs(cell->Col - area.Col) <= area.Radius && std::abs(cell->Row - area.Row) <= area.Radius;
        default:
            return false;
    }
}

// Tries three rules over one shuffled order: places in the area of the blast, then those in the
// row or column of the struck cell, then any filled one. HitHead has already left if all are
// empty, so the last rule finds something.
int ItemX4Colored::FindOther(const Hitting& hitting, const Games::Cell* struck) const {
    std::array<int, ColorsCount> order{0, 1, 2, 3};
    ListUtils::Shuffle(order);
    auto first = [&](auto fits) {
        auto found = std::ranges::find_if(order, [&](int i) { return Has(i) && fits(PartAt(i)->CellHitting); });
        return found == order.end() ? None : *found;
    };
    const HittingData area = Field->Hittings->Get(hitting.Id);
    int found = first([&](const Games::Cell* cell) { return IsInArea(area, cell); });
    if (found == None)
        found = first([&](const Games::Cell* cell) { return cell->Col == struck->Col || cell->Row == struck->Row; });
    if (found == None) found = first([](const Games::Cell*) { return true; });
    return found;
}

void ItemX4Colored::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) {
    // Only a head that stands in a cell lists targets, and it does so for its children as well.
    if (Parent || !Cell || Settings().TargetMass <= 0) return;
    const std::uint8_t most = SpinnerTarget::Limit(GetSpinnersTotal());
    for (int i = 0; i < ColorsCount; i++) {
        const MultiCellItem* part = PartAt(i);
        // The head is listed even when its place is empty: the others refer to it.
        if (i && !Has(i)) continue;
        // The head has a HeadId of 0 and the others carry its Id. An empty head place gets a
        // SpinnersMax of 0, yet still passes on the limit for the whole item.
        targets.push_back({.ItemId = part->Id,
            .HeadId = i ? Id : 0,
            .SpinnersMax = Has(i) ? most : std::uint8_t(0),
            .SpinnersMaxHead = most,
            .Mass = Settings().TargetMass,
            .Col = std::uint8_t(part->Cell->Col),
            .Row = std::uint8_t(part->Cell->Row)});
    }
}

}  // namespace Games
