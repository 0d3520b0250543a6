#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/ItemX4.h"

namespace Games {

class BeetGeneratorView;

/// A bed with three beets, one cell wide and two high. Each hit pulls one out, which flies onto the board as a chip;
/// others grow as long as the level needs them.
class BeetGenerator final : public ItemX4, public IHittableByCaterpillar {
public:
    /// The level needs no more beets.
    void Finish();

    void Clear() override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;
    int GetSpinnersTotal() const override;
    void HitByCaterpillar(const Hitting& hitting) override;

private:
    void WaitAndCreateBeets(float seconds);
    void CreateBeets();
    void CreateBeet(Engine::Vec2 place);
    void TryWither();
    void OnDelayed();
    Games::Cell* FindEnabledCell() const;

    BeetGeneratorView* bedView = nullptr;
    int owed = 0;                       // pulled, not yet thrown
    int pending = 0;                    // the same with those that are about to jump
    std::vector<Games::Cell*> targets;  // of those about to jump
    OwnTween timer{YarTweenGroup::Match3}, witherTimer{YarTweenGroup::Match3};
    FieldActivity activity, waitActivity;
};

}  // namespace Games
