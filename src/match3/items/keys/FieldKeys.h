#pragma once
#include "match3/board/FieldPart.h"

namespace Games {

class Chip;

/// The keys that ride on chips.
class FieldKeys : public FieldPart {
public:
    using FieldPart::FieldPart;

    void SetMaxNumOnField(int max) {}
    void CreateKeysAtStartLevel() {}
    void TryShoot() {}
    void OnCancelEmit(Chip* chip) {}
    void TryFindAndHitKey(Chip* chip) {}
    int NumOnField() const { return 0; }
    /// Some of them go to the player without a blast.
    void CollectSkipExplosion(int count) {}
    int NumCollected() const { return 0; }
    void Clear() {}
};

}  // namespace Games
