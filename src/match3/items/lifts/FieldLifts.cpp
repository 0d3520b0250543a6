/*
 * Owns the lift groups and takes them through a move together. TryDirty marks a kind of group,
 * with a switch or without, and tells the field; Move then lifts the floor pieces off their cells,
 * waits for switches to play out if need be, and starts the groups. The last group to arrive leads
 * to OnMoveComplete, which sets everything down, removes the groups whose switch is used up and
 * redraws the board. The dirty flags say throughout which groups take part, so they are cleared at
 * the very end.
 */
#include "match3/items/lifts/FieldLifts.h"
#include "engine/Log.h"
#include "match3/board/CellBg.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/butterflies/FieldButterflies.h"
#include "match3/items/candies/Receiver.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/lifts/Lift.h"
#include "match3/items/lifts/LiftGroup.h"
#include "match3/items/lifts/LiftSwitch.h"
#include "match3/items/loaches/Loach.h"
#include "match3/items/sand/Sand.h"
#include <stdexcept>

namespace Games {

FieldLifts::FieldLifts(Games::Field* field) : FieldPart(field) {}
// Defined here, where LiftGroup is a complete type, as the unique_ptrs in the header need it to
// delete their groups.
FieldLifts::~FieldLifts() = default;

void FieldLifts::Read(const FieldJson& json) {
    for (const LiftGroupJson& record : json.Lifts) {
        if (record.Steps.empty()) continue;
        auto group = std::make_unique<LiftGroup>(Field);
        group->Read(record);
        // Must come before FindFault, which checks the lifts gathered here.
        group->RefillLifts();
        // The editor takes groups with faults, so that they can be worked on. In play the first
        // group of a number is kept and a later one refused.
        if (const char* fault = Field->Editing ? nullptr
                : FindGroup(record.Id)         ? "there is another of its number"
                                               : group->FindFault()) {
            Engine::Log::Error("Level: lift group {0} stands still: {1}", record.Id, fault);
            // LiftGroup::Clear kills the lifts in its list; an emptied list leaves them on the
            // board when the group is dropped.
            group->Lifts.clear();
            continue;
        }
        groups.push_back(std::move(group));
    }
}

std::vector<LiftGroupJson> FieldLifts::CreateJson() const {
    std::vector<LiftGroupJson> records;
    for (const auto& group : groups) records.push_back(group->CreateJson());
    return records;
}

LiftGroup* FieldLifts::FindGroup(int id) const {
    auto found = std::ranges::find_if(groups, [id](const auto& group) { return group->Id == id; });
    return found == groups.end() ? nullptr : found->get();
}

void FieldLifts::Prepare() {
    if (groups.empty()) return;
    int color = 0;
    for (const Cell* cell : Field->Cells->List) {
        auto* lever = static_cast<LiftSwitch*>(cell->Items.Get(ItemType::LiftSwitch));
        if (!lever) continue;
        // Colours count up from 1 in the order of the cells: the second lever found and all its
        // groups get 2. LiftBordersView knows nine of them.
        lever->SetColor(++color);
        for (int id : lever->LiftGroupsIds) {
            LiftGroup* group = FindGroup(id);
            if (!group) continue;
            group->SetSwitcher(lever);
            // Locked groups are passed over by TryDirty and EachEnabledGroup until something
            // unlocks them.
            group->Locked = true;
            group->SetLiftsColor(color);
        }
    }
}

void FieldLifts::TryDirty(bool switchable) {
    // A flag set during a move would bring in groups that haven't taken up their riders, and
    // OnMoveComplete would wipe it anyway.
    if (moving) throw std::logic_error("Cant Dirty lifts while Moving Lifts!");
    // Without an unlocked group of this kind there is nothing to move, and the field isn't
    // troubled.
    if (std::ranges::none_of(
            groups, [=](const auto& group) { return !group->Locked && group->Switchable() == switchable; }))
        return;
    (switchable ? dirtySwitchable : dirtyNormal) = true;
    Field->SetDirtyLifts();
}

// Visits the unlocked groups whose kind is marked. Both kinds may be marked, and then they move
// together.
template <class F> void FieldLifts::EachEnabledGroup(F&& visit) const {
    for (const auto& group : groups)
        if (!group->Locked && (group->Switchable() ? dirtySwitchable : dirtyNormal)) visit(*group);
}

// ---- A move

void FieldLifts::Move() {
    moving = true;
    userLocker.TryStart(Field);
    const float duration = Field->Settings.LiftSwitchOffDuration;
    bool waits = false;
    EachEnabledGroup([&](LiftGroup& group) {
        group.PrepareMoving();
        // Groups may share a switch: the first starts its animation and gets true, the second
        // finds it playing and gets false. With |= each is still asked, and one true is enough to
        // wait.
        if (dirtySwitchable) waits |= group.TryPlaySwitcherAnimOff(duration);
    });
    for (Cell* cell : Field->Cells->List) cell->Lock(CellLocks::Lifting);
    if (!waits) return MoveReally();
    timer.Reset({this, &FieldLifts::MoveReally});
    timer->Wait(duration);
}

void FieldLifts::MoveReally() {
    timer.Kill();
    // The lifts are off their cells by now, so fixed emitters and receivers are shown as they look
    // without them. OnMoveComplete does this again once the lifts are down.
    RedrawStationary();
    EachEnabledGroup([this](LiftGroup& group) { group.Move({this, &FieldLifts::OnGroupCompleteMoving}); });
}

void FieldLifts::OnGroupCompleteMoving() {
    // Each group reports for itself. With two on the way, the first report finds the other still
    // moving and does nothing; the second ends the move.
    if (std::ranges::none_of(groups, [](const auto& group) { return group->Moving(); })) OnMoveComplete();
}

void FieldLifts::OnMoveComplete() {
    // Sets down every group before anything is removed or redrawn, so the steps below see the
    // board with riders in their new cells.
    EachEnabledGroup([](LiftGroup& group) { group.FinaliseMoving(); });
    if (dirtySwitchable) {
        RemoveSwitchableLifts();
        RedrawField();
    }
    RedrawStationary();
    for (Cell* cell : Field->Cells->List) cell->Refresh();
    Field->SetDirtySand();
    Field->SetDirtyLoach();
    // Has to wait until here: EachEnabledGroup and the removal above depend on these flags.
    moving = dirtyNormal = dirtySwitchable = false;
    userLocker.TryStop(Field);
}

void FieldLifts::RemoveSwitchableLifts() {
    std::erase_if(groups, [this](const auto& group) {
        // Groups still locked keep their place until their own switch is used up.
        if (!group->Switchable() || group->Locked) return false;
        for (const Lift* lift : group->Lifts)
            if (lift->View) Field->View->PlayParticles("LiftViewDestroy", lift->View->PosGlobal(), ViewDepth::Lifts);
        // Lets go of the switch while the group still exists; returning true then erases the
        // group.
        group->DestroySwitcher();
        return true;
    });
}

/// The floor where lifts were is floor like any other now.
void FieldLifts::RedrawField() {
    if (!Field->View->SceneObject) return;
    Field->CellsBorders->Clear();
    Field->CellsBorders->Construct();
    for (Sand* sand : Field->Items->Find<Sand>(ItemType::Sand)) sand->RedrawAfterLifts();
    Field->Butterflies->DirtyUpdate();
    // Draws just the floor that has no view yet; floor already drawn keeps its view.
    for (const Cell* cell : Field->Cells->List)
        if (CellBg* bg = cell->Items.Bg(); bg && !bg->View) bg->Draw(Field->View->SceneObject, cell->Pos);
}

void FieldLifts::RedrawStationary() {
    if (!Field->View->SceneObject) return;
    for (Emitter* emitter : Field->Items->Find<Emitter>(ItemType::Emitter))
        if (emitter->Stationary()) emitter->UpdateVisibility();
    for (Receiver* receiver : Field->Items->Find<Receiver>(ItemType::Receiver))
        if (receiver->Stationary) receiver->UpdateVisibility();
}

IntRect FieldLifts::GetRectBounded() const {
    // Starts inside out, so the first place sets all four bounds; a right of -1 at the end means
    // there was none.
    int left = FieldCells::Cols, top = FieldCells::Rows, right = -1, bottom = -1;
    for (const auto& group : groups)
        for (const Lift* lift : group->Lifts) {
            for (const LiftStepJson& step : group->Steps()) {
                // Counts from the cell where the lift stands, while a move counts from FirstCell.
                // The two agree until the first move. A lift at column 3, row 4 with offsets 0 and
                // 2 along the row gives left 3, right 5 and so a width of 3 and a height of 1.
                const int col = lift->Cell->Col + step.Di, row = lift->Cell->Row + step.Dj;
                left = std::min(left, col), right = std::max(right, col);
                top = std::min(top, row), bottom = std::max(bottom, row);
            }
            if (group->Snake) break;
        }
    return right < 0 ? IntRect() : IntRect{left, top, right - left + 1, bottom - top + 1};
}

void FieldLifts::Clear() {
    // Stops a move that still waits for a switch, so that MoveReally isn't called after the groups
    // have gone.
    timer.Kill();
    groups.clear();
    moving = dirtyNormal = dirtySwitchable = false;
    userLocker.TryStop(Field);
}

}  // namespace Games
