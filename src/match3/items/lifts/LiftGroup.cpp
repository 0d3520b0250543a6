/*
 * Moves the lifts of one group through a repeating list of steps, either side by side or as a
 * snake in which each follows the one before. Move runs one step, goes straight on after steps
 * marked Skip and reports when it reaches one that isn't; stepIndex stays for the next move.
 * Before that, FieldLifts gathers the lifts with RefillLifts, checks the path with FindFault and
 * has PrepareMoving called. Places are worked out first and views follow by tween, so
 * FinaliseMoving needs just NextCell. The last part previews steps in the editor.
 */
#include "match3/items/lifts/LiftGroup.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/items/lifts/Lift.h"
#include "match3/items/lifts/LiftSwitch.h"

namespace Games {

static Lift::Place Target(const Lift* lift, const LiftStepJson& step) {
    // Offsets count from the first cell and not from the last stop: {2, 0} followed by {0, 0} goes
    // two columns out and then home.
    return {lift->FirstCell.col + step.Di, lift->FirstCell.row + step.Dj};
}

static int Sign(int value) { return (value > 0) - (value < 0); }

static Lift::Place StepTo(Lift::Place from, Lift::Place to) {
    // Goes one cell on both axes at once until one is reached: from (1, 1) to (4, 2) by way of (2,
    // 2) and (3, 2).
    return {from.col + Sign(to.col - from.col), from.row + Sign(to.row - from.row)};
}

void LiftGroup::Read(const LiftGroupJson& json) {
    Id = json.Id;
    Snake = json.Snake;
    steps = json.Steps;
    // Wrong numbers from a level file stay wrong, but can be added to.
    for (LiftStepJson& step : steps) step.Di = std::clamp(step.Di, -100, 100), step.Dj = std::clamp(step.Dj, -100, 100);
}

/// A floor that no lift brings or takes away stays where it is: whoever stopped there would lie over it.
bool LiftGroup::StopsOnFloor() const {
    // Plays the steps through on a list of places without touching the lifts. It needs at least
    // one lift, and targets on the board.
    std::vector<Lift::Place> places;
    for (const Lift* lift : Lifts) places.push_back(lift->FirstCell);
    // A snake that comes home another way lies differently in its second round.
    for (std::size_t i = 0; i < steps.size() * 2; i++) {
        const LiftStepJson& step = steps[i % steps.size()];
        if (Snake)
            for (const Lift::Place target = Target(Lifts.front(), step); places.front() != target;) {
                // Each place moves to the one behind, then the first goes a cell on: (2, 0), (1,
                // 0) heading for (3, 0) become (3, 0), (2, 0).
                std::copy_backward(places.begin(), places.end() - 1, places.end());
                places.front() = StepTo(places.front(), target);
            }
        else std::ranges::transform(Lifts, places.begin(), [&](const Lift* lift) { return Target(lift, step); });
        // Steps that are skipped over aren't stops, so floor under them does no harm. A cell with
        // a lift on it now doesn't count as ordinary floor.
        if (!step.Skip && std::ranges::any_of(places, [this](Lift::Place place) {
                const Cell* cell = field->Cells->Find(place.col, place.row);
                return cell->Items.Bg() && !cell->Lift;
            }))
            return true;
    }
    return false;
}

const char* LiftGroup::FindFault() const {
    // The order of the checks matters: StopsOnFloor takes the first lift and uses the cells it
    // finds unchecked, so it must come after those for lifts and board. Null means no fault.
    if (Lifts.empty()) return "it has no lifts";
    // MoveToNextStepComplete would go on from step to step without end.
    if (std::ranges::all_of(steps, [](const LiftStepJson& step) { return step.Skip; })) return "it would never stop";
    for (const LiftStepJson& step : steps)
        for (const Lift* lift : Lifts) {
            const Lift::Place to = Target(lift, step);
            if (!field->Cells->Find(to.col, to.row)) return "it would leave the board";
            if (Snake) break;  // the others go where the first was
        }
    if (StopsOnFloor()) return "it would stop on ordinary floor";
    return nullptr;
}

void LiftGroup::RefillLifts() {
    Lifts.clear();
    for (const Cell* cell : field->Cells->List)
        if (cell->Lift && cell->Lift->GroupId == Id) Lifts.push_back(cell->Lift);
    // In a snake this order is the order of following. Lifts with equal numbers end up in no
    // certain order.
    std::ranges::sort(Lifts, [](const Lift* a, const Lift* b) { return a->Index < b->Index; });
    for (std::size_t i = 0; i < Lifts.size(); i++) {
        Lifts[i]->Snake = Snake;
        // Closes gaps in the numbers: 2, 5, 9 become 1, 2, 3.
        Lifts[i]->Index = int(i) + 1;
        Lifts[i]->TryUpdateEditorView();
    }
}

void LiftGroup::SetLiftsColor(int color) {
    for (Lift* lift : Lifts) lift->SetColor(color);
}

void LiftGroup::PrepareMoving() {
    for (Lift* lift : Lifts) lift->PrepareMoving();
}

void LiftGroup::FinaliseMoving() {
    for (Lift* lift : Lifts) lift->FinaliseMoving();
}

bool LiftGroup::TryPlaySwitcherAnimOff(float duration) {
    // False also when another group that shares the switch has already started its animation.
    if (!switcher || switcher->PlayingAnimOff()) return false;
    switcher->PlayAnimOff(duration);
    return true;
}

void LiftGroup::DestroySwitcher() {
    if (LiftSwitch* used = std::exchange(switcher, nullptr)) used->TryDestroy();
}

// ---- Moving

void LiftGroup::Move(Engine::Call<void()> onComplete) {
    onCompleteMoving = std::move(onComplete);
    MoveToNextStep();
}

void LiftGroup::MoveToNextStep() {
    // A new tween for each step; its end leads to the next step or to the end of the move.
    tween.Reset({this, &LiftGroup::MoveToNextStepComplete});
    tween->Wait(0);  // a way of no length ends too
    if (Snake) MoveSnake(steps[stepIndex]);
    else MoveNormal(steps[stepIndex]);
    // The switch lets go of them: this is their only move.
    if (!Switchable() || steps[stepIndex].Skip) return;
    // The outline fades on the step where the group stops, not on those it passes through.
    for (Lift* lift : Lifts)
        if (lift->View)
            tween->FromTo(
                [lift](float alpha) { lift->SetBordersAlpha(alpha); }, 1, 0, field->Settings.LiftSnakeCellDuration);
}

void LiftGroup::MoveNormal(const LiftStepJson& step) {
    for (Lift* lift : Lifts) {
        // Set even without a view, since FinaliseMoving goes by it.
        lift->NextCell = Target(lift, step);
        if (!lift->View) continue;
        tween
            ->Move(lift->View->SceneTransform, FieldView::CalcPos(lift->NextCell.col, lift->NextCell.row).XY(),
                field->Settings.LiftNormalDuration)
            .SetEase(EaseType::QuadInOut);
    }
}

/// The first goes a cell towards the target, each other one to where the one before it stands.
void LiftGroup::ChooseNextCells(Lift::Place target) {
    Lift* leader = Lifts.front();
    // Reads LastCell and writes NextCell, so callers may advance LastCell after the call and not
    // during it. A leader at (3, 0) with a follower at (2, 0) and the target (5, 0) gives (4, 0)
    // and (3, 0).
    leader->NextCell = StepTo(leader->LastCell, target);
    for (std::size_t k = 1; k < Lifts.size(); k++) Lifts[k]->NextCell = Lifts[k - 1]->LastCell;
}

void LiftGroup::MoveSnake(const LiftStepJson& step) {
    Lift* leader = Lifts.front();
    const Lift::Place target = Target(leader, step);
    const float duration = field->Settings.LiftSnakeCellDuration;
    // The whole way is laid out at once: LastCell runs ahead to the target while the views follow
    // by delayed tweens. For three cells at 0.2 each the delays are 0, 0.2 and 0.4, with easing
    // in, even speed and easing out. A way of one cell eases at both ends.
    for (int i = 0; leader->LastCell != target; i++) {
        ChooseNextCells(target);
        const bool first = i == 0, last = leader->NextCell == target;
        const EaseType ease = first ? last ? EaseType::SineInOut : EaseType::SineIn
            : last                  ? EaseType::SineOut
                                    : EaseType::Linear;
        for (Lift* lift : Lifts) {
            lift->LastCell = lift->NextCell;
            if (!lift->View) continue;
            tween
                ->Move(lift->View->SceneTransform, FieldView::CalcPos(lift->NextCell.col, lift->NextCell.row).XY(),
                    duration)
                .SetDelay(duration * float(i))
                .SetEase(ease);
        }
    }
}

void LiftGroup::MoveToNextStepComplete() {
    // Read before the index goes on, as it belongs to the step just made. With A, B and C, of
    // which B is skipped, one move makes A and the next makes B and C; then the list starts again.
    const bool goesOn = steps[stepIndex].Skip;
    stepIndex = (stepIndex + 1) % steps.size();
    if (goesOn) MoveToNextStep();
    else CompleteMoving();
}

void LiftGroup::CompleteMoving() {
    tween.Kill();
    // The call can end in FieldLifts erasing this very group, so it is held in a local and nothing
    // may touch the group afterwards.
    const Engine::Call<void()> done = std::move(onCompleteMoving);
    done();
}

void LiftGroup::Clear() {
    tween.Kill();
    for (Lift* lift : Lifts) lift->Kill();
    Lifts.clear();
    switcher = nullptr;
}

// ---- In the editor

static void ShowAt(const Lift* lift, Engine::Vec3 position) {
    if (lift->View) lift->View->SetPosition(position);
    const Engine::SceneObject* board = lift->Field->View->SceneObject;
    // Moves views and leaves the items in their cells. A rider whose view hangs on something other
    // than the board is passed over, as it goes with its parent.
    for (ItemType type : ItemsSettings::OnLift())
        if (const Item* rider = lift->Cell->Items.Get(type); rider && rider->View)
            if (rider->View->SceneObject->GetParent() == board) rider->View->SetPosition(position);
}

void LiftGroup::DrawLiftsEditorsWithOffset(int stepIndex) {
    // The parameter hides the member of the same name, so a preview doesn't disturb the step that
    // play has reached.
    if (stepIndex < 0 || stepIndex >= int(steps.size()) || Lifts.empty()) return;
    const LiftStepJson& step = steps[std::size_t(stepIndex)];
    if (Snake) return DrawSnakeLiftsEditorsWithOffset(step);
    for (const Lift* lift : Lifts)
        ShowAt(lift, FieldView::CalcPos(lift->Cell->Col + step.Di, lift->Cell->Row + step.Dj));
}

/// Lifts that lie in a ring turn until the first one stands on the target. To a place beside the ring they go as in
/// play.
void LiftGroup::DrawSnakeLiftsEditorsWithOffset(const LiftStepJson& step) {
    const std::size_t count = Lifts.size();
    // LastCell serves as scratch here; PrepareMoving sets it anew before a real move.
    for (Lift* lift : Lifts) lift->LastCell = {lift->Cell->Col, lift->Cell->Row};
    const Lift::Place target{Lifts[0]->LastCell.col + step.Di, Lifts[0]->LastCell.row + step.Dj};
    // Counts how many places the ring must turn. With four lifts and the target under the fourth,
    // one turn is enough: the first is shown at the fourth's place, the second at the first's, and
    // so on. Reaching count means that no lift stands on the target.
    std::size_t turns = 0;
    while (turns < count && Lifts[(count - turns) % count]->LastCell != target) turns++;
    if (turns < count) {
        for (std::size_t i = 0; i < count; i++) ShowAt(Lifts[i], Lifts[(i + count - turns) % count]->Cell->Pos);
        return;
    }
    // Ends because each round brings the first lift nearer on every axis still open; Read has
    // limited the offsets to 100, so there are at most 100 rounds.
    while (Lifts[0]->LastCell != target) {
        ChooseNextCells(target);
        for (Lift* lift : Lifts) lift->LastCell = lift->NextCell;
    }
    for (const Lift* lift : Lifts) ShowAt(lift, FieldView::CalcPos(lift->LastCell.col, lift->LastCell.row));
}

Engine::Color LiftGroup::GetColor() const {
    static constexpr Engine::Color colors[] = {
        {1, 0, 0}, {0, 0, 1}, {0, 1, 0}, {1, 0, 1}, {0, 1, 1}, {1, .9215686f, .01568628f}};
    // Groups 0 to 5 have colours of their own; other numbers are shown in white.
    return Id >= 0 && Id < int(std::size(colors)) ? colors[Id] : Engine::Color{1, 1, 1};
}

}  // namespace Games
