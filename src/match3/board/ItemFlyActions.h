#pragma once
#include "engine/Call.h"
#include "engine/Life.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/M3View.h"
#include "match3/rules/Task.h"
#include <memory>
#include <vector>

namespace Games {

class ItemFlyActions;

/// A view that can fly to a goal by itself.
class IM3FlyingView {
public:
    virtual void FlyTo(Field* field, Engine::Vec3 to, Engine::Call<void()> onComplete) = 0;
    /// Vanishes in place.
    virtual void PlayDestroyEffect(Field* field, Engine::Call<void()> onComplete) = 0;

protected:
    ~IM3FlyingView() = default;
};

/// One flight. It owns the view and keeps the board busy until the view has landed; the view stays a little longer.
class ItemFlyAction {
public:
    explicit ItemFlyAction(ItemFlyActions* owner) : owner(owner) {}
    ItemFlyAction(const ItemFlyAction&) = delete;
    ~ItemFlyAction();

    void SetCompleteDelay(float seconds) { completeDelay = seconds; }

private:
    friend class ItemFlyActions;
    void Start(Field* field, M3View* view, IM3FlyingView* flying, Task* task);
    void StopFly();
    void OnFlyComplete();
    void Complete();

    ItemFlyActions* owner;
    Field* field = nullptr;  // while it flies
    M3View* itemView = nullptr;
    FieldActivity activity;
    Engine::Life<Task> task;
    int taskItemId = 0;
    OwnTween completeDelayTween;
    float completeDelay = 0;
};

/// The flights of one kind of item to the goal that counts it.
class ItemFlyActions {
public:
    /// Of the following flights; none when nothing counts them.
    void SetTask(Task* to) { task = to; }
    /// Without a goal that still counts it the view vanishes in place.
    template <class View> ItemFlyAction* FlyToTaskAndDie(Field* field, View* view) { return Start(field, view, view); }
    int Count() const { return int(actions.size()); }
    void Clear();

private:
    friend class ItemFlyAction;
    ItemFlyAction* Start(Field* field, M3View* view, IM3FlyingView* flying);
    void OnActionComplete(ItemFlyAction* action);

    Engine::Life<Task> task;
    std::vector<std::unique_ptr<ItemFlyAction>> actions;
};

/// The curves of flights.
struct ItemFlyActionsBezierUtils {
    static Engine::Vec2 CalcCubicBezier(
        float t, Engine::Vec2 from, Engine::Vec2 fromOffset, Engine::Vec2 toOffset, Engine::Vec2 to) {
        const float u = 1 - t;
        return from * (u * u * u) + fromOffset * (3 * u * u * t) + toOffset * (3 * u * t * t) + to * (t * t * t);
    }
};

}  // namespace Games
