#pragma once
#include "engine/Call.h"
#include "engine/Life.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/rules/Task.h"
#include <string_view>

namespace Games {

class ParticlesEffect;

/// Carries what an item has lost to its goal, as a trail of particles. The goal counts at once, its number on the panel
/// falls when the trail arrives.
class TaskFlight {
public:
    TaskFlight() = default;
    TaskFlight(const TaskFlight&) = delete;
    ~TaskFlight() { Clear(); }

    void Count(Task* to);
    /// To the goal that has counted. A curved way bulges to the left.
    void Fly(Field* field, std::string_view particles, Engine::Vec3 from, int depth, bool curved,
        Engine::Call<void()> onArrived = {});
    bool Flying() const { return tween; }
    void Clear();

private:
    void Arrive();

    Engine::Life<Task> task;
    int taskId = 0;
    Engine::Life<ParticlesEffect> effect;
    OwnTween tween{YarTweenGroup::Match3};
    Engine::Vec3 start;
    bool curves = false;
    Engine::Call<void()> onComplete;
};

}  // namespace Games
