/*
 * Runs groups of timed entries. The methods that add one build a tween, or none, and pass through
 * Start, which makes a Tic, lists it in Children and returns it for further settings.
 * OnChildComplete takes an ended tic off the list and finishes the group once the list is empty.
 * Reset and Kill call StopAll directly, so the callback is dropped unrun. Killed groups wait in a
 * list for Create to reuse, so a pointer must not be used after Kill.
 */
#include "foundation/tweens/YarTween.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Time.h"
#include "foundation/tweens/TweenBezier.h"
#include "foundation/tweens/TweenSpline.h"
#include "foundation/tweens/TweenTransforms.h"
#include "foundation/tweens/TweenValues.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

using Engine::Vec2, Engine::Vec3;

// Head of the list of killed groups, linked through Next.
YarTween* YarTween::First = nullptr;
// NumCreated grows only when the slab has to supply a new group; NumCreated - NumCached are in
// use.
int YarTween::NumCreated = 0, YarTween::NumCached = 0;

namespace {

Slab<YarTween> slab;
Engine::Static<Engine::Call<void(const std::string&)>> logFunction;

}  // namespace

YarTween* YarTween::Create(YarTweenGroup group) {
    YarTween* tween = First;
    if (tween) {
        // Unlinks the head and clears its Next, so a group in use no longer points into the list.
        First = std::exchange(tween->Next, nullptr);
        NumCached--;
    } else {
        tween = slab.New();
        tween->Children.reserve(32);  // a bomb's 25 cells
        NumCreated++;
    }
    tween->taken = true;
    tween->Group = group;
    return tween;
}

YarTween* YarTween::Reset(YarTween* tween, Engine::Call<void()> onComplete) {
    return Reset(tween, YarTweenGroup::Default, std::move(onComplete));
}
YarTween* YarTween::Reset(YarTween* tween, YarTweenGroup group, Engine::Call<void()> onComplete) {
    // The group argument counts only for a new tween; an existing one keeps its own Group.
    if (!tween) tween = Create(group);
    tween->Reset(std::move(onComplete));
    return tween;
}

void YarTween::Reset(Engine::Call<void()> onComplete) {
    // StopAll clears OnComplete, so the new callback has to be stored after it.
    StopAll();
    OnComplete = std::move(onComplete);
}

void YarTween::StopAll() {
    // Goes by index and reads the size each turn, since an entry appended during Stop could
    // invalidate iterators; such an entry is stopped too.
    for (std::size_t i = 0; i < Children.size(); i++) Children[i]->Stop();
    Children.clear();
    // Cleared before the waiters run, so a callback they set is not wiped. CompleteTask is
    // likewise moved out before Cancel, so a waiter that awaits again gets a fresh source.
    OnComplete = nullptr;
    // Who awaits it runs now, and may start the group anew.
    if (auto ending = std::move(CompleteTask)) ending->Cancel();
}

void YarTween::Kill() {
    if (!taken) return Engine::Log::Error("YarTween already killed");
    // Cleared first, so a second Kill from code that StopAll wakes logs an error instead of
    // linking the group into the list twice.
    taken = false;
    // Waiters woken by StopAll may add entries, a callback or a new wait, so the loop below
    // repeats until nothing is left; otherwise the group would enter the pool still busy.
    EndUse();
    while (Active() || CompleteTask || OnComplete) StopAll();
    Next = First;
    First = this;
    NumCached++;
}

// Forgets the entries without calling Stop on them and drops CompleteTask without Cancel, unlike
// StopAll; the group is not put back into the pool.
void YarTween::Abandon() {
    Children.clear();
    OnComplete = nullptr;
    CompleteTask.reset();
}

void YarTween::RemoveChild(Tic* tic) {
    if (auto found = std::ranges::find(Children, tic); found != Children.end()) Children.erase(found);
}

void YarTween::OnChildComplete(Tic* tic) {
    RemoveChild(tic);
    // With entries of .1 and .3 seconds, the first to end leaves one child and returns here; the
    // second goes on to complete the group.
    if (Active()) return;
    // Taken out before StopAll, which would clear it, and called last: no member is touched
    // afterwards, so the callback may reset or kill this group.
    auto onComplete = std::move(OnComplete);
    StopAll();
    if (onComplete) onComplete();
}

Engine::Async<> YarTween::ToAwaitable() {
    if (!Active()) co_return;
    // Later waiters share the source that the first one made, until StopAll takes it.
    if (!CompleteTask) CompleteTask = std::make_unique<Engine::Source<>>();
    co_await *CompleteTask;
}

