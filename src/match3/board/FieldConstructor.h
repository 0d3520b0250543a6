#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class Cell;
struct FieldJson;
struct ItemJson;

/// Turns a level file into a board. Faulty records are logged and left out.
class FieldConstructor : public FieldPart {
public:
    using FieldPart::FieldPart;

    void ConstructLevel(const FieldJson& json);
    /// The same for the level editor: nothing falls, nothing is coloured, cells without a floor are drawn too.
    void ConstructLevelForEditor(const FieldJson& json);
    void Draw();

private:
    void ConstructBackground(const FieldJson& json);
    void ConstructEmitters(const FieldJson& json);
    void ReadRest(const FieldJson& json);
    void DrawCells();
    /// Those whose type allows chips to fall, or lets it through from below.
    void ConstructItems(const FieldJson& json, bool fall, bool letFall);
    void ConstructItem(const ItemJson& json);
    void DrawCell(Cell* cell);
};

}  // namespace Games
