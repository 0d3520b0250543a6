#pragma once
#include "engine/Json.h"
#include "match3/board/ItemType.h"

namespace Games {

class Chip;
class EmitterRule;
class Field;

/// Turns some of a rule's new chips into special ones.
class EmitterShooters {
public:
    EmitterShooters(Games::Field*, EmitterRule*) {}

    void Read(const Engine::Json&) {}
    Engine::Json CreateJson() const { return {}; }
    bool IsEmpty() const { return true; }
    void Prepare() {}
    void OnStep() {}
    void TryShoot() {}
    /// That chip never came onto the board.
    void OnCancelEmit(Chip*) {}
    int CalcLayers(ItemType) const { return 0; }
    void Clear() {}
};

}  // namespace Games
