#pragma once
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"
#include <vector>

namespace Games {

class Cell;
class SpriteView;

/// Nudges two chips towards each other, over and over, when the player waits. One frame holds both; all that would
/// match glow faintly with them.
class Hint {
public:
    void Play(Cell* cellFrom, Cell* cellTo);
    /// Its frames fade.
    void Stop();
    void Clear();
    bool Active() const { return cellFrom; }
    Cell* CellFrom() const { return cellFrom; }
    Cell* CellTo() const { return cellTo; }

private:
    /// Would match.
    struct Glowing {
        Engine::Life<Chip> chip;
        SpriteView* rim;  // none for the two in the common frame
        bool held = false;
    };
    void StartEffect();
    void Nudge(Chip* chip, const Cell* cell, float towards);
    void FindGlowing();
    void Glow(float part);
    void ShowFrames(float part);

    bool hidden = false;
    float shown = 0;  // of the glow
    Cell *cellFrom = nullptr, *cellTo = nullptr;
    Chip *chipFrom = nullptr, *chipTo = nullptr;
    std::vector<Glowing> glowing;
    SpriteView* pairRim = nullptr;  // around the two to be swapped
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
