#pragma once
#include "match3/items/bonuses/BonusChip.h"

namespace Games {

/// Hits every chip of one colour.
class Sun : public BonusChip {
public:
    int ColorToHit = 0;          // of the chip that it was swapped with; 0 lets it choose
    bool HitFieldFirst = false;  // it was swapped

    void Clear() override {
        ColorToHit = 0;
        HitFieldFirst = false;
        BonusChip::Clear();
    }
};

}  // namespace Games
