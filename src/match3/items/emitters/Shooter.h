#pragma once
#include "engine/Json.h"
#include "match3/board/ItemType.h"
#include <memory>
#include <vector>

namespace Games {

class Chip;
class EmitterRule;
class Field;

/// A number of a level file, small enough to be added up.
inline int ReadCount(const Engine::Json& json) { return std::clamp(json.Int(), -100000, 100000); }

/// Turns some of the new plain chips of a rule into items of one kind, in each drop before the colours are chosen.
class Shooter {
public:
    Games::Field* Field = nullptr;
    EmitterRule* Rule = nullptr;
    int CountToShoot = 0;  // in this drop
    int LeftCount = 0;     // still to come in this level

    virtual ~Shooter() = default;
    virtual void Read(const Engine::Json& json) = 0;
    virtual Engine::Json CreateJson() const = 0;
    virtual bool IsDisabled() const = 0;
    virtual void Prepare() {}
    /// The player has moved.
    virtual void OnStep() {}
    virtual void TryShoot();
    virtual Chip* CreateChip() = 0;
    /// That chip never came onto the board.
    virtual void OnCancelEmit(const Chip* chip) {}

private:
    void FindEnabledCells();
    void ShootChip();
    std::vector<int> enabledCells;  // indexes
};

/// Keeps so many items on the board, brings so many in all, or both.
class ItemShooter : public Shooter {
public:
    const Games::ItemType ItemType;
    const int ItemPower;
    int MaxCountOnField = 0;  // 0 for any number
    int Limit = 0;            // over the whole level; below 0 for any number
    int CreatedNum = 0;

    ItemShooter(Games::ItemType type, int power) : ItemType(type), ItemPower(power) {}
    void Read(const Engine::Json& json) override;
    Engine::Json CreateJson() const override;
    bool IsDisabled() const override { return Limit == 0 && MaxCountOnField <= 0; }
    void TryShoot() override;
    Chip* CreateChip() override;
    void OnCancelEmit(const Chip* chip) override;
    virtual void UpdateCountToShoot();
    int CalcCountOnField() const;

protected:
    /// Whether it has made that one in this drop: queues and other rules bring such items too.
    bool TakeBack(const Chip* chip);

private:
    std::vector<unsigned> shot;  // ids of this drop's items
};

}  // namespace Games
