/*
 * Frames the playable area by looking at grid corners instead of cells. Each corner gets a code
 * from the four cells that meet there, and the code picks the sprite. Construct only adds pieces,
 * so Clear has to come before it is run again.
 */
#include "match3/board/FieldCellsBorders.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void FieldCellsBorders::Construct() {
    if (!tiles) tiles.emplace(ItemsViewsSettings::Get(ItemType::Bg).GetString(2), TilesType::BorderAll);
    auto playable = [this](int col, int row) {
        const Cell* cell = Field->Cells->Find(col, row);
        return cell && cell->Items.Has(ItemType::Bg) && !cell->Items.Has(ItemType::Lift);
    };
    // The bounds are inclusive because 12 cells in a row have 13 corners; cells beyond the edge
    // are not found and count as not playable.
    for (int i = 0; i <= FieldCells::Cols; i++)
        for (int j = 0; j <= FieldCells::Rows; j++) {
            // Around the upper left corner of cell (i, j); the digits of the tiles' names.
            int code = playable(i - 1, j - 1) * 8 + playable(i, j - 1) * 4 + playable(i - 1, j) * 2 + playable(i, j);
            // At 0 no playable cell touches the corner and at 15 all four do, so no edge passes.
            // The board's upper left corner can only give 0 or 1.
            if (code == 0 || code == 15) continue;
            auto* border = M3View::Create<SpriteView>(ViewType::M3CellBorder);
            border->Draw(
                Field->View->SceneObject, {i * Cell::Size - Cell::SizeHalf, -j * Cell::Size + Cell::SizeHalf, 0});
            border->SetSprite(tiles->FindSprite(code));
            border->SetDepth(ViewDepth::Border);
            borders.push_back(border);
        }
}

void FieldCellsBorders::Clear() {
    for (SpriteView* border : borders) {
        // Undoes a hiding by SetBordersVisability before the view is given up.
        border->Icon->GetObject().SetActive(true);
        border->Kill();
    }
    borders.clear();
}

void FieldCellsBorders::SetBordersVisability(bool visible) {
    for (SpriteView* border : borders) border->Icon->GetObject().SetActive(visible);
}

}  // namespace Games
