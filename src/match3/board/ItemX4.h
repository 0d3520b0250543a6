#pragma once
#include "match3/board/CellLocks.h"
#include "match3/board/MultiCellItem.h"

namespace Games {

/// An item over a fixed rectangle, of the size that its kind tells. The head shows it.
class ItemX4 : public MultiCellItem {
public:
    void Kill() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    virtual void DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) { Item::Draw(parent, position); }

    // On all covered cells:
    void LockCells(CellLocks locks, bool useActivity = true);
    void HardLockCells(CellHardLocks locks);
    void CellsCancelHitting();
    /// What of the same blast still comes leaves the ground below alone.
    void CellsLockHittingById(std::int64_t id);
    void RefreshCells();
    void KillAfterHit();
    void KillAfterHitWithoutRefresh();

protected:
    virtual void OnKillAfterHitComplete() {}
};

}  // namespace Games
