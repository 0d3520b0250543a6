#pragma once
#include "foundation/tweens/OwnTween.h"

namespace Games {

class Cell;
class SpriteView;

/// The frame around the selected cell.
class CellSelectorView {
public:
    ~CellSelectorView() { DisappearFast(); }

    void Appear(const Cell* cell);
    /// Without an entrance: the answer to a finger that has just come down.
    void AppearFast(const Cell* cell);
    void Disappear();
    void DisappearFast();

private:
    void Show(const Cell* cell);

    SpriteView* view = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    bool showing = false;
};

}  // namespace Games
