#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/ICollector.h"
#include "match3/board/ItemX4.h"

namespace Games {

class CaterpillarView;

/// Eats destroyed chips of its colour, and hits count as well. When it has had enough it runs straight ahead, off the
/// board, and clears its line. The head is the front cell.
class Caterpillar final : public ItemX4, public ICollector {
public:
    ItemDirection Direction = ItemDirection::Down;
    int Order = 0;  // which one of a colour is fed first

    bool TryCollect(Item* item) override;

    void Clear() override;
    void Read(const ItemJson& json) override;
    bool CreateJson(ItemJson& json) const override;
    void SetColor(int color) override;
    void SetPower(int power) override;
    void CreateParts(Games::Cell* headCell) override;
    M3View* CreateView() override;
    void PlayTapEffect() override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;
    void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;

protected:
    void OnKillAfterHitComplete() override;

private:
    void UpdateSize();
    ItemSize Step() const;  // ahead
    void HitLogic();
    void HitVisual();
    void Destroy();
    void HitCells();
    void Strike(Games::Cell* cell);
    void LeaveCells();
    void OnRunComplete();

    CaterpillarView* caterpillarView = nullptr;
    int shownPower = 0;  // falls when the chip has arrived
    FieldActivity activity;
    FallingLockerCellsArea lineLocker;
    OwnTween tween{YarTweenGroup::Match3};
    Hitting strike;
    std::vector<Games::Cell*> usedCells;
};

}  // namespace Games
