/*
 * Spreads the shop's offers over rows by shape and works out a row's height from its template.
 */
#include "store/shop/ShopContentRow.h"
#include "engine/Layout.h"
#include "engine/Templates.h"
#include <algorithm>

namespace Games {

bool ShopContentRow::CanAdd(ShopSlotUIType type, ShopSlotUIType first) const {
    return IsCube(type) == cubes && Slots.size() < 2 && first != ShopSlotUIType::Pack;
}

std::vector<ShopContentRow> ShopContentRow::Arrange(const std::vector<ShopSlotUIType>& types) {
    std::vector<ShopContentRow> rows;
    for (std::size_t i = 0; i < types.size(); i++) {
        // No row here is without a slot, since each gets its first one right after it is made. A
        // cube, a line, a cube and a line give the rows 0, 2 and 1, 3.
        auto row = std::ranges::find_if(
            rows, [&](const ShopContentRow& row) { return row.CanAdd(types[i], types[row.Slots.front()]); });
        if (row == rows.end()) row = rows.emplace(rows.end(), types[i]);
        row->Slots.push_back(int(i));
    }
    return rows;
}

float ShopContentRow::GetHeight() const {
    const Engine::Ref<Engine::SceneObject> row = Engine::Templates::Find(PrefabName());
    auto* grid = row->Need<Engine::GridGroup>();
    int lines = cubes ? 1 : int(Slots.size());
    // Gaps lie only between lines: two lines of 100 with a spacing of 10 take 210, and cubes side
    // by side count as one line.
    return float(lines) * grid->CellSize.y + float(lines - 1) * grid->Spacing.y;
}

}  // namespace Games
