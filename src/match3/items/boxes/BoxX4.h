#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/ItemX4.h"

namespace Games {

class SpriteViewWithLabel;

/// A big box with a number: every hit on any of its cells counts.
class BoxX4 final : public ItemX4 {
public:
    void Clear() override;
    M3View* CreateView() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;

private:
    void ShowPower();
    void Knock();
    void Break();

    SpriteViewWithLabel* spriteView = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
