#pragma once
#include "match3/board/FieldCells.h"
#include "match3/rules/Hint.h"

namespace Games {

/// Looks for possible moves, and shows the best one to a player who waits.
class FieldHints : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// True when a hint is shown from now on, or none is needed because a bonus can be tapped.
    bool TryStartEnabledHint();
    /// When nothing else is left: two suns side by side, or any sun.
    bool TryStartAdditionalEnabledHint();
    /// Would some swap make a match? Works on any grid of match colours.
    bool HasEnabledSwap(Grid<int>& colors, bool enabledSunsToSwap) const;
    bool HasEnabledBonuses() const;
    /// The strongest shape that exchanging the two colours makes; None without one. The grid stays as it is.
    static ItemType CalcMatchTypeAfterSwap(Grid<int>& colors, const Cell* from, const Cell* to);

    bool AfterReShuffle() const { return afterReShuffle; }
    void SetAfterReshuffle(bool to) { afterReShuffle = to; }
    const Hint& Current() const { return hint; }
    void Stop() { hint.Stop(); }
    void Clear() override;

private:
    struct Pair {
        Cell *from = nullptr, *to = nullptr;
    };
    enum Kind { Simple, WithEmpty, WithBonus, NoKind };
    enum Class { Sun, Bomb, Light, Spinner, Any, ClassesCount };
    using Found = Pair[NoKind][ClassesCount];
    static Kind CalcKind(const Cell* from, const Cell* to);
    void Try(Cell* from, Cell* to, Found& found);
    static Pair ChooseBest(const Found& found);

    Hint hint;
    bool hasSun = false, afterReShuffle = false;
    Pair sunsPair;
};

}  // namespace Games
