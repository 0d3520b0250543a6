#pragma once
#include "match3/board/Cell.h"
#include "match3/board/FieldPart.h"
#include <array>
#include <memory>

namespace Games {

/// A value for each cell, by column and row.
template <class T> class Grid {
public:
    static constexpr int Side = 12;
    T& operator()(int col, int row) { return values[row * Side + col]; }
    const T& operator()(int col, int row) const { return values[row * Side + col]; }
    T& operator[](int index) { return values[index]; }
    const T& operator[](int index) const { return values[index]; }
    void Fill(const T& value) { values.fill(value); }
    auto begin() const { return values.begin(); }
    auto end() const { return values.end(); }

private:
    std::array<T, Side * Side> values{};
};

/// The 144 cells, and what all of them allow, hold locked and offer to matches.
class FieldCells : public FieldPart {
public:
    static constexpr int Cols = 12, Rows = 12, Count = 144;

    std::array<Cell*, Count> List{};      // by index: row * 12 + column
    std::array<Cell*, Count> Shuffled{};  // shuffle it, then walk it
    std::array<int, Count> ShuffledIndexes{};
    Grid<Games::Cans> Cans;
    Grid<bool> Locked;
    /// 1 … 5; -1 takes no part in matches; -2 a chip is falling through.
    Grid<int> MatchColors;

    explicit FieldCells(Games::Field* field);
    void Init();
    void Clear() override;
    /// None outside the board.
    Cell* Find(int col, int row) const {
        return unsigned(col) < unsigned(Cols) && unsigned(row) < unsigned(Rows) ? List[row * Cols + col] : nullptr;
    }
    int CountWith(ItemType type) const;
    void Refresh();
    void RefreshMatchColors();

private:
    std::vector<std::unique_ptr<Cell>> cells;
};

}  // namespace Games
