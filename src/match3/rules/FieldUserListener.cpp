#include "match3/rules/FieldUserListener.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "interface/PopupsManager.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/M3View.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldSwaps.h"
#include "match3/rules/IM3Level.h"
#include "match3/rules/IM3Panels.h"

namespace Games {

static constexpr float CellSelectingDelay = 2;
static constexpr std::string_view TouchSound = "m3_chip_touch_sound";

static bool AreNeighbors(const Cell* a, const Cell* b) {
    return std::abs(a->Col - b->Col) + std::abs(a->Row - b->Row) == 1;
}

// ---- Where touches count

void FieldUserListener::UpdateArea() {
    int left = FieldCells::Cols, top = FieldCells::Rows, right = -1, bottom = -1;
    for (const Cell* cell : Field->Cells->List) {
        if (!cell->Items.Has(ItemType::Bg)) continue;
        left = std::min(left, cell->Col), right = std::max(right, cell->Col);
        top = std::min(top, cell->Row), bottom = std::max(bottom, cell->Row);
    }
    if (const IntRect lifts = Field->Lifts->GetRectBounded(); lifts.width > 0) {
        left = std::min(left, lifts.x), right = std::max(right, lifts.x + lifts.width - 1);
        top = std::min(top, lifts.y), bottom = std::max(bottom, lifts.y + lifts.height - 1);
    }
    enabledArea = right < 0 ? IntRect() : IntRect{left, top, right - left + 1, bottom - top + 1};
}

IntRect FieldUserListener::GetCellsAreaForView() const {
    return {enabledArea.x, enabledArea.y, enabledArea.width - 1, enabledArea.height - 1};
}

bool FieldUserListener::IsEnabled(const Cell* cell) const {
    if (!cell) return false;
    const int col = cell->Col - enabledArea.x, row = cell->Row - enabledArea.y;
    const bool playable = col >= 0 && row >= 0 && col < enabledArea.width && row < enabledArea.height;
    return playable && (!Field->Level || Field->Level->AllowsCell(col, row));
}
Cell* FieldUserListener::FindEnabledCellByMousePos(Engine::Vec2 point) const {
    Cell* cell = Field->FindCellUnderMouse(point);
    return IsEnabled(cell) ? cell : nullptr;
}

/// A lesson that lights two different neighbours asks for their swap: the tap would use up one of them. Two alike have
/// only come to lie side by side.
bool FieldUserListener::FiresByTap(const Cell* cell) const {
    if (!cell->Cans().HitByDoubleClick()) return false;
    if (!Field->Level || !Field->Level->IsTeaching()) return true;
    return std::ranges::none_of(cell->Neighbors, [&](const Cell* neighbor) {
        return IsEnabled(neighbor) && neighbor->Chip && cell->Chip && neighbor->Chip->Type != cell->Chip->Type;
    });
}

// ---- On and off

void FieldUserListener::Start() {
    if (active) return;
    active = true;
    Game::Mouse->OnMouseDownListeners.Add(this, &FieldUserListener::OnMouseDown);
    Game::Mouse->OnMouseMoveListeners.Add(this, &FieldUserListener::OnMouseMove);
    Game::Mouse->OnMouseUpListeners.Add(this, &FieldUserListener::OnMouseUp);
    Game::Mouse->OnChangeListeners.Add(this, &FieldUserListener::OnMouseLock);
}

void FieldUserListener::Stop() {
    if (!active) return;
    active = false;
    StopPress();
    Deselect();
    selectorView.DisappearFast();
    pressView.DisappearFast();
    if (!Game::Mouse) return;  // the game is being emptied
    Game::Mouse->OnMouseDownListeners.Remove(this, &FieldUserListener::OnMouseDown);
    Game::Mouse->OnMouseMoveListeners.Remove(this, &FieldUserListener::OnMouseMove);
    Game::Mouse->OnMouseUpListeners.Remove(this, &FieldUserListener::OnMouseUp);
    Game::Mouse->OnChangeListeners.Remove(this, &FieldUserListener::OnMouseLock);
}

void FieldUserListener::Clear() {
    enabledArea = {};
    Stop();
}

void FieldUserListener::Lock() {
    StopPress();
    locks++;
    Deselect();
}

void FieldUserListener::Unlock() {
    if (locks <= 0) return Engine::Log::Error("FieldMouseListener already unlocked!");
    locks--;
}

bool FieldUserListener::Disabled() const {
    return locks > 0 || Game::Popups->CountOpened() > 0 || (optionsPanel && optionsPanel->Opened());
}

// ---- Touches

void FieldUserListener::OnMouseDown(Engine::Vec2 point) {
    if (Disabled()) return;
    Cell* cell = FindEnabledCellByMousePos(point);
    if (!cell) return;
    if (cellSelected && (!selectedChip || selectedChip != cellSelected->Chip)) Deselect();  // it has gone since
    if (!cellSelected || !AreNeighbors(cellSelected, cell)) return StartPress(cell);
    if (Field->Swaps->CanExecute(cellSelected, cell)) Game::Sounds->Play(TouchSound);
    TrySwap(cellSelected, cell);
}

void FieldUserListener::OnMouseMove(Engine::Vec2 point) {
    if (Disabled() || !mouseDownCell) return;
    Cell* cell = FindEnabledCellByMousePos(point);
    if (cell && AreNeighbors(mouseDownCell, cell)) TrySwap(mouseDownCell, cell);
}

void FieldUserListener::OnMouseUp(Engine::Vec2 point) {
    const Cell* pressed = mouseDownCell;
    if (!pressed) return;
    const bool stays = pressedChip == pressed->Chip;
    StopPress();
    if (Disabled()) return;
    Cell* cell = Game::Mouse->IsCanceled() ? nullptr : FindEnabledCellByMousePos(point);
    if (!cell || cell->Locked()) return Deselect();
    if (cell == pressed && !stays) return Deselect();  // nobody tapped what has come there under the finger
    // A finger that has come over a corner wanted a swap.
    if (FiresByTap(cell)) return cell == pressed ? HitCellByDoubleClick(cell) : Deselect();
    if (cell->Cans().TapEffect()) cell->PlayTapEffect();
    if (cell->Cans().Swap() && cell->Chip) Select(cell);
    else Deselect();
}

/// A finger that lifts while the lock is held isn't heard.
void FieldUserListener::OnMouseLock() {
    if (mouseDownCell && Game::Mouse->Locked()) StopPress();
}

/// The chip answers the finger before it is known what the finger wants.
void FieldUserListener::StartPress(Cell* cell) {
    StopPress();
    mouseDownCell = cell;
    Chip* chip = cell->Chip;
    pressedChip = chip;
    if (cell->Locked() || !cell->Cans().Swap() || !chip || !chip->View || chip->Moving) return;
    chip->Deformation->Hold(chip->View->SceneTransform, cell->Pos);
    pressView.AppearFast(cell);
    Game::Sounds->Play(TouchSound);
}

void FieldUserListener::StopPress() {
    mouseDownCell = nullptr;
    if (Item* chip = std::exchange(pressedChip, {}).Get()) static_cast<Chip*>(chip)->Deformation->LetGo();
    pressView.Disappear();
}

void FieldUserListener::TrySwap(Cell* from, Cell* to) {
    StopPress();
    Deselect();
    if (!Field->Swaps->CanExecute(from, to) || !Field->Swaps->Execute(from, to)) return;
    DoStep();
    if (Field->Level) Field->Level->OnMatch();
    Field->Statistics->FillCurrActionNotFull();
    Field->Statistics->SendAction(FieldActionType::Swap, 0);
}

void FieldUserListener::HitCellByDoubleClick(Cell* cell) {
    if (HasAny(cell->HardLocks, CellHardLocks::Hitting)) return;
    Deselect();
    DoStep();
    cell->Lock(CellLocks::Hitting);
    cell->Hit();
    if (Field->Level) Field->Level->OnMatch();
    Field->Statistics->FillCurrActionNotFull();
    Field->Statistics->SendAction(FieldActionType::DoubleClick, 0);
}

void FieldUserListener::DoStep() {
    Field->Steps->Dec();
    Field->OnStep();
}

// ---- The selected cell

void FieldUserListener::Select(Cell* cell) {
    cellSelected = cell;
    selectedChip = cell->Chip;
    pressView.AppearFast(cell);  // the finger's frame stays, and the selector lands on it
    selectorView.Appear(cell);
    cellSelectedTimer.Reset({this, &FieldUserListener::Deselect});
    cellSelectedTimer->Wait(CellSelectingDelay);
}

void FieldUserListener::Deselect() {
    if (!cellSelected) return;
    cellSelected = nullptr;
    cellSelectedTimer.Kill();
    if (!mouseDownCell) pressView.DisappearFast();
    selectorView.Disappear();
}

}  // namespace Games
