/*
 * Splits the board into groups of neighbouring cells with one colour, turns the groups that form a
 * shape into matches and carries these out. Fill does the search: FillGroups numbers the groups,
 * M3Cross names the shape at each cell of a large enough group, and AddMatch gathers the cells
 * that got a type. Hit runs Fill, then locks and marks the matched cells, and executes the matches
 * last. The groups' lengths double as a flag, where 0 means the group is barred or already done.
 */
#include "match3/rules/FieldMatches.h"
#include "match3/board/Field.h"

namespace Games {

static constexpr int Cols = FieldCells::Cols, Rows = FieldCells::Rows;

template <class F> static void EachCell(F&& visit) {
    for (int col = 0; col < Cols; col++)
        for (int row = 0; row < Rows; row++) visit(row * Cols + col);
}
template <class F> static void EachNeighbor(int index, F&& visit) {
    const int col = index % Cols;
    if (col > 0) visit(index - 1);
    if (index >= Cols) visit(index - Cols);
    if (col < Cols - 1) visit(index + 1);
    if (index < Cols * (Rows - 1)) visit(index + Cols);
}

// A flood fill with its own stack. A cell is numbered when it is pushed, not when it is popped, so
// none enters twice and the array of one place per cell can't overflow.
void FieldMatches::FillGroup(const Grid<int>& colors, int start, int group) {
    std::array<int, FieldCells::Count> waiting;
    int left = 0, length = 0;
    auto take = [&](int index) {
        groupsMap[index] = group;
        waiting[left++] = index;
        length++;
    };
    take(start);
    while (left > 0)
        EachNeighbor(waiting[--left], [&](int next) {
            if (groupsMap[next] < 0 && colors[next] == colors[start]) take(next);
        });
    groupsLengths[group] = length;
}

void FieldMatches::FillGroups(const Grid<int>& colors) {
    groupsCount = 0;
    groupsMap.Fill(-1);
    EachCell([&](int i) {
        if (colors[i] >= 0 && groupsMap[i] < 0) FillGroup(colors, i, groupsCount++);
    });
    // A group beside a falling chip waits for it.
    EachCell([&](int i) {
        // The value -2 marks the falling chip. Setting the length to 0 makes Fill pass over the
        // whole neighbouring group, even its cells far from that chip.
        if (colors[i] == -2)
            EachNeighbor(i, [&](int next) {
                if (groupsMap[next] >= 0) groupsLengths[groupsMap[next]] = 0;
            });
    });
}

void FieldMatches::Fill() {
    const Grid<int>& colors = Field->Cells->MatchColors;
    count = 0;
    FillGroups(colors);
    EachCell([&](int i) {
        // Groups under 3 cells can't match, which spares them the costlier cross search.
        const bool large = groupsMap[i] >= 0 && groupsLengths[groupsMap[i]] >= 3;
        types[i] =
            large ? M3Cross::CalcCross(colors, i % Cols, i / Cols, colors[i], colors[i]).CalcType() : ItemType::None;
    });
    // The first cell with a type brings in its whole group, and the zeroed length stops the
    // group's other cells from adding it again. The type is tested first because None also covers
    // cells whose group is -1.
    EachCell([&](int i) {
        if (types[i] == ItemType::None || groupsLengths[groupsMap[i]] <= 0) return;
        AddMatch(groupsMap[i]);
        groupsLengths[groupsMap[i]] = 0;
    });
}

void FieldMatches::AddMatch(int group) {
    // Old Match objects are reused, and the vector grows when a pass finds more than any before
    // it.
    if (count == int(matches.size())) matches.emplace_back();
    Match& match = matches[count++];
    bool first = true;
    EachCell([&](int i) {
        if (groupsMap[i] != group) return;
        if (std::exchange(first, false)) match.Start(Field->Cells->MatchColors[i]);
        // Cells of the group that belong to no shape stay out of the match.
        if (types[i] != ItemType::None) match.Add(Field->Cells->List[i], types[i]);
    });
}

void FieldMatches::Hit() {
    Fill();
    for (int i = 0; i < count; i++) {
        Hitting hitting = Hitting::Create(HittingType::ByMatch, matches[i].Color);
        for (Cell* cell : matches[i].Cells) {
            // Every match is locked and marked before the first one executes, so that executing
            // one finds the cells of the others already taken.
            cell->Lock(CellLocks::Hitting);
            hitting.From = cell;
            cell->SetHitting(hitting);
        }
    }
    for (int i = 0; i < count; i++) matches[i].Execute(*Field);
    count = 0;
    // The user's cells apply to one Hit, even if it found no match.
    cellsUsedByUser.clear();
}

void FieldMatches::AddCellsUsedByUser(const Cell* first, const Cell* second) {
    cellsUsedByUser.push_back(first);
    cellsUsedByUser.push_back(second);
}

bool FieldMatches::IsCellUsedByUser(const Cell* cell) const {
    return std::ranges::find(cellsUsedByUser, cell) != cellsUsedByUser.end();
}

void FieldMatches::Clear() {
    count = 0;
    cellsUsedByUser.clear();
}

}  // namespace Games
