#pragma once
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Chip.h"
#include <vector>

namespace Games {

class Cell;
class Field;

/// One exchange of two cells' chips. It stands when it makes a match or moves a bonus that fires by itself; otherwise
/// both chips swing back. Several may run at once.
class Swap {
public:
    explicit Swap(Field* field) : field(field) {}
    Swap(const Swap&) = delete;

    bool Executing = false;

    /// True when the move stands and costs one.
    bool Execute(Cell* from, Cell* to);
    void Clear();
    /// Adds the cells that will match once the chips of both have changed places.
    static void FindMatches(const Cell* from, const Cell* to, std::vector<Cell*>& found);

private:
    bool TryExecuteBonusesUnion();
    void TakeRiders();
    bool TryExecuteNormalSwap();
    static bool CalcAutoHit(Chip* chip, const Chip* partner, const Cell* cell);
    void SwapChipsLogic();
    void PlayEffects(bool fake);
    void MoveTo(Chip* chip, const Cell* cell, int depth, float scale, bool fake);
    void ExecuteComplete();
    void PutToRest(Chip* chip);

    Field* const field;
    Cell *cellFrom = nullptr, *cellTo = nullptr;
    std::vector<Cell*> cells;  // will match
    Engine::Life<Chip> chipFrom, chipTo;
    bool autoHitFrom = false, autoHitTo = false, sunsUnion = false;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
