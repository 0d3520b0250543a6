/*
 * Swaps some of a drop's new, still colourless chips for special items. TryShoot works out how
 * many are wanted, gathers the places in the faller that qualify, and fills randomly drawn ones
 * until the count or the places run out. ItemShooter adds the bookkeeping: a limit for the level,
 * a limit for the board, and ids by which a cancelled chip is given back.
 */
#include "match3/items/emitters/Shooter.h"
#include "engine/Random.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldFaller.h"
#include <climits>

namespace Games {

void Shooter::TryShoot() {
    if (CountToShoot < 1) return;
    FindEnabledCells();
    for (; CountToShoot > 0 && !enabledCells.empty(); CountToShoot--) ShootChip();
}

void Shooter::FindEnabledCells() {
    enabledCells.clear();
    for (int i = 0; i < FieldCells::Count; i++) {
        const Chip* chip = Field->Faller->Chips[i];
        // Chips that already have a colour, carry a rider or come from another rule are left
        // alone. Once swapped, a chip is no longer a SimpleChip, so the next shooter can't take
        // its place.
        if (chip && chip->Type == ItemType::SimpleChip && chip->Color == 0 && chip->Path->Emitted &&
            chip->Path->Rule == Rule && chip->Items.Count() == 0)
            enabledCells.push_back(i);
    }
}

/// The new chip falls just as the old one would have.
void Shooter::ShootChip() {
    Chip* chip = CreateChip();
    const int drawn = Engine::Random::Range(0, int(enabledCells.size()));
    Chip*& place = Field->Faller->Chips[enabledCells[drawn]];
    // Each place is used once; the list isn't gathered again within a drop.
    enabledCells.erase(enabledCells.begin() + drawn);
    Chip* old = std::exchange(place, chip);
    // The new chip needs the old one's path before the old one is killed, since the path holds its
    // emitter and rule.
    chip->SwapPaths(old);
    old->Kill();
}

void ItemShooter::Read(const Engine::Json& json) {
    Limit = ReadCount(json["Limit"]);
    LeftCount = std::max(0, Limit);
    MaxCountOnField = ReadCount(json["MaxCountOnField"]);
}

Engine::Json ItemShooter::CreateJson() const {
    return Engine::Json::Object().Set("Limit", Limit).Set("MaxCountOnField", MaxCountOnField);
}

int ItemShooter::CalcCountOnField() const { return Field->Cells->CountWith(ItemType); }

void ItemShooter::UpdateCountToShoot() {
    CountToShoot = Limit > 0 ? std::max(0, Limit - CreatedNum) : INT_MAX;
    // With a limit of 10, 8 made, and 2 of at most 3 on the board, this gives min(2, 1) = 1. A
    // board over its maximum gives a negative count, which shoots nothing.
    if (MaxCountOnField > 0) CountToShoot = std::min(CountToShoot, MaxCountOnField - CalcCountOnField());
}

void ItemShooter::TryShoot() {
    // Forgets the last drop's ids, so that OnCancelEmit takes back chips of the present drop
    // alone.
    shot.clear();
    UpdateCountToShoot();
    Shooter::TryShoot();
}

Chip* ItemShooter::CreateChip() {
    Chip* chip = Field->Items->Create<Chip>(ItemType);
    chip->SetPower(ItemPower);
    shot.push_back(chip->Id);
    LeftCount = std::max(0, Limit - ++CreatedNum);
    return chip;
}

bool ItemShooter::TakeBack(const Chip* chip) { return std::erase(shot, chip->Id) > 0; }

void ItemShooter::OnCancelEmit(const Chip* chip) {
    if (!TakeBack(chip)) return;
    // With a limit of 5 and 3 made, LeftCount goes from 2 back to 3. TakeBack has erased the id,
    // so a second cancel of the same chip changes nothing.
    LeftCount = std::max(0, Limit - --CreatedNum);
}

}  // namespace Games
