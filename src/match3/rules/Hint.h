#pragma once

namespace Games {

class Cell;
class Chip;
class YarTween;

/// Nudges two chips towards each other, over and over, when the player waits.
class Hint {
public:
    ~Hint();

    void Play(Cell* cellFrom, Cell* cellTo);
    void Stop();
    bool Active() const { return active; }
    Cell* CellFrom() const { return cellFrom; }
    Cell* CellTo() const { return cellTo; }

private:
    void StartEffect();
    void Nudge(Chip* chip, const Cell* cell, float towards);

    bool active = false;
    Cell *cellFrom = nullptr, *cellTo = nullptr;
    Chip *chipFrom = nullptr, *chipTo = nullptr;
    YarTween* tween = nullptr;
};

}  // namespace Games
