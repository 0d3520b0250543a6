/*
 * Decides when a disabled item shooter still gives stones by counting finished moves. While the
 * base shooter is enabled, the overrides pass straight on to it. Otherwise OnStep adds
 * CountToCreate on the moves that CanAccumulate picks, and a cancelled emission gives its stone
 * back to the count.
 */
#include "match3/items/stones/StoneShooter.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/items/emitters/EmitterShooters.h"
#include "match3/rules/FieldSteps.h"

namespace Games {

static ShooterKind<StoneShooter> stoneShooter(ItemType::Stone);

void StoneShooter::Read(const Engine::Json& json) {
    ItemShooter::Read(json);
    CountToCreate = ReadCount(json["CountToCreate"]);
    StepsDelay = ReadCount(json["StepsDelay"]);
    StepsInterval = ReadCount(json["StepsInterval"]);
}

Engine::Json StoneShooter::CreateJson() const {
    return ItemShooter::CreateJson()
        .Set("CountToCreate", CountToCreate)
        .Set("StepsDelay", StepsDelay)
        .Set("StepsInterval", StepsInterval);
}

// With StepsDelay 3 and StepsInterval 2 it holds after moves 3, 5 and 7. An interval of 0 means
// each move from the delay on, and is tested before the remainder to avoid dividing by zero.
bool StoneShooter::CanAccumulate() const {
    const int since = Field->Steps->Done() - StepsDelay;
    if (CountToCreate < 1 || since < 0) return false;
    return since == 0 || StepsInterval == 0 || since % StepsInterval == 0;
}

void StoneShooter::OnStep() {
    if (ItemShooter::IsDisabled() && CanAccumulate()) CountToShoot += CountToCreate;
}

void StoneShooter::UpdateCountToShoot() {
    if (!ItemShooter::IsDisabled()) ItemShooter::UpdateCountToShoot();
}

void StoneShooter::OnCancelEmit(const Chip* chip) {
    if (!ItemShooter::IsDisabled()) ItemShooter::OnCancelEmit(chip);
    else if (TakeBack(chip)) CountToShoot++;
}

}  // namespace Games
