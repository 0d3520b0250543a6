#pragma once
#include "match3/board/FieldPart.h"
#include <array>
#include <vector>

namespace Games {

class Cell;

/// Which colours lie on the board and which of them working suns have taken. While there is none to take, suns can't be
/// set off.
class FieldSuns : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() override;
    void Clear() override;

    void UpdateCountsOnField();
    bool NoColorsToHit() const;
    /// The commonest colour that no other sun uses, or 0; that of webs when only they are left.
    int FindEnabledColor(bool isUnited);
    void SetUsing(int color, bool value) { usingBySuns[color] = value; }
    void UpdateHardLock();

private:
    static constexpr int colors = 8;
    void OnFieldStable();
    int GetColorWeb() const;

    std::array<int, colors> countsOnField{};
    std::array<bool, colors> usingBySuns{};
    std::vector<Cell*> savedCells;  // locked here
    bool listening = false;
};

}  // namespace Games
