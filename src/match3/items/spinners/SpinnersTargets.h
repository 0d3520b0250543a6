#pragma once
#include "match3/board/FieldCells.h"
#include "match3/board/ItemType.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include <array>
#include <vector>

namespace Games {

/// What spinners can fly to, ranked for each bonus that they carry, and how many fly to each already.
class SpinnersTargets {
public:
    static constexpr int TaskMass = 1000, TaskMassVip = 2000;  // from the first on, a goal asks for it

    explicit SpinnersTargets(Field* field) : field(field) { targets.reserve(144); }

    /// Asks the goals and the items anew.
    void Refill();
    void Clear();
    /// A heavier one than the current target, or that one again, or the empty target when all are taken.
    SpinnerTarget FindBest(ItemType bonusType, const SpinnerTarget& current);
    bool IsEmpty() const { return targets.empty(); }
    bool Contains(unsigned itemId) const { return Find(itemId); }
    bool IsTask(unsigned itemId) const;

    void IncFlying(const SpinnerTarget& target);
    void DecFlying(const SpinnerTarget& target);

private:
    Field* const field;
    struct Known {                     // about an item, by its id
        int place = 0;                 // among the targets, from 1 on
        int aimed = 0, aimedHead = 0;  // spinners on their way to it, and to any part of it
        int limit = 0;                 // of aimedHead
    };
    struct Ranking {
        ItemType bonus;
        bool stale = true;
        std::vector<SpinnerTarget> targets;  // the heaviest first
    };

    Known& Of(unsigned itemId);
    const SpinnerTarget* Find(unsigned itemId) const;
    void AddFromTasks();
    void AddFromItems();
    void Merge(const SpinnerTarget& target, bool keepLimit);
    void FillMasses();
    int CalcMass(const SpinnerTarget& target, ItemType bonus) const;
    const std::vector<SpinnerTarget>& Rank(ItemType bonus);
    const SpinnerTarget* FindInRun(const SpinnerTarget* first, int count);
    bool StillStands(const SpinnerTarget& current) const;

    std::vector<SpinnerTarget> targets, offered;
    std::vector<Known> known;
    Grid<int> masses;
    std::array<Ranking, 4> rankings{{{ItemType::None}, {ItemType::Bomb}, {ItemType::LightH}, {ItemType::LightV}}};
};

}  // namespace Games
