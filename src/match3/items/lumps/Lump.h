#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/ItemX4.h"

namespace Games {

class LumpView;

/// A creature of two cells. Each hit knocks out a tooth, for which it throws two stones about it; without teeth it is
/// gone.
class Lump final : public ItemX4 {
public:
    static constexpr int NumStonesByOnePower = 2;

    /// It will throw when the board is still.
    bool IsWaitingToCreateStones() const;
    /// The still board waits for the stones.
    void CreateStones2();

    void Clear() override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;
    int GetSpinnersTotal() const override { return std::max(1, Power + 1); }

private:
    void AddStones();
    void WaitAndCreateStones(float delay);
    void CreateStones();
    bool TryCreateStones();
    Games::Cell* FindEnabledCell() const;
    void LoseLastTooth(const Hitting& hitting);
    void Destroy();

    LumpView* lumpView = nullptr;
    int stonesNumToCreate = 0;
    OwnTween stonesTimer{YarTweenGroup::Match3};  // while it waits to throw
    OwnTween destroyTimer{YarTweenGroup::Match3};
    FieldActivity stonesActivityDelayed, stonesActivity, activity;
    bool matchAnimEnded = false;
};

}  // namespace Games
