#pragma once

namespace Games {

class Cell;
class Field;

/// A token that closes a rectangle of cells to falling chips. Starting or stopping it twice counts once.
class FallingLockerCellsArea {
public:
    /// Bounds may reach off the board.
    void TryStart(Field* field, int colMin, int rowMin, int colMax, int rowMax);
    void TryStart(Field* field, const Cell* cell);
    void TryStop(Field* field);
    bool Active() const { return active; }

private:
    int colMin = 0, colMax = 0, rowMin = 0, rowMax = 0;
    bool active = false;
};

}  // namespace Games
