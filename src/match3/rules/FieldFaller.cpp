/*
 * Plans a fall on flat arrays of the board, then moves the chips along their routes. Drop builds
 * the routes, lets emitters and keys shoot, has the new chips coloured and only then starts the
 * motion, which Move carries on frame by frame. The plan is made of sweeps, repeated until no chip
 * can go further. Chips holds the planned end positions, and the next plan uses it to find chips
 * that are still on their way.
 */
#include "match3/rules/FieldFaller.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/keys/FieldKeys.h"
#include "match3/items/teleports/Teleport.h"
#include "match3/rules/FieldColorizer.h"

namespace Games {

static constexpr int Cols = FieldCells::Cols, Count = FieldCells::Count;

/// The cell that many columns aside in the row above; -1 outside.
static int Above(int index, int aside = 0) {
    int col = index % Cols + aside;
    return index < Cols || col < 0 || col >= Cols ? -1 : index - Cols + aside;
}

FieldFaller::FieldFaller(Games::Field* field) : FieldPart(field) { waiting.reserve(Cols); }

void FieldFaller::TryDrop() {
    // Under a full lock nothing falls, but the maps are still rebuilt while destroyable emitters
    // are left, so that one whose cell can be fed another way goes.
    if (!Locked()) Drop();
    else if (NumDestroyableEmitters > 0) FillMapsAndDestroyEmitters();
}

void FieldFaller::Drop() {
    RuntimeFalling = true;
    FillPaths();
    Field->Emitters->TryShoot();
    Field->Keys->TryShoot();
    Field->Colorizer->Colorize();
    StartMoving();
}

void FieldFaller::Clear() {
    moving = false;
    for (Chip*& chip : Chips)
        if (Chip* planned = std::exchange(chip, nullptr); planned && planned->Field == Field && planned->Moving)
            planned->Kill();
    waiting.clear();
    locksMap.Fill(0);
    locksAll = 0;
}

// ---- Locks

void FieldFaller::UnlockCell(int col, int row) {
    int& locks = locksMap(col, row);
    if (locks <= 0) return Engine::Log::Error("FieldFaller already unlocked cell ({0}, {1})!", col, row);
    // Locks nest: with two on a cell, the first to leave brings the count to 1 and changes
    // nothing, the second marks the field dirty.
    if (--locks == 0) Field->SetDirty();
}

void FieldFaller::Unlock() {
    if (locksAll <= 0) return Engine::Log::Error("FieldFaller already unlocked!");
    if (--locksAll == 0) Field->SetDirty();
}

// ---- The plan

void FieldFaller::FillPaths() {
    // The order matters: the old plan is needed to find the chips under way, and FillMapsUnder
    // works with the emitters that are left after DestroyEmitters.
    ClearChips();
    FillMapsAndDestroyEmitters();
    FillMapsUnder();
    while (Sweep()) {
    }
}

void FieldFaller::ClearChips() {
    const auto& cells = Field->Cells->List;
    for (Cell* cell : cells) cell->PathsNext.clear();
    for (Chip* chip : Chips) {
        if (!chip || chip->Field != Field || !chip->Moving) continue;
        chip->Path->CellsNext.clear();
        // A chip that stands on a cell is picked up again from that cell at the end of this
        // method; only its route is dropped.
        if (chip->Cell) continue;
        // Hasn't come onto the board yet.
        if (chip->Type == ItemType::Candy && !chip->Path->Queued) {
            // Emit hands it out again before making a new one, so replanning doesn't exchange it
            // for another chip.
            waiting.push_back(chip);
            continue;
        }
        if (chip->Path->Emitted && chip->Path->Rule && chip->Type != ItemType::SimpleChip)
            chip->Path->Rule->Shooters.OnCancelEmit(chip);
        if (chip->Path->Emitted) Field->Keys->OnCancelEmit(chip);
        chip->Kill();
    }
    // The inner = assigns: Chips starts over from what stands on the cells now, and hasChip notes
    // whether that is anything.
    for (int i = 0; i < Count; i++) hasChip[i] = (Chips[i] = cells[i]->Chip);
}

void FieldFaller::FillMapsAndDestroyEmitters() {
    markedForever.fill(false);
    hasTeleports = false;
    NumDestroyableEmitters = 0;
    for (int i = 0; i < Count; i++) {
        const Cell* cell = Field->Cells->List[i];
        const ItemsContainer& items = cell->Items;
        const bool open = cell->Cans().Fall() && (cell->Locks == CellLocks::None || cell->Locks == CellLocks::Moving) &&
            !HasAny(cell->HardLocks, CellHardLocks::Fall);
        canMoveWithoutLocks[i] = open;
        canMove[i] = open && locksMap[i] == 0;

        Emitter* emitter = items.Emitter();
        if (emitter) emitter->Reset();
        underEmitter[i] = hasEmitter[i] = open && emitter;
        hasDestroyableEmitter[i] = open && emitter && emitter->Destroyable();
        // Counts emitters in closed cells as well, unlike the flag above, so that TryDrop goes on
        // looking after them.
        NumDestroyableEmitters += emitter && emitter->Destroyable();
        hasReceiver[i] = open && items.Has(ItemType::Receiver);

        auto otherEnd = [](const Teleport* end) {
            return end && end->Link && end->Link->Cell ? end->Link->Cell->Index : -1;
        };
        teleportIn[i] = otherEnd(items.TeleportIn());
        teleportOut[i] = otherEnd(items.TeleportOut());
        hasTeleports |= teleportIn[i] >= 0;
        // Picks at random which side will be tried first in this plan.
        diagonalOffsets[i] = Engine::Random::Range(0, 2) ? 1 : -1;
    }
    if (NumDestroyableEmitters > 0) DestroyEmitters();
}

void FieldFaller::DestroyEmitters() {
    FillCanBeFilled();
    for (int i = 0; i < Count; i++) {
        // An emitter goes when its cell can be fed without it. Of two in one open column with no
        // other source the upper stays, having nothing above it, and the lower goes, being fed by
        // the upper.
        if (!hasDestroyableEmitter[i] || !CanBeFilled(i, false)) continue;
        hasEmitter[i] = hasDestroyableEmitter[i] = underEmitter[i] = false;
        Field->Cells->List[i]->Items.Emitter()->Kill();
        NumDestroyableEmitters--;
        FillCanBeFilled();
    }
}

/// From the top, so that each cell finds those above it done.
void FieldFaller::FillCanBeFilled() {
    for (int i = 0; i < Count; i++) canBeFilled[i] = CanBeFilled(i, true);
}

bool FieldFaller::CanBeFilled(int index, bool byDestroyable) const {
    if (!canMove[index]) return false;
    // The entrance of a teleport may lie lower on the board, where the pass from the top hasn't
    // been yet, so an exit counts as fed without a look at it.
    if (teleportOut[index] >= 0 || Field->Cells->List[index]->Items.Has(ItemType::Lift)) return true;
    if (hasEmitter[index] && (byDestroyable || !hasDestroyableEmitter[index])) return true;
    for (int aside : {0, -1, 1})
        if (int above = Above(index, aside); above >= 0 && canBeFilled[above]) return true;
    return false;
}

void FieldFaller::FillMapsUnder() {
    for (int i = 0; i < Count; i++) {
        if (!hasEmitter[i]) continue;
        for (int at = i;;) {
            at = teleportIn[at] >= 0 ? teleportIn[at] : at + Cols;
            // Stopping at a marked cell also ends a ring of teleports. Falling locks are ignored
            // here: a column shut for a while still belongs to its emitter and takes nothing from
            // the sides.
            if (at >= Count || !canMoveWithoutLocks[at] || underEmitter[at]) break;
            underEmitter[at] = true;
        }
    }
    for (int i = 0; i < Count; i++) {
        int feeder = teleportOut[i] >= 0 ? teleportOut[i] : Above(i);
        topIndexes[i] = canMoveWithoutLocks[i] && feeder >= 0 && canMoveWithoutLocks[feeder] ? feeder : -1;
    }
}

/// Lets each chip go one cell at most; false when none could.
bool FieldFaller::Sweep() {
    // Marks last for one sweep and keep a chip from stepping twice in it; those in markedForever
    // last for the whole plan.
    marked = markedForever;
    bool any = false;
    for (;;) {
        // While something is emitted, one pass down follows and emitting is tried again. Only when
        // nothing comes do the straight steps run until they are used up, and then a single
        // diagonal one, since it may open a straight way that has to go first.
        bool moved = TryEmit();
        if (moved) {
            TryStepSomeChipDown();
        } else {
            while (TryStepSomeChipDown()) moved = true;
            if (TryStepSomeChipDiagonal()) moved = true;
        }
        if (!moved) return any;
        any = true;
    }
}

bool FieldFaller::TryEmit() {
    bool emitted = false;
    for (int i = 0; i < Count; i++) {
        if (!hasEmitter[i] || hasChip[i] || !canMove[i]) continue;
        Emit(i);
        emitted = true;
    }
    return emitted;
}

void FieldFaller::Emit(int index) {
    Emitter* emitter = Field->Cells->List[index]->Items.Emitter();
    // The queue has the first turn: it began before anything was shot.
    auto kept = emitter->HasQueued()
        ? waiting.end()
        : std::ranges::find_if(waiting, [=](const Chip* chip) { return chip->Path->Emitter == emitter; });
    Chip* chip;
    if (kept != waiting.end()) {
        chip = *kept;
        waiting.erase(kept);
    } else {
        chip = RuntimeFalling ? emitter->EmitChipWithItems() : emitter->EmitChip();
        // Only for a new chip: one from waiting was reported when it was made, and ClearChips
        // didn't take that back.
        Field->Keys->OnEmit(chip);
    }
    chip->CellPrev = nullptr;
    Reserve(chip, index, false);
}

void FieldFaller::Reserve(Chip* chip, int index, bool teleport) {
    // The route is written on both sides: the chip gets its next cell, and the cell gets the paths
    // that will cross it, in the order planned.
    chip->Path->CellsNext.push_back({index, teleport});
    Field->Cells->List[index]->PathsNext.push_back(chip->Path.get());
    Chips[index] = chip;
    hasChip[index] = marked[index] = true;
}

void FieldFaller::Step(int from, int to, bool teleport) {
    Chip* chip = std::exchange(Chips[from], nullptr);
    hasChip[from] = false;
    Reserve(chip, to, teleport);
}

/// A receiver keeps the chips that it takes.
bool FieldFaller::Catches(int index) {
    // Needs a chip at index. It also marks that chip, so callers ask it last, when nothing else
    // keeps the chip from going.
    if (!hasReceiver[index] || !Chips[index]->Cans().HitByReceiver()) return false;
    return marked[index] = true;
}

bool FieldFaller::TryStepSomeChipDown() {
    bool moved = false;
    auto ready = [this](int i) { return canMove[i] && hasChip[i] && !marked[i]; };
    if (hasTeleports)
        for (int i = Count - 1; i >= 0; i--) {
            const int exit = teleportIn[i];
            if (exit < 0 || !ready(i) || !canMove[exit] || hasChip[exit]) continue;
            const auto& route = Chips[i]->Path->CellsNext;
            if (std::ranges::any_of(route, [exit](const CellNext& next) { return next.Index == exit; })) {
                marked[i] = markedForever[i] = true;  // once round is enough
                continue;
            }
            Step(i, exit, true);
            moved = true;
        }
    // From the bottom up, so that a leaving chip makes room within the same pass: with chips in
    // rows 0 and 1 above a hole in row 2, the lower goes to 2 and then the upper to 1.
    for (int i = Count - Cols - 1; i >= 0; i--) {
        const int below = i + Cols;
        // A cell with a teleport's entrance lets chips out only through it, and an emitter's cell
        // takes none from above.
        if (!ready(i) || teleportIn[i] >= 0 || !canMove[below] || hasChip[below] || hasEmitter[below] || Catches(i))
            continue;
        Step(i, below, false);
        moved = true;
    }
    return moved;
}

bool FieldFaller::TryStepSomeChipDiagonal() {
    for (int i = Count - 1; i >= Cols; i--) {
        if (!canMove[i] || hasChip[i] || marked[i] || underEmitter[i] || IsChipFallingFromAbove(i)) continue;
        // The side that didn't feed this cell last goes first: after 1 the order is -1, 1. So the
        // two sides take turns while both have chips.
        for (int aside : {-diagonalOffsets[i], diagonalOffsets[i]}) {
            const int from = Above(i, aside);
            if (from < 0 || !canMove[from] || !hasChip[from] || marked[from] || Catches(from)) continue;
            Step(from, i, false);
            diagonalOffsets[i] = aside;
            return true;
        }
    }
    return false;
}

bool FieldFaller::IsChipFallingFromAbove(int index) const {
    // Feeders may form a ring through teleports: no way is longer than the board.
    int at = topIndexes[index];
    for (int steps = 0; steps < Count && at >= 0 && at != index; steps++, at = topIndexes[at]) {
        // Asked before the lock: a chip in a locked cell still counts as coming and holds the
        // sides back, while an empty locked cell ends the search and lets them feed.
        if (hasChip[at]) return true;
        if (!canMove[at]) return false;
    }
    return false;
}

void FieldFaller::MoveChipsToLastCell() {
    for (int i = 0; i < Count; i++)
        if (Chips[i]) Chips[i]->MoveToLastCell(Field->Cells->List[i]);
}

// ---- The motion

void FieldFaller::StartMoving() {
    const FieldSettings& settings = Field->Settings;
    moving = false;
    for (Chip* chip : Chips) {
        if (!chip) continue;
        if (chip->TryStartMoving()) chip->SetDelay(settings.DelayMin, settings.DelayMax);
        moving |= chip->Moving;
    }
    for (Cell* cell : Field->Cells->List) cell->TryStartMoving();
    dtMax = settings.DtMax();
}

void FieldFaller::Move() {
    // A long frame is cut short, so that chips don't leap ahead after a hitch.
    const float dt = std::min(Engine::Time::Delta(), dtMax);
    const FieldSettings& settings = Field->Settings;
    for (Chip* chip : Chips)
        if (chip && chip->Moving) chip->UpdateDelay(settings.DelayMin, settings.DelayMax);
    // Whoever is ahead moves first, so that who follows sees how far it has come.
    std::array<Chip*, Count> order;
    Flags listed{};
    int count = 0;
    auto list = [&](auto& self, Chip* chip) -> void {
        if (!chip || !chip->Moving) return;
        if (const Cell* cell = chip->Cell) {
            // Flagged before going deeper, so that chips following each other in a ring end the
            // recursion. In a falling column of three the lowest is listed first and the highest
            // last.
            if (std::exchange(listed[cell->Index], true)) return;
            self(self, cell->ChipPrev);
            const auto& next = chip->Path->CellsNext;
            if (!next.empty()) self(self, Field->Cells->List[next.front().Index]->Chip);
        }
        order[count++] = chip;
    };
    for (int i = Count - 1; i >= 0; i--) list(list, Chips[i]);
    moving = false;
    bool advanced = false;
    for (Chip* chip : std::span(order.data(), count)) {
        if (!chip->Moving) continue;
        moving = true;
        advanced |= chip->Move(dt);
    }
    // Chips were still under way, yet none got any further in this frame: the plan has stalled, so
    // the field is marked dirty.
    if (moving && !advanced) Field->SetDirty();
}

}  // namespace Games
