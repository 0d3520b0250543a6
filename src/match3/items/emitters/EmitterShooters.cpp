/*
 * Builds a rule's shooters from level data and passes the calls of play on to them. Read walks
 * Kinds, so the table and not the level file sets the order in which they shoot, and an earlier
 * kind has first claim on the free chips. Kinds with a registered maker get a class of their own,
 * the others an ItemShooter.
 */
#include "match3/items/emitters/EmitterShooters.h"
#include "engine/Log.h"
#include "match3/board/ItemsFactory.h"

namespace Games {

/// In the order in which they shoot. Layers are those that one such item brings.
static constexpr struct {
    ItemType type;
    const char* key;
    int power, layers;
} Kinds[] = {{ItemType::Stone, "Stone", 0, 1}, {ItemType::Snail, "Snail", 0, 1}, {ItemType::Candy, "Candy", 0, 1},
    {ItemType::Coconut, "Coconut", 3, 3}, {ItemType::TinCan, "TinCan", 2, 2}};

// Constant initialisation matters here: other files' static objects register their makers in an
// order that isn't fixed, and a later set-up of this table would wipe them.
static constinit EmitterShooters::Maker makers[ItemTypesCount]{};  // filled before main

void EmitterShooters::Register(ItemType type, Maker maker) { makers[int(type)] = maker; }

void EmitterShooters::Read(const Engine::Json& json) {
    for (const auto& kind : Kinds) {
        const Engine::Json& record = json[kind.key];
        if (!record.IsObject()) continue;
        std::unique_ptr<Shooter> shooter;
        if (Maker maker = makers[int(kind.type)]) shooter = maker();
        else shooter = std::make_unique<ItemShooter>(kind.type, kind.power);
        // Field and rule are set before Read, so a shooter can use them while reading.
        shooter->Field = field;
        shooter->Rule = rule;
        shooter->Read(record);
        // Comes before the factory check, so a disabled kind that can't be made yet logs no error.
        if (shooter->IsDisabled()) continue;
        if (ItemsFactory::Has(kind.type)) shooters.push_back({kind.type, std::move(shooter)});
        else Engine::Log::Error("Level: emitters can't shoot {0} yet", kind.type);
    }
}

// Absent and disabled kinds leave no key, and Read passes over a missing key.
Engine::Json EmitterShooters::CreateJson() const {
    Engine::Json json = Engine::Json::Object();
    for (const auto& kind : Kinds)
        if (const Shooter* shooter = Find(kind.type); shooter && !shooter->IsDisabled())
            json.Set(kind.key, shooter->CreateJson());
    return json;
}

Shooter* EmitterShooters::Find(ItemType type) const {
    for (const Entry& entry : shooters)
        if (entry.type == type) return entry.shooter.get();
    return nullptr;
}

void EmitterShooters::Prepare() {
    for (Entry& entry : shooters) entry.shooter->Prepare();
}
void EmitterShooters::OnStep() {
    for (Entry& entry : shooters) entry.shooter->OnStep();
}
void EmitterShooters::TryShoot() {
    for (Entry& entry : shooters) entry.shooter->TryShoot();
}
void EmitterShooters::OnCancelEmit(const Chip* chip) {
    for (Entry& entry : shooters) entry.shooter->OnCancelEmit(chip);
}

// Four coconuts still to come make 4 * 3 = 12 layers. An ItemShooter without a limit keeps
// LeftCount at 0 and adds nothing here, though it may go on shooting.
int EmitterShooters::CalcLayers(ItemType type) const {
    const Shooter* shooter = Find(type);
    if (!shooter) return 0;
    for (const auto& kind : Kinds)
        if (kind.type == type) return shooter->LeftCount * kind.layers;
    return 0;
}

}  // namespace Games
