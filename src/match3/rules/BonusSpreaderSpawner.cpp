#include "match3/rules/BonusSpreaderSpawner.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/bonuses/BonusChip.h"
#include <stdexcept>

namespace Games {

void BonusSpreaderSpawner::Spawn(Engine::Call<void(BonusSpreaderSpawner*)> callback) {
    if (Callback) throw std::logic_error("Try spawn already");
    Callback = std::move(callback);
    auto* bonus = Cell->Field->Items->Create<BonusChip>(Item.ItemType);
    if (Item.Color > 0) bonus->SetColor(Item.Color);
    if (Item.Power > 0) bonus->SetPower(Item.Power);
    bonus->SetCreatingSoundEnabled(true);
    bonus->Create(Cell, true, Delay, Duration, Item.SpawnPosition);
    Tween.Reset({this, &BonusSpreaderSpawner::Complete});
    Tween->Wait(Delay + Duration);
}

void BonusSpreaderSpawner::Complete() { std::exchange(Callback, {})(this); }

}  // namespace Games
