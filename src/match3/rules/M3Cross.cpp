/*
 * Measures how a colour spreads around a cell and names what the shape makes. CalcCross reads the
 * map, CropForMatch drops cells that don't belong to a match, and CalcType picks the result; the
 * latter two work on the counts alone.
 */
#include "match3/rules/M3Cross.h"

namespace Games {

M3Cross M3Cross::CalcCross(const Grid<int>& colorsMap, int col, int row, int color, int colorAdditional) {
    auto good = [&](int c, int r) {
        // A negative index turns into a huge unsigned one, so one comparison checks both ends.
        if (unsigned(c) >= unsigned(FieldCells::Cols) || unsigned(r) >= unsigned(FieldCells::Rows)) return false;
        int there = colorsMap(c, r);
        return there == color || there == colorAdditional;
    };
    auto arm = [&](int dc, int dr) {
        std::uint8_t length = 0;
        while (good(col + dc * (length + 1), row + dr * (length + 1))) length++;
        return length;
    };
    M3Cross cross{arm(-1, 0), arm(1, 0), arm(0, -1), arm(0, 1)};
    if (good(col - 1, row + 1)) cross.Corners |= Games::Corners::BotLeft;
    if (good(col + 1, row + 1)) cross.Corners |= Games::Corners::BotRight;
    if (good(col + 1, row - 1)) cross.Corners |= Games::Corners::TopRight;
    if (good(col - 1, row - 1)) cross.Corners |= Games::Corners::TopLeft;
    return cross;
}

/// Corners that close a square with the two arms beside them.
static Corners Squares(const M3Cross& cross) {
    Corners closed{};
    if (cross.Bot && cross.Left) closed |= Corners::BotLeft;
    if (cross.Bot && cross.Right) closed |= Corners::BotRight;
    if (cross.Top && cross.Right) closed |= Corners::TopRight;
    if (cross.Top && cross.Left) closed |= Corners::TopLeft;
    // Two arms alone are just an L; the mask keeps a corner only if the diagonal cell has the
    // colour too.
    return closed & cross.Corners;
}

ItemType M3Cross::CalcType() const {
    const int h = Horizontal(), v = Vertical();
    // The order decides between shapes that fit several results. Four beside the cell make five in
    // a line, a sun. Left 2, Right 1, Top 2 is a bomb, though its row of four alone would give
    // LightV.
    if (h >= 4 || v >= 4) return ItemType::Sun;
    if (h >= 2 && v >= 2) return ItemType::Bomb;
    if (h >= 3) return ItemType::LightV;
    if (v >= 3) return ItemType::LightH;
    if (Squares(*this) != Games::Corners::None) return ItemType::Spinner;
    return h >= 2 || v >= 2 ? ItemType::SimpleChip : ItemType::None;
}

M3Cross M3Cross::CropForMatch() const {
    M3Cross cropped = *this;
    if (Corners != Games::Corners::None) {
        cropped.Corners = Squares(*this);
        return cropped;
    }
    // Without corners only straight lines count, and two beside the cell make three. Left 2 with
    // Top 1 keeps Left and loses Top.
    if (Horizontal() < 2) cropped.Left = cropped.Right = 0;
    if (Vertical() < 2) cropped.Top = cropped.Bot = 0;
    return cropped;
}

}  // namespace Games
