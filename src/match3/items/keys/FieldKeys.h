#pragma once
#include "engine/Event.h"
#include "match3/board/FieldPart.h"

namespace Games {

class Cell;
class Chip;
class Key;

/// Keeps up to a given number of keys on the board, each on a chip, and counts those that the player collects.
class FieldKeys : public FieldPart {
public:
    using FieldPart::FieldPart;

    Engine::Event<Key*> OnCollectListeners;

    /// 0: it adds none to those of the level file.
    void SetMaxNumOnField(int max) { maxNumOnField = max; }
    void CreateKeysAtStartLevel();
    /// Hangs keys on chips that have just come out of their emitters.
    void TryShoot();
    /// A key out of an emitter's queue.
    void OnEmit(const Chip* chip);
    /// That chip won't come, nor its key.
    void OnCancelEmit(const Chip* chip);
    /// For a chip that turns into a bonus.
    void TryFindAndHitKey(Chip* chip);
    void Collect(Key* key);
    /// Some of them go to the player without a blast.
    void CollectSkipExplosion(int count) { numCollected += count; }
    int NumOnField() const { return numCreated - numCollected; }
    int NumCollected() const { return numCollected; }
    void Clear() override { maxNumOnField = numCollected = numCreated = 0; }

private:
    bool Enabled() const { return maxNumOnField > 0; }
    bool CanCreateKeys() const { return NumOnField() < maxNumOnField; }
    void CreateKey(Cell* cell);

    int maxNumOnField = 0, numCollected = 0, numCreated = 0;
};

}  // namespace Games
