#pragma once
#include "foundation/tweens/OwnTween.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/FieldPart.h"
#include "match3/rules/FieldUserListenerLocker.h"
#include <memory>
#include <vector>

namespace Games {

class LiftGroup;
struct FieldJson;
struct LiftGroupJson;

/// The groups of lifts. Those without a switch take a step after each move of the player; those with one move once,
/// when it has been hit often enough, and are gone.
class FieldLifts : public FieldPart {
public:
    explicit FieldLifts(Games::Field* field);
    ~FieldLifts();

    void Read(const FieldJson& json);
    std::vector<LiftGroupJson> CreateJson() const;
    void Prepare() override;
    LiftGroup* FindGroup(int id) const;
    /// While lifts move nothing else on the board does.
    bool Moving() const { return moving; }
    void OnStep() override { TryDirtyNormal(); }
    void TryDirtyNormal() { TryDirty(false); }
    void TryDirtySwitchable() { TryDirty(true); }
    void Move();
    /// The cells that lifts reach; empty without any.
    IntRect GetRectBounded() const;
    void Clear() override;

private:
    void TryDirty(bool switchable);
    template <class F> void EachEnabledGroup(F&& visit) const;
    void MoveReally();
    void OnGroupCompleteMoving();
    void OnMoveComplete();
    void RemoveSwitchableLifts();
    void RedrawField();
    void RedrawStationary();

    FieldUserListenerLocker userLocker;
    std::vector<std::unique_ptr<LiftGroup>> groups;
    bool moving = false, dirtyNormal = false, dirtySwitchable = false;
    OwnTween timer{YarTweenGroup::Match3};
};

}  // namespace Games
