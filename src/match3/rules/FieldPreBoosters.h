#pragma once
#include "core/MouseLocker.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"
#include "match3/board/ItemType.h"
#include "match3/rules/FieldUserListenerLocker.h"
#include "wealth/BoosterId.h"
#include <deque>
#include <span>

namespace Games {

class IM3OptionsPanel;

/// Puts the boosters that were chosen before the level onto the still board, as bonus chips in random cells. The player
/// waits meanwhile; where no cell takes one he plays on, and it follows as soon as there is room.
class FieldPreBoosters : public FieldPart {
public:
    IM3OptionsPanel* Panel = nullptr;  // closes when placing begins

    using FieldPart::FieldPart;
    ~FieldPreBoosters() { Clear(); }

    /// Before the board is drawn. Those in `free` cost none of the stock.
    void Add(std::span<const PrestartBoosterId> ids, std::span<const PrestartBoosterId> free = {});
    void TryActivate();
    bool Active() const { return Placing() || !preBoosters.empty(); }
    /// They are on their way, and the player waits.
    bool Placing() const { return mouseLocker.Locked(); }
    void OnFieldBecameStable();
    void Clear() override;

private:
    struct PreBooster {
        PrestartBoosterId id;
        bool free;
    };
    void SetMouseLocked(bool locked);
    bool TryDrop();
    bool TryPlace(PrestartBoosterId id, float delay);
    void Drop(ItemType type, Cell* cell, float delay);

    FieldUserListenerLocker userLocker;
    MouseLocker mouseLocker{"FieldPreBoosters"};
    std::deque<PreBooster> preBoosters;  // to be placed
    std::deque<ItemType> lightQueue;     // what is still missing of the lights
    FieldActivity boosterActivityDelayed;
    OwnTween dropTween{YarTweenGroup::Match3};
};

}  // namespace Games
