#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/ItemX4.h"

namespace Games {

class BoxX4SpinnersView;

/// A big crate that lets four spinners out when it breaks. One blast takes one layer.
class BoxX4Spinners final : public ItemX4, public IHittableByCaterpillar {
public:
    static constexpr int NumSpinnerAfterDeath = 4;

    void Clear() override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;
    /// All layers at once.
    void HitByCaterpillar(const Hitting& hitting) override;

private:
    void BreakLayer();
    void Release();
    void LaunchSpinners();

    BoxX4SpinnersView* spinnersView = nullptr;
    FieldActivity activity;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
