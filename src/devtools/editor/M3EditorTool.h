#pragma once
#include "match3/board/FieldJson.h"
#include "match3/board/Item.h"
#include <span>
#include <string>

namespace Games {

/// A brush of the level editor: the record that it puts into a cell.
struct M3EditorTool {
    /// Most lay an item; the others paint rules of emitters, groups and chains.
    Games::ItemType ItemType = Games::ItemType::None;  // none: gives an emitter the rule that Power names
    int Color = 0, Power = 0, Int1 = 0;
    std::vector<int> Ints1;
    std::string Icon;

    /// The palette, in its order.
    static std::span<const M3EditorTool> GetAll();
    std::string GetName() const;
    ItemJson CreateRecord(int col, int row) const;
};

/// Cells that an item of that record covers, from its head to the right and down; the caterpillar's body lies behind
/// it.
struct SizeData {
    static ItemSize GetSize(const ItemJson& record);
};

}  // namespace Games
