#pragma once
#include "match3/board/FieldPart.h"
#include <vector>

namespace Games {

class Cell;
class SnailPetardView;

/// The snails' petards in flight.
class FieldSnails : public FieldPart {
public:
    using FieldPart::FieldPart;

    /// It waits, hidden, for its Fly.
    SnailPetardView* CreatePetard(const Cell* cell, int color);
    void OnPetardComplete(SnailPetardView* petard);
    void Clear() override;

private:
    std::vector<SnailPetardView*> petards;
};

}  // namespace Games
