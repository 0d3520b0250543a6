#pragma once
#include "match3/board/FieldPart.h"
#include "match3/rules/Swap.h"
#include <memory>

namespace Games {

/// Which cells may swap, and the swaps under way.
class FieldSwaps : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// Whether they are neighbours is the caller's matter.
    bool CanExecute(const Cell* from, const Cell* to) const;
    /// True when the move stands.
    bool Execute(Cell* from, Cell* to) { return CreateSwap().Execute(from, to); }
    void Clear() override;

private:
    Swap& CreateSwap();
    std::vector<std::unique_ptr<Swap>> swaps;  // the idle ones serve again
};

}  // namespace Games
