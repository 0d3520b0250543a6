/*
 * Feeds candies to the board through the emitters, led by the goal's remaining count and the
 * number of candies among the falling chips. Prepare has to come first, as it fixes the limit on
 * the field and finds the goal.
 */
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/items/emitters/EmitterShooters.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

/// Brings as many candies as the goal still asks for, and never more at once than the level began with.
class CandyShooter final : public Shooter {
public:
    void Read(const Engine::Json& json) override { enabled = json["Enabled"].Bool(); }
    Engine::Json CreateJson() const override {
        return enabled ? Engine::Json::Object().Set("Enabled", true) : Engine::Json();
    }
    bool IsDisabled() const override { return !enabled; }

    void Prepare() override {
        maxCountOnField = Field->Cells->CountWith(ItemType::Candy);
        task = Field->Tasks->FindDestroyItems(ItemType::Candy);
        // With a goal of 10 and 3 candies on the board at the start, 7 are left to bring.
        LeftCount = std::max(0, CalcWanted() - maxCountOnField);
    }
    void TryShoot() override {
        const int wanted = CalcWanted(), there = CalcCountOnField();
        // If 10 are wanted, the limit is 3 and 1 is there, 2 are shot. If only 2 are wanted, 1 is.
        CountToShoot = there < wanted ? std::min(wanted, maxCountOnField) - there : 0;
        Shooter::TryShoot();
        // Counted afresh, because the shooting above may have added candies.
        LeftCount = wanted - CalcCountOnField();
    }
    Chip* CreateChip() override { return Field->Items->Create<Chip>(ItemType::Candy); }

private:
    // Without a goal, one candy is kept wanted.
    int CalcWanted() const { return task ? task->Count : 1; }
    int CalcCountOnField() const {
        const auto& chips = Field->Faller->Chips;
        return int(
            std::ranges::count_if(chips, [](const Chip* chip) { return chip && chip->Type == ItemType::Candy; }));
    }

    bool enabled = false;
    int maxCountOnField = 0;
    const Task* task = nullptr;  // lives as long as the level
};

static ShooterKind<CandyShooter> candyShooter(ItemType::Candy);

}  // namespace Games