float YarTween::CalcTimeLeft() const {
    // Starting at 0 makes an idle group report 0.
    float left = 0;
    for (const Tic* child : Children) left = std::max(left, child->CalcTimeLeft());
    return left;
}

Tic& YarTween::Start(Tween* tween, float duration) {
    Tic& tic = Tic::Create()->Start(this, tween, duration);
    // PauseGroup works on tics, so each has to carry the group's value.
    tic.Group = Group;
    // Being listed keeps Active() true, which holds the group's completion back until this entry
    // ends.
    Children.push_back(&tic);
    return tic;
}

// An entry with no tween and no duration lasts just as long as its delay.
void YarTween::Wait(float delay) { Start(nullptr, 0).SetDelay(delay); }
void YarTween::DoAfter(Engine::Call<void()> func, float delay) {
    Start(nullptr, 0).SetDelay(delay).SetOnComplete(std::move(func));
}
void YarTween::DoEvery(float duration, Engine::Call<void()> func) {
    // A repeat of -1 has no end, so the group can't complete by itself while this entry is on it.
    Start(nullptr, duration).SetRepeat(-1).SetOnRepeat(std::move(func));
}

Tic& YarTween::DoInfin(Engine::Call<void()> onUpdate) { return Start(TweenOnUpdate::Create(std::move(onUpdate)), -1); }
Tic& YarTween::DoFunc(Engine::Call<void()> onUpdate, float duration) {
    return Start(TweenOnUpdate::Create(std::move(onUpdate)), duration);
}
Tic& YarTween::DoProgress(Engine::Call<void(float)> onProgress, float duration) {
    return Start(TweenOnProgress::Create(std::move(onProgress)), duration);
}
Tic& YarTween::FromTo(Engine::Call<void(float)> setter, float from, float to, float duration) {
    return Start(TweenFloat::Create(std::move(setter), from, to), duration);
}
Tic& YarTween::FromTo(Engine::Call<void(Vec2)> setter, Vec2 from, Vec2 to, float duration) {
    return Start(TweenVector2::Create(std::move(setter), from, to), duration);
}
Tic& YarTween::FromTo(Engine::Call<void(Vec3)> setter, Vec3 from, Vec3 to, float duration) {
    return Start(TweenVector3::Create(std::move(setter), from, to), duration);
}

Tic& YarTween::Move(TweenTarget target, Vec2 to, float duration) {
    return Start(TweenPosition::Create(target, true, to), duration);
}
Tic& YarTween::Move(TweenTarget target, Vec2 from, Vec2 to, float duration) {
    return Start(TweenPosition::Create(target, true, to)->SetFrom(from), duration);
}
Tic& YarTween::Move(TweenTarget target, Vec2 to, EaseType easeX, EaseType easeY, float duration) {
    return Start(TweenPosition::Create(target, true, to, easeX, easeY), duration);
}
Tic& YarTween::Move(TweenTarget target, Vec2 from, Vec2 to, EaseType easeX, EaseType easeY, float duration) {
    return Start(TweenPosition::Create(target, true, to, easeX, easeY)->SetFrom(from), duration);
}
Tic& YarTween::MoveGlobal(TweenTarget target, Vec2 to, float duration) {
    return Start(TweenPosition::Create(target, false, to), duration);
}
Tic& YarTween::MoveGlobal(TweenTarget target, Vec2 from, Vec2 to, float duration) {
    return Start(TweenPosition::Create(target, false, to)->SetFrom(from), duration);
}
Tic& YarTween::MoveGlobal(TweenTarget target, Vec2 to, EaseType easeX, EaseType easeY, float duration) {
    return Start(TweenPosition::Create(target, false, to, easeX, easeY), duration);
}
Tic& YarTween::MoveGlobal(TweenTarget target, Vec2 from, Vec2 to, EaseType easeX, EaseType easeY, float duration) {
    return Start(TweenPosition::Create(target, false, to, easeX, easeY)->SetFrom(from), duration);
}
Tic& YarTween::MoveFromTo3Global(TweenTarget target, Vec3 from, Vec3 to, float duration) {
    return Start(TweenTransformWorldPosition3::Create(target, from, to), duration);
}

