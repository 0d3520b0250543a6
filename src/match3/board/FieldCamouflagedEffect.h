#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class Cell;
class Item;

/// Hides what lies under pools until they leave.
class FieldCamouflagedEffect : public FieldPart {
public:
    using FieldPart::FieldPart;

    void InitAll() {}
    void HideAll() {}
    void OnKill(Item* item) {}
    /// Looks again at what lies in a cell below a camouflaging item.
    void RefreshCell(Cell* cell) {}
    void Clear() {}
};

}  // namespace Games
