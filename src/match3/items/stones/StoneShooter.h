#pragma once
#include "match3/items/emitters/Shooter.h"

namespace Games {

/// Brings stones like other items, or so many after certain moves.
class StoneShooter final : public ItemShooter {
public:
    int CountToCreate = 0, StepsDelay = 0, StepsInterval = 0;

    StoneShooter() : ItemShooter(ItemType::Stone, 0) {}
    void Read(const Engine::Json& json) override;
    Engine::Json CreateJson() const override;
    bool IsDisabled() const override { return ItemShooter::IsDisabled() && CountToCreate <= 0; }
    void OnStep() override;
    void OnCancelEmit(const Chip* chip) override;
    void UpdateCountToShoot() override;

private:
    bool CanAccumulate() const;
};

}  // namespace Games
