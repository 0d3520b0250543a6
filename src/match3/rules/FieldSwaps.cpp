#include "match3/rules/FieldSwaps.h"
#include "match3/board/Cell.h"

namespace Games {

bool FieldSwaps::CanExecute(const Cell* from, const Cell* to) const {
    auto may = [](const Cell* cell) { return cell && !cell->Locked() && cell->Cans().Swap(); };
    return may(from) && may(to) && (from->Chip || to->Chip);
}

Swap& FieldSwaps::CreateSwap() {
    for (auto& swap : swaps)
        if (!swap->Executing) return *swap;
    return *swaps.emplace_back(new Swap(Field));
}

void FieldSwaps::Clear() {
    for (auto& swap : swaps) swap->Clear();
}

}  // namespace Games
