#pragma once
#include "match3/board/ItemX4.h"
#include <array>

namespace Games {

/// An item of 2 × 2 cells with something coloured in each. One blast takes one thing: a match or a sun the nearest of
/// its own colour, any other the one it struck, or else one that it also reached.
class ItemX4Colored : public ItemX4 {
public:
    static constexpr int ColorsCount = 4;
    /// From the head, row by row; 0 for none.
    std::array<int, ColorsCount> Colors{};

    using ItemX4::SetColor;
    void SetColor(int position, int color) {
        Colors[std::size_t(position)] = color >= 0 && color <= ColorsCount ? color : 0;
    }

    void Clear() override;
    bool CreateJson(ItemJson& json) const override;
    void HitHead(const Hitting& hitting, MultiCellItem* part) override;
    void GetSpinnerTarget(std::vector<SpinnerTarget>& targets) override;

protected:
    virtual bool Has(int position) const { return Colors[std::size_t(position)] > 0; }
    /// Takes what lies there.
    virtual void HitReally(int position) = 0;
    bool ColorsAreEmpty() const;

private:
    const MultiCellItem* PartAt(int position) const { return position ? Children[std::size_t(position - 1)] : this; }
    int FindNearestColor(const Hitting& hitting, int struck) const;
    int FindOther(const Hitting& hitting, const Games::Cell* struck) const;
};

}  // namespace Games
