#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/rules/boosters/M3Booster.h"

namespace Games {

class SwfView;

/// Strikes one cell.
class M3BoosterShovel final : public M3Booster {
private:
    void Clear() override;
    void OnTap(Cell* cell) override;
    bool Accepts(Cell* cell) const;
    void Execute(Cell* cell);
    void Blow();

    Cell* cell = nullptr;  // locked until the blow lands
    OwnTween tween{YarTweenGroup::Match3};
    SwfView* view = nullptr;
};

}  // namespace Games
