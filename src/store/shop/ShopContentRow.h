#pragma once
#include "engine/Math.h"
#include "store/shop/ShopSettings.h"
#include <string_view>
#include <vector>

namespace Games {

/// One row of the shop's list: cubes stand side by side, lines one above the other, and a pack takes a row for itself.
class ShopContentRow {
public:
    std::vector<int> Slots;  // places on the page

    explicit ShopContentRow(ShopSlotUIType first) : cubes(IsCube(first)) {}
    /// A template whose GridGroup gives the measures.
    std::string_view PrefabName() const { return cubes ? "ShopContentRowCubesView" : "ShopContentRowLinesView"; }
    float GetHeight() const;

    /// Each offer goes to the first row that has room for it.
    static std::vector<ShopContentRow> Arrange(const std::vector<ShopSlotUIType>& types);

private:
    static bool IsCube(ShopSlotUIType type) { return type == ShopSlotUIType::Cube || type == ShopSlotUIType::Pack; }
    bool CanAdd(ShopSlotUIType type, ShopSlotUIType first) const;
    bool cubes;
};

}  // namespace Games
