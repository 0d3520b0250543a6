#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/ItemX4.h"

namespace Games {

class SandCreatorView;

/// A sand castle. When it falls it covers the 4 × 4 cells around with sand, the corners last.
class SandCreator final : public ItemX4, public IHittableByCaterpillar {
public:
    static constexpr int MaxCountToCreate = 16;

    void Clear() override;
    M3View* CreateView() override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;
    void HitByCaterpillar(const Hitting& hitting) override;

private:
    void OnLastHit();
    void PlayAtCenter(std::string_view particles);
    void PlayCreateParticles(bool corners);
    void DropSand();
    /// The floor around it, and whether each is a corner.
    template <class F> void ForCellsAround(F f) const;

    SandCreatorView* creatorView = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    FieldActivity activity;
};

}  // namespace Games
