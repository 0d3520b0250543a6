#pragma once
#include "match3/board/FieldCells.h"
#include "match3/board/ItemType.h"

namespace Games {

/// How far a colour reaches around a cell, and what that shape makes.
struct M3Cross {
    std::uint8_t Left = 0, Right = 0, Top = 0, Bot = 0;  // cells in a row beside the cell, without it
    Games::Corners Corners = Games::Corners::None;       // diagonal neighbours of the colour

    /// Cells of either colour count; the cell itself isn't looked at.
    static M3Cross CalcCross(const Grid<int>& colorsMap, int col, int row, int color, int colorAdditional);
    /// A bonus, SimpleChip for a plain line of three, or None.
    ItemType CalcType() const;
    /// Without what can't be part of a match.
    M3Cross CropForMatch() const;
    /// Its cells: the centre, the arms outwards (left, right, top, bottom), the corners.
    template <class F> void GetCells(int col, int row, F&& visit) const {
        visit(col, row);
        for (int i = 1; i <= Left; i++) visit(col - i, row);
        for (int i = 1; i <= Right; i++) visit(col + i, row);
        for (int i = 1; i <= Top; i++) visit(col, row - i);
        for (int i = 1; i <= Bot; i++) visit(col, row + i);
        if (HasAny(Corners, Games::Corners::TopLeft)) visit(col - 1, row - 1);
        if (HasAny(Corners, Games::Corners::TopRight)) visit(col + 1, row - 1);
        if (HasAny(Corners, Games::Corners::BotRight)) visit(col + 1, row + 1);
        if (HasAny(Corners, Games::Corners::BotLeft)) visit(col - 1, row + 1);
    }
    int Horizontal() const { return Left + Right; }
    int Vertical() const { return Top + Bot; }
    bool operator==(const M3Cross&) const = default;
};

}  // namespace Games
