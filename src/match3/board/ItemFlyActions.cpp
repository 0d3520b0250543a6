/*
 * Runs flights that bring a view to a goal, or let it vanish in place when there is none. Start
 * tells the goal and the board's activity before the view leaves, and StopFly releases both. After
 * the optional delay Complete has the owner delete the action, and the destructor kills the view.
 */
#include "match3/board/ItemFlyActions.h"

namespace Games {

void ItemFlyAction::Start(Field* to, M3View* view, IM3FlyingView* flying, Task* goal) {
    field = to;
    itemView = view;
    task = goal;
    if (goal) taskItemId = goal->DecCountWithEffect();
    activity.TryStart(field);
    if (goal) flying->FlyTo(field, goal->GetGlobalPos(), {this, &ItemFlyAction::OnFlyComplete});
    else flying->PlayDestroyEffect(field, {this, &ItemFlyAction::OnFlyComplete});
}

void ItemFlyAction::StopFly() {
    // Emptying the members first lets StopFly run again from the destructor without releasing
    // anything twice.
    if (Field* flown = std::exchange(field, nullptr)) activity.TryStop(flown);
    if (Task* goal = std::exchange(task, {}).Get()) goal->StopCollectingEffect(taskItemId);
    taskItemId = 0;
}

void ItemFlyAction::OnFlyComplete() {
    StopFly();
    if (completeDelay <= 0) return Complete();
    completeDelayTween.Reset();
    completeDelayTween->DoAfter(completeDelay, {this, &ItemFlyAction::Complete});
}

/// The last that it does: its owner deletes it.
void ItemFlyAction::Complete() { owner->OnActionComplete(this); }

ItemFlyAction::~ItemFlyAction() {
    StopFly();
    if (itemView) itemView->Kill();
}

ItemFlyAction* ItemFlyActions::Start(Field* field, M3View* view, IM3FlyingView* flying) {
    ItemFlyAction* action = actions.emplace_back(new ItemFlyAction(this)).get();
    action->Start(field, view, flying, task && !task->Completed ? task.Get() : nullptr);
    return action;
}

void ItemFlyActions::OnActionComplete(ItemFlyAction* action) {
    auto found = std::ranges::find_if(actions, [action](const auto& one) { return one.get() == action; });
    if (found == actions.end()) return;
    // Keeps the action alive until it is out of the list; it is deleted on return, so its callers
    // mustn't touch it afterwards.
    auto done = std::move(*found);
    actions.erase(found);
}

void ItemFlyActions::Clear() {
    task = {};
    auto running = std::exchange(actions, {});
}

}  // namespace Games
