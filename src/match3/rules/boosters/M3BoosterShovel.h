#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/rules/boosters/M3Booster.h"

namespace Games {

class SwfView;

/// Strikes one cell.
class M3BoosterShovel final : public M3Booster {
private:
    void Clear() override;
    void OnTap(Games::Cell* cell) override;
    bool Accepts(Games::Cell* cell) const;
    void Execute(Games::Cell* cell);
    void Blow();

    Games::Cell* cell = nullptr;  // locked until the blow lands
    OwnTween tween{YarTweenGroup::Match3};
    SwfView* view = nullptr;
};

}  // namespace Games
