#pragma once
#include "match3/board/FieldCells.h"
#include "match3/items/emitters/EmitterShooters.h"

namespace Games {

struct EmitterRuleJson;

/// Which colours the chips of some emitters take. The pickers weigh them against the colours around a cell.
class EmitterRule {
public:
    int Id = 0;
    std::vector<int> Colors;  // one that stands there twice counts twice; never empty
    EmitterShooters Shooters;

    explicit EmitterRule(Field* field) : Shooters(field, this) {}
    void Read(const EmitterRuleJson& json);
    EmitterRuleJson CreateJson() const;
    void Clear() { Shooters.Clear(); }

    int GetColorRandom() const;
    /// One that touches none of its kind if there is one, else one that makes no match.
    int GetColorNoMatchesHard(const Grid<int>& colors, int col, int row) const;
    /// One that makes no match.
    int GetColorNoMatchesSoft(const Grid<int>& colors, int col, int row) const;
    /// One that makes at most a plain line of three.
    int GetColorNoBonus(const Grid<int>& colors, int col, int row) const;

private:
    template <class F> int WalkBack(F&& fits) const;
};

}  // namespace Games
