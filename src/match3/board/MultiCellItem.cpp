/*
 * Spreads one item over Size.x by Size.y cells. The head creates the parts and keeps them in
 * Children, and each part points back through Parent. Calls that concern the whole item go to the
 * head, which runs over the parts with ForAll; a part by itself only holds its cell and passes
 * hits on. Clear breaks the links on both sides, because pieces are reused.
 */
#include "match3/board/MultiCellItem.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemSettings.h"
#include "match3/items/spinners/SpinnerTarget.h"

namespace Games {

void MultiCellItem::CreateParts(Games::Cell*) {
    for (int y = 0; y < Size.y; y++)
        for (int x = 0; x < Size.x; x++) {
            // The head covers this place itself. A 2 × 2 item gets parts at (1, 0), (0, 1) and (1,
            // 1).
            if (x == 0 && y == 0) continue;
            auto* part = Field->Items->Create<MultiCellItem>(Type);
            part->Parent = this;
            part->RelativePosition = {x, y};
            Children.push_back(part);
        }
}

void MultiCellItem::AddToCell(Games::Cell* cell) {
    // The head places its parts, so a part ignores the call.
    if (Parent) return;
    Item::AddToCell(cell);
    for (MultiCellItem* part : Children)
        if (Games::Cell* own =
                Field->Cells->Find(cell->Col + part->RelativePosition.x, cell->Row + part->RelativePosition.y))
            part->Item::AddToCell(own);
}

void MultiCellItem::RemoveFromCell() {
    // A part may have found no cell, or have left it already.
    if (Cell) Item::RemoveFromCell();
}

void MultiCellItem::RemoveFromCellAll() {
    GetHead()->ForAll([](MultiCellItem* piece) { piece->RemoveFromCell(); });
}

void MultiCellItem::Clear() {
    // The delayed unlock holds `this`; it must not run once the piece serves another item.
    fallingTween.Kill();
    Item::Clear();
    FallerCellLocker.TryStop(Field);
    // Whoever stays must not find a recycled piece here.
    if (Parent) std::erase(Parent->Children, this);
    for (MultiCellItem* part : Children) part->Parent = nullptr;
    Parent = nullptr;
    Children.clear();
    RelativePosition = {0, 0};
}

// Goes from the last part to the head: a part that clears itself drops out of Children, and the
// indices still to come don't shift.
void MultiCellItem::KillAll() {
    GetHead()->ForAll([](MultiCellItem* piece) { piece->Item::Kill(); });
}

bool MultiCellItem::CreateJson(ItemJson& json) const { return IsHead() && Item::CreateJson(json); }

void MultiCellItem::Hit() {
    // A copy, taken before the cancel, so that the head gets the hit as it was.
    const Hitting hitting = CellHitting->Hitting;
    CellHitting->CancelHit();
    GetHead()->HitHead(hitting, this);
}

void MultiCellItem::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) {
    // The head answers for its parts, so targets aren't listed twice.
    if (Parent || !Cell || Settings().TargetMass <= 0) return;
    const std::uint8_t count = SpinnerTarget::Limit(GetSpinnersTotal());
    auto add = [&](const MultiCellItem* piece, unsigned headId) {
        if (!piece->Cell) return;
        targets.push_back({.ItemId = piece->Id,
            .HeadId = headId,
            .SpinnersMax = count,
            .SpinnersMaxHead = count,
            .Mass = Settings().TargetMass,
            .Col = std::uint8_t(piece->Cell->Col),
            .Row = std::uint8_t(piece->Cell->Row)});
    };
    // HeadId 0 marks the head itself; parts carry the head's Id.
    add(this, 0);
    for (const MultiCellItem* part : Children) add(part, Id);
}

void MultiCellItem::AddFoodTarget(std::vector<SpinnerTarget>& targets) const {
    if (Parent || Settings().TargetMass <= 0) return;
    for (const Item* chip : Field->Items->Find(ItemType::SimpleChip)) {
        if (!chip->Cell || chip->Color != Color) continue;
        targets.push_back({.ItemId = chip->Id,
            .SpinnersMax = 1,
            .Mass = Settings().TargetMass,
            .Col = std::uint8_t(chip->Cell->Col),
            .Row = std::uint8_t(chip->Cell->Row)});
        // One chip is enough: the first of this colour that lies in a cell.
        return;
    }
}

void MultiCellItem::GetUsedCells(std::vector<Games::Cell*>& used) const {
    for (const MultiCellItem* part : Children) used.push_back(part->Cell);
    Item::GetUsedCells(used);
}

void MultiCellItem::LockFalling(float time) {
    ForAll([this](MultiCellItem* piece) { piece->FallerCellLocker.TryStart(Field, piece->CellHitting); });
    // -1 stands for no time limit; the lock then stays until UnlockFalling or Clear.
    if (time != -1) UnlockFalling(time);
}

void MultiCellItem::UnlockFalling() {
    ForAll([this](MultiCellItem* piece) { piece->FallerCellLocker.TryStop(Field); });
}

void MultiCellItem::UnlockFalling(float time) {
    fallingTween.Reset();
    fallingTween->DoAfter(time, [this] { UnlockFalling(); });
}

}  // namespace Games
