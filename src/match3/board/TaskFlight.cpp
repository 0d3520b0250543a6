/*
 * Sends a particle trail from an item to its goal. Count comes first: it remembers the goal and
 * the id of the pending effect. Fly then moves the particles, and Arrive or an early Clear
 * releases that id.
 */
#include "match3/board/TaskFlight.h"
#include "engine/Renderer.h"
#include "foundation/tweens/TweenBezier.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"

namespace Games {

void TaskFlight::Count(Task* to) {
    task = to;
    taskId = to->DecCountWithEffect();
}

void TaskFlight::Fly(Field* field, std::string_view particles, Engine::Vec3 from, int depth, bool curved,
    Engine::Call<void()> onArrived) {
    start = from;
    curves = curved;
    onComplete = std::move(onArrived);
    effect = field->View->Particles->Play(particles, from, depth, int(Engine::SortingLayer::M3Panels));
    tween.Reset({this, &TaskFlight::Arrive});
    tween->DoProgress(
        [this](float part) {
            if (!task || !effect) return;
            // The goal's place is read at each step, so the trail follows a panel that moves.
            const Engine::Vec2 a = start.XY(), b = task->GetGlobalPos().XY(), way = b - a;
            // From (0, 0) to (4, 0) a curved way has its control point at (2, 2), a straight one
            // at (2, 0).
            const Engine::Vec2 middle = (a + b) * .5f + (curves ? Engine::Vec2(-way.y, way.x) * .5f : Engine::Vec2());
            effect->SetPosition({TweenBezier::CalcQuad(a, middle, b, part), start.z});
        },
        field->Settings.TaskFlyEffectDuration);
}

void TaskFlight::Arrive() {
    // Taken out first, since Clear empties it, and called last, so that it may start another
    // flight.
    const Engine::Call<void()> arrived = std::move(onComplete);
    Clear();
    if (arrived) arrived();
}

void TaskFlight::Clear() {
    tween.Kill();
    if (effect) effect->StopSoft();
    effect = {};
    if (taskId && task) task->StopCollectingEffect(taskId);
    // Zeroed, so that another Clear doesn't stop the same effect again.
    taskId = 0;
    task = {};
    onComplete = {};
}

}  // namespace Games
