#pragma once
#include "match3/board/FieldCells.h"
#include "match3/rules/M3Cross.h"
#include "match3/rules/Match.h"

namespace Games {

/// Finds all matches on the board and carries them out.
class FieldMatches : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Hit();
    /// Bonuses of the next matches appear in these cells if they can.
    void AddCellsUsedByUser(const Cell* first, const Cell* second);
    bool IsCellUsedByUser(const Cell* cell) const;
    void Clear() override;

    /// The first half of Hit: fills the list without touching the board.
    void Fill();
    int Count() const { return count; }
    const Match& operator[](int i) const { return matches[i]; }

private:
    void FillGroups(const Grid<int>& colors);
    void FillGroup(const Grid<int>& colors, int start, int group);
    void AddMatch(int group);

    int groupsCount = 0;
    Grid<int> groupsMap;                                 // -1 for none
    std::array<int, FieldCells::Count> groupsLengths{};  // 0 for those that don't match in this pass
    Grid<ItemType> types;                                // what each cell's shape makes
    std::vector<Match> matches;  // the first `count` are of this pass; the others wait with their memory
    int count = 0;
    std::vector<const Cell*> cellsUsedByUser;
};

}  // namespace Games
