#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/Item.h"
#include "match3/rules/FallingLockerCellsArea.h"
#include <algorithm>

namespace Games {

/// An item over several cells: a head in the upper left one and a part of the same type in each other, so that every
/// cell takes part in hits and locks like any other. Hits reach the head.
class MultiCellItem : public Item {
public:
    MultiCellItem* Parent = nullptr;       // the head; none for the head itself
    std::vector<MultiCellItem*> Children;  // of the head, row by row
    ItemSize RelativePosition{0, 0};       // columns and rows from the head
    FallingLockerCellsArea FallerCellLocker;

    void Clear() override;
    bool CreateJson(ItemJson& json) const override;
    void AddToCell(Games::Cell* cell) override;
    void CreateParts(Games::Cell* headCell) override;
    void RemoveFromCell() override;
    void Hit() override;
    /// One for each cell.
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;
    void GetUsedCells(std::vector<Games::Cell*>& used) const override;
    MultiCellItem* GetHead() override { return Parent ? Parent->GetHead() : this; }
    bool IsHead() const override { return !Parent; }

    /// Of the head, once for every covered cell that a blast reaches; `part` is what it has reached.
    virtual void HitHead(const Hitting& hitting, MultiCellItem* part) {}
    /// How many spinners may aim at it at once.
    virtual int GetSpinnersTotal() const { return std::max(1, Power); }

    void RemoveFromCellAll();
    void KillAll();
    /// Lets nothing fall into the area, for a time or until UnlockFalling.
    void LockFalling(float time = -1);
    void UnlockFalling();
    void UnlockFalling(float time);

protected:
    /// For what eats chips of its colour: a spinner may fetch one of them.
    void AddFoodTarget(std::vector<SpinnerTarget>& targets) const;
    /// Calls for every part, from the last, and then for the head. The piece may be killed by it.
    template <class F> void ForAll(F f) {
        for (std::size_t i = Children.size(); i-- > 0;) f(Children[i]);
        f(this);
    }

private:
    OwnTween fallingTween{YarTweenGroup::Match3};
};

}  // namespace Games
