#pragma once
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/items/spinners/PetardsTargets.h"
#include "match3/items/spinners/SpinnersTargets.h"
#include <vector>

namespace Games {

class SpinnerView;

/// The spinners in flight and what they aim at. Snails' petards share the count and have a ranking of their own.
class FieldSpinners : public FieldPart {
public:
    explicit FieldSpinners(Games::Field* field);
    ~FieldSpinners();

    void Prepare() override;
    void Clear() override;
    /// Spinners and petards in flight that have a target.
    int CountFlying() const { return countFlying; }

    /// Launches a spinner from a place on the board, with a new view when it brings none.
    void Fly(SpinnerView* view, Engine::Vec3 from, ItemType bonusType, Engine::Vec2 startDirection);
    void Fly(SpinnerView* view, const Cell* from, ItemType bonusType, Engine::Vec2 startDirection) {
        Fly(view, from->Pos, bonusType, startDirection);
    }

    /// The board has changed since the last question.
    void Refresh();
    SpinnerTarget FindTargetBest(ItemType bonusType, const SpinnerTarget& current) {
        return targets.FindBest(bonusType, current);
    }
    bool IsTargetTasks(unsigned itemId) const { return targets.IsTask(itemId); }
    bool ContainsTarget(unsigned itemId) const { return targets.Contains(itemId); }
    bool AnyTargets() const { return !targets.IsEmpty(); }
    /// The blast of the bonus that a spinner or petard carries; without one it hits that cell alone.
    void Blow(Cell* cell, ItemType bonusType, std::string_view sound);
    void IncFlying(const SpinnerTarget& target);
    void DecFlying(const SpinnerTarget& target);

    // For petards:
    Cell* FindTarget(ItemType bonusType, const Cell* except) { return petards.Find(bonusType, except); }
    bool IsCellEnabled(const Cell* cell) { return petards.IsEnabled(cell); }
    void IncFlying(const Cell* cell);
    void DecFlying(const Cell* cell);

private:
    void UpdateTargets();
    void UpdateDepths();
    void OnFlyComplete(SpinnerView* view);
    void StopUpdating();

    SpinnersTargets targets;
    PetardsTargets petards;
    std::vector<SpinnerView*> flies;
    OwnTween updatingTimer{YarTweenGroup::Match3};
    int countFlying = 0;
};

}  // namespace Games
