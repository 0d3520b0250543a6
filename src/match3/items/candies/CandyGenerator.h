#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/ItemX4.h"

namespace Games {

class CandyGeneratorView;

/// One cell wide and two high. Every hit makes it throw a candy to the top of some column, until it is empty.
class CandyGenerator final : public ItemX4 {
public:
    void UpdateEditorView();

    void Clear() override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;

private:
    void CreateCandies();
    bool TryCreateCandies();
    bool TryCreateCandy();
    void CreateCandy();
    void OnThrowComplete();
    void Destroy();
    void OnDelayed();
    Games::Cell* FindEnabledCell() const;

    CandyGeneratorView* generatorView = nullptr;
    int owed = 0;     // hit out, not thrown yet
    int pending = 0;  // the same with those that are about to leave the spout
    OwnTween timer{YarTweenGroup::Match3}, throwing{YarTweenGroup::Match3};
    std::vector<Games::Cell*> targets;  // of those about to leave
    FieldActivity emptyActivity, candyActivity, waitActivity;
};

}  // namespace Games
