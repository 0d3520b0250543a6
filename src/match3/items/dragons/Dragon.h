#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/IHittableByCaterpillar.h"
#include "match3/board/ItemX4.h"
#include "match3/rules/FallingLockerCells.h"

namespace Games {

class DragonView;

/// A head, and a body of smoke over the next cells in its direction. Each blast takes the far end of the body; then the
/// head.
class Dragon final : public ItemX4, public IHittableByCaterpillar {
public:
    ItemDirection Direction = ItemDirection::None;  // where the body lies

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void CreateParts(Games::Cell* headCell) override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;
    void HitByCaterpillar(const Hitting& hitting) override;

private:
    void UpdateSize();
    bool Horizontal() const { return Direction == ItemDirection::Right || Direction == ItemDirection::Left; }
    void HandleHit(std::int64_t hittingId);
    void LoseLastSegment();
    void LoseHead(std::int64_t hittingId);

    DragonView* dragonView = nullptr;
    FieldActivity activity;
    FallingLockerCells lostCells;  // where segments were
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
