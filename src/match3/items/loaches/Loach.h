#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/Item.h"

namespace Games {

class LoachView;

/// A layer on the ground that the player spreads over the board. Nothing removes it.
class Loach final : public Item {
public:
    int GrowStep = 0;  // 0 once settled; while it appears, one more than the loach it grew from

    void TryGrow();
    /// Gives the new one.
    Loach* GrowTo(Games::Cell* cell);
    /// Its joins with the loaches about it.
    void Redraw();

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;

private:
    void TryGrowTo(Games::Cell* cell);
    void TryGrowLater(Games::Cell* cell);
    void AppearFrom(const Loach* source);
    void Appear();
    void OnAppeared();

    LoachView* loachView = nullptr;
    OwnTween growTween{YarTweenGroup::Match3};
    OwnTween laterGrowTween{YarTweenGroup::Match3};
    FieldActivity activity;
    float timerOffset = 0;  // seconds that it still takes a hit for a recent one
};

}  // namespace Games