Tic& YarTween::MoveBezier(TweenTarget target, Vec2 from, Vec2 to, float duration) {
    return Start(TweenBezier::Create(target, true, from, to), duration);
}
Tic& YarTween::MoveBezier(TweenTarget target, Vec2 from, Vec2 by, Vec2 to, float duration) {
    return Start(TweenBezier::Create(target, true, from, by, to), duration);
}
Tic& YarTween::MoveBezier(TweenTarget target, Vec2 from, Vec2 by1, Vec2 by2, Vec2 to, float duration) {
    return Start(TweenBezier::Create(target, true, from, by1, by2, to), duration);
}
Tic& YarTween::MoveBezierGlobal(TweenTarget target, Vec3 from, Vec3 to, float duration) {
    // The z of the points is dropped; the target keeps the z it has at this call.
    return Start(TweenBezier::Create(target, false, from.XY(), to.XY()), duration);
}
Tic& YarTween::MoveBezierGlobal(TweenTarget target, Vec3 from, Vec3 by, Vec3 to, float duration) {
    return Start(TweenBezier::Create(target, false, from.XY(), by.XY(), to.XY()), duration);
}
Tic& YarTween::MoveBezierGlobal(TweenTarget target, Vec3 from, Vec3 by1, Vec3 by2, Vec3 to, float duration) {
    return Start(TweenBezier::Create(target, false, from.XY(), by1.XY(), by2.XY(), to.XY()), duration);
}

Tic& YarTween::Move(TweenTarget target, std::span<const float> times, std::span<const Vec2> points, float duration) {
    return Start(TweenSpline::Create(target, true, times, points), duration);
}
Tic& YarTween::MoveGlobal(
    TweenTarget target, std::span<const float> times, std::span<const Vec2> points, float duration) {
    return Start(TweenSpline::Create(target, false, times, points), duration);
}
Tic& YarTween::Move(TweenTarget target, float xFrom, float xTo, std::span<const float> yTimes,
    std::span<const float> yPoints, EaseType yEase, float duration) {
    return Start(TweenSplineY::Create(target, true, xFrom, xTo, yTimes, yPoints, yEase), duration);
}
Tic& YarTween::MoveGlobal(TweenTarget target, float xFrom, float xTo, std::span<const float> yTimes,
    std::span<const float> yPoints, EaseType yEase, float duration) {
    return Start(TweenSplineY::Create(target, false, xFrom, xTo, yTimes, yPoints, yEase), duration);
}

Tic& YarTween::Scale(TweenTarget target, Vec2 from, Vec2 to, float duration) {
    return Start(TweenScale::Create(target, to)->SetFrom(from), duration);
}
Tic& YarTween::Scale(TweenTarget target, float from, float to, float duration) {
    return Scale(target, Vec2(from, from), Vec2(to, to), duration);
}
Tic& YarTween::Scale(TweenTarget target, Vec2 to, float duration) {
    return Start(TweenScale::Create(target, to), duration);
}
Tic& YarTween::Scale(TweenTarget target, float to, float duration) { return Scale(target, Vec2(to, to), duration); }

Tic& YarTween::Rotate(TweenTarget target, Vec3 to, float duration) {
    return Start(TweenRotate::Create(target, to), duration);
}
Tic& YarTween::Rotate(TweenTarget target, float to, float duration) { return Rotate(target, Vec3(0, 0, to), duration); }
Tic& YarTween::Rotate(TweenTarget target, Vec3 from, Vec3 to, float duration) {
    return Start(TweenRotate::Create(target, from, to), duration);
}
Tic& YarTween::Rotate(TweenTarget target, float from, float to, float duration) {
    return Rotate(target, Vec3(0, 0, from), Vec3(0, 0, to), duration);
}

// One call advances the tics of all groups, so a second call in the same frame would add the
// frame's time again.
void YarTween::Update() { Tic::Update(Engine::Time::Delta()); }

void YarTween::PauseGroup(YarTweenGroup group) {
    if (group == YarTweenGroup::Default) throw std::runtime_error("Pausing the default tween group is not allowed!!!");
    Tic::PauseGroup(group);
}
void YarTween::UnpauseGroup(YarTweenGroup group) { Tic::UnpauseGroup(group); }

void YarTween::SetLogFunction(Engine::Call<void(const std::string&)> log) { *logFunction = std::move(log); }
void YarTween::Log(const std::string& message) {
    if (*logFunction) (*logFunction)(message);
}
void LogMissingTarget(std::string_view kind, std::string_view name) {
    // Goes through Log, so without a log function the message is dropped.
    YarTween::Log(Engine::Format("{0} target == null, name = {1}", kind, name));
}

std::string YarTween::GetLogMessage() {
    // The active count is what was created less what is cached: 10 made and 4 cached print as
    // 6/4/10.
    return Engine::Format("Tweens:Tics  active/cached/total\n{0}/{1}/{2} : {3}/{4}/{5}", NumCreated - NumCached,
        NumCached, NumCreated, Tic::NumCreated - Tic::NumCached, Tic::NumCached, Tic::NumCreated);
}

}  // namespace Games
