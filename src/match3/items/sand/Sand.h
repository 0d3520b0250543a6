#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/Item.h"

namespace Games {

class SandView;

/// Covers the ground of a cell in one or two layers. Whatever hits the cell takes one; neighbours join into a patch.
class Sand final : public Item, public IHittableByCaterpillar {
public:
    bool Ricochet = false;  // hit through the ground: the lock of the cell belongs to the hitter

    /// Two layers on a cell, which the blasts of these ids leave alone. What had one layer shows it for `delay` longer.
    static void Pour(Games::Cell* cell, const std::vector<std::int64_t>& hittingIds, float delay = 0);
    /// The goal that asks for sand counts anew.
    static void UpdateTask(const Games::Field& field);

    void SetRicochet(bool on) { Ricochet = on; }
    /// What was hit by these doesn't count again.
    void SendHittingIds(const std::vector<std::int64_t>& ids);
    /// Looks like that many layers for a while.
    void SetFakePower(int power, float time);
    /// Unless forced, only when its neighbours have changed.
    void Redraw(bool force);
    void RedrawAfterLifts();
    void RedrawBySandCreator() { Redraw(true); }
    void UpdateDepth();

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    M3View* CreateView() override;
    void Hit() override;
    void HitByCaterpillar(const Hitting& hitting) override;

private:
    /// What a layer joins.
    struct Joins {
        DirectionNeighbors neighbors{};
        Corners corners{};
        bool operator==(const Joins&) const = default;
    };
    Joins CalcJoins(int layer) const;
    void CalcNeighbors();
    void RedrawView();
    void FadeTopLayer() const;
    int ShownPower() const { return fakePower >= 0 ? fakePower : Power; }
    void OnFakePowerEnd();

    SandView* sandView = nullptr;
    Joins joins1, joins2;
    int fakePower = -1;
    OwnTween tween{YarTweenGroup::Match3};
    OwnTween fakeVisualsTween{YarTweenGroup::Match3};
};

}  // namespace Games
