/*
 * Keeps count of the colours on the board and picks one for a sun to hit. The counts are renewed
 * when the field becomes stable and again before a choice. Suns mark the colour they work on
 * through SetUsing, which keeps others from choosing it as the commonest. When no colour is left,
 * the cells of suns are locked against hits.
 */
#include "match3/items/suns/FieldSuns.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"

namespace Games {

void FieldSuns::Prepare() {
    // The flag keeps a repeated Prepare from subscribing twice.
    if (!std::exchange(listening, true)) Field->OnFieldStable.Add(this, &FieldSuns::OnFieldStable);
    UpdateCountsOnField();
    UpdateHardLock();
}

void FieldSuns::Clear() {
    if (std::exchange(listening, false)) Field->OnFieldStable.Remove(this, &FieldSuns::OnFieldStable);
    countsOnField = {};
    usingBySuns = {};
    savedCells.clear();
}

void FieldSuns::OnFieldStable() {
    UpdateCountsOnField();
    UpdateHardLock();
}

// Colours outside 1 to 7 are skipped, so slot 0 stays at zero. FindEnabledColor relies on that
// when it starts from best = 0.
void FieldSuns::UpdateCountsOnField() {
    countsOnField = {};
    for (int color : Field->Cells->MatchColors)
        if (color > 0 && color < colors) countsOnField[color]++;
}

bool FieldSuns::NoColorsToHit() const {
    return std::ranges::all_of(countsOnField, [](int count) { return !count; });
}

// Webs only decide which colours qualify; among those the one with most on the board wins, not the
// one with most webs.
int FieldSuns::GetColorWeb() const {
    std::array<int, colors> webs{};
    for (const Item* web : Field->Items->Find(ItemType::Web))
        if (web->Cell && !web->Cell->Locked() && web->Cell->Chip && web->Cell->Chip->Type == ItemType::SimpleChip)
            if (int color = web->Cell->Chip->Color; color > 0 && color < colors) webs[color]++;
    int best = 0;
    for (int color = 1; color < colors; color++)
        if (webs[color] && (!best || countsOnField[color] > countsOnField[best])) best = color;
    return best;
}

int FieldSuns::FindEnabledColor(bool isUnited) {
    if (!isUnited && Field->Items->IsLastTypeAntichip(ItemType::Web))
        if (int color = GetColorWeb()) return color;
    UpdateCountsOnField();
    // With counts of 5, 5 and 7 for colours 2, 3 and 4, and 4 in use, the answer is 2: a tie goes
    // to the lower number.
    int best = 0;
    for (int color = 1; color < colors; color++)
        if (!usingBySuns[color] && countsOnField[color] > countsOnField[best]) best = color;
    return best;
}

void FieldSuns::UpdateHardLock() {
    // Anew each time: a sun may have left its cell.
    for (Cell* cell : savedCells) cell->RemoveHardLock(CellHardLocks::Hitting, true);
    savedCells.clear();
    if (!NoColorsToHit()) return;
    for (const Item* sun : Field->Items->Find(ItemType::Sun)) {
        Cell* cell = sun->Cell;
        // Cells that already have this lock are not saved, so the next call doesn't take off a
        // lock set elsewhere.
        if (!cell || (cell->HardLocks & CellHardLocks::Hitting) != CellHardLocks::None) continue;
        cell->AddHardLock(CellHardLocks::Hitting);
        savedCells.push_back(cell);
    }
}

}  // namespace Games
