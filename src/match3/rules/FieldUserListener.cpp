#include "match3/rules/FieldUserListener.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"

namespace Games {

void FieldUserListener::UpdateArea() {
    int left = FieldCells::Cols, top = FieldCells::Rows, right = -1, bottom = -1;
    for (const Cell* cell : Field->Cells->List) {
        if (!cell->Items.Has(ItemType::Bg)) continue;
        left = std::min(left, cell->Col), right = std::max(right, cell->Col);
        top = std::min(top, cell->Row), bottom = std::max(bottom, cell->Row);
    }
    enabledArea = right < 0 ? IntRect() : IntRect{left, top, right - left + 1, bottom - top + 1};
}

IntRect FieldUserListener::GetCellsAreaForView() const {
    return {enabledArea.x, enabledArea.y, enabledArea.width - 1, enabledArea.height - 1};
}

}  // namespace Games
