/*
 * Creates a bonus for a cell, starts its flight and calls back once delay and duration have both
 * passed, by a timer of its own.
 */
#include "match3/rules/BonusSpreaderSpawner.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/bonuses/BonusChip.h"
#include <stdexcept>

namespace Games {

void BonusSpreaderSpawner::Spawn(Engine::Call<void(BonusSpreaderSpawner*)> callback) {
    // The stored callback doubles as the busy mark until Complete empties it.
    if (this->callback) throw std::logic_error("Try spawn already");
    this->callback = std::move(callback);
    auto* bonus = cell->Field->Items->Create<BonusChip>(item.ItemType);
    if (item.Color > 0) bonus->SetColor(item.Color);
    if (item.Power > 0) bonus->SetPower(item.Power);
    bonus->SetCreatingSoundEnabled(true);
    bonus->Create(cell, true, delay, duration, item.SpawnPosition);
    tween.Reset({this, &BonusSpreaderSpawner::Complete});
    tween->Wait(delay + duration);
}

// The member is emptied before the call, so the receiver may destroy this spawner, as
// FieldBonusesSpreader::OnSpawn does.
void BonusSpreaderSpawner::Complete() { std::exchange(callback, {})(this); }

}  // namespace Games
