#pragma once
#include "match3/items/emitters/Shooter.h"

namespace Games {

/// The shooters of a rule, one of a kind at most. Kinds that need a class of their own register it where it is defined:
///     static ShooterKind<CandyShooter> candyShooter(ItemType::Candy);
class EmitterShooters {
public:
    using Maker = std::unique_ptr<Shooter> (*)();
    static void Register(ItemType type, Maker maker);

    EmitterShooters(Field* field, EmitterRule* rule) : field(field), rule(rule) {}

    void Read(const Engine::Json& json);
    Engine::Json CreateJson() const;
    bool IsEmpty() const { return shooters.empty(); }
    /// None when the rule has none of that kind.
    Shooter* Find(ItemType type) const;
    void Prepare();
    void OnStep();
    void TryShoot();
    void OnCancelEmit(const Chip* chip);
    /// Obstacle layers of that type that are still to come.
    int CalcLayers(ItemType type) const;
    void Clear() { shooters.clear(); }

private:
    struct Entry {
        ItemType type;
        std::unique_ptr<Shooter> shooter;
    };
    Field* field;
    EmitterRule* rule;
    std::vector<Entry> shooters;
};

template <class T> struct ShooterKind {
    explicit ShooterKind(ItemType type) {
        EmitterShooters::Register(type, [] { return std::unique_ptr<Shooter>(new T()); });
    }
};

}  // namespace Games
