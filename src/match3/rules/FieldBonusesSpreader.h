#pragma once
#include "core/MouseLocker.h"
#include "engine/Async.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"
#include "match3/rules/BonusSpreaderSpawner.h"
#include "match3/rules/FieldUserListenerLocker.h"
#include <deque>
#include <memory>
#include <vector>

namespace Games {

class Reward;

/// Puts the spinners of a rewarded video onto the still board. The player waits while they fly; where no cell takes one
/// he plays on, and it follows as soon as there is room.
class FieldBonusesSpreader : public FieldPart {
public:
    using FieldPart::FieldPart;
    ~FieldBonusesSpreader() { Clear(); }

    /// The reward's spinners fly in from that place of the world. Gives true when they have landed, false when there
    /// are none or the level has ended before.
    Engine::Async<bool> GiveOutRewardForAds(Engine::Vec3 from, const Reward* reward);
    /// Some wait for their cells.
    bool Active() const { return !itemsQueue.empty(); }
    void OnFieldBecameStable();
    void Clear() override;

    /// Where a bonus may appear: the first such cell of the shuffled list, but for one. Marked cells come last.
    Cell* FindCellToSpawn(const Cell* except = nullptr) const;

private:
    void TryDrop();
    void OnSpawn(BonusSpreaderSpawner* spawner);
    void TryComplete();
    void SetLocked(bool locked);

    MouseLocker mouseLocker{"FieldBonusesSpreader"};
    FieldUserListenerLocker userLocker;
    std::deque<BonusSpreaderItem> itemsQueue;
    std::unique_ptr<Engine::Source<bool>> landed;  // while rewards wait to be on the board
    std::vector<std::unique_ptr<BonusSpreaderSpawner>> spawners;
    FieldActivity boosterActivityDelayed;
    OwnTween dropTween{YarTweenGroup::Match3};
};

}  // namespace Games
