#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/ItemX4.h"

namespace Games {

class FirefliesView;

/// A basket of fireflies of one colour, another after each move. A match must have that colour to let one out.
class Fireflies final : public ItemX4, public IHittableByCaterpillar {
public:
    void SwitchColor();
    /// Lets all out.
    void HitByCaterpillar(const Hitting& hitting) override;

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;

private:
    void CollectRandomBug();
    void Disappear();

    int bugsColor = 0;
    std::vector<int> bugsColors;  // the cycle
    int bugsColorIndex = -1;      // in the cycle; -1 when the first colour isn't in it
    FirefliesView* firefliesView = nullptr;
    FieldActivity activity;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
