#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/rules/CellSelectorView.h"
#include "match3/rules/boosters/M3Booster.h"

namespace Games {

class Chip;
class SwfView;

/// Exchanges two chips anywhere on the board.
class M3BoosterGlove final : public M3Booster {
private:
    void Clear() override;
    void Execute() override;
    void OnTap(Cell* cell) override;
    SwfView* ShowHand(const Chip* chip, Engine::Call<void()> onComplete) const;
    void Exchange();
    void HideHands();
    void Finish();

    Cell *cellFrom = nullptr, *cellTo = nullptr;  // the second is there once it exchanges
    Chip *chipFrom = nullptr, *chipTo = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    CellSelectorView cellSelectorView;
    SwfView *hand1 = nullptr, *hand2 = nullptr;
};

}  // namespace Games
