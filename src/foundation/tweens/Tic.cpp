/*
 * Runs the time lines of all tween groups from one list, Main, and recycles ended ones through
 * Dead. A tic passes from Create to Start and the setters; then Update steps it through delay,
 * plays and repeats until Complete. Stop only clears a tic and sets its Frame to 0, and Update
 * moves it to Dead when it comes by, so callbacks can stop and start tics during the walk.
 */
#include "foundation/tweens/Tic.h"
#include "engine/Static.h"
#include "foundation/tweens/Tween.h"
#include "foundation/tweens/YarTween.h"
#include <algorithm>
#include <limits>

namespace Games {

// Tics, tweens and groups outlive the game in their pools, since the scene's objects kill theirs after it.
TicsList Tic::Main, Tic::Dead;
int Tic::NumCreated = 0, Tic::NumCached = 0;
// The marks swap between 1 and -1 with each step, which leaves 0 free for ended tics.
int Tic::currentFrame = 1, Tic::nextFrame = -1;
bool Tic::PausedGroups[2];

/// Ends what still runs when the game is emptied.
struct TweensOfGame {
    bool inUse = false;
    ~TweensOfGame() {
        while (Tic* tic = Tic::Main.First) {
            if (tic->Parent) tic->Parent->Abandon();
            if (tic->Frame) tic->Stop();
            Tic::Free(tic);
        }
        std::fill_n(Tic::PausedGroups, 2, false);
    }
};

namespace {

Engine::Static<TweensOfGame> tweensOfGame;
Slab<Tic> slab;
constexpr int Endless = std::numeric_limits<int>::min(), Longest = std::numeric_limits<int>::max();
constexpr int LongestStep = 50;

}  // namespace

void TicsList::Add(Tic* tic) {
    tic->Prev = Last;
    (Last ? Last->Next : First) = tic;
    Last = tic;
}

// The tic must be in this very list: where it has no neighbour, First or Last is rewritten.
void TicsList::Remove(Tic* tic) {
    (tic->Prev ? tic->Prev->Next : First) = tic->Next;
    (tic->Next ? tic->Next->Prev : Last) = tic->Prev;
    tic->Prev = tic->Next = nullptr;
}

// The list must not be empty, which Create checks beforehand.
Tic* TicsList::Take() {
    Tic* taken = First;
    Remove(taken);
    return taken;
}

Tic* Tic::Create() {
    tweensOfGame->inUse = true;
    if (Dead.Empty()) {
        NumCreated++;
        return slab.New();
    }
    NumCached--;
    return Dead.Take();
}

// The tic must have been stopped: Create hands it out as it is, and Start sets only some of its
// fields.
void Tic::Free(Tic* tic) {
    Main.Remove(tic);
    Dead.Add(tic);
    NumCached++;
}

int Tic::Milliseconds(float seconds) {
    float time = seconds * 1000;
    // The range is checked before the cast, since converting a float that doesn't fit is
    // undefined. NaN fails both comparisons and becomes Endless too.
    return time > -2147483648.f && time < 2147483648.f ? int(time) : Endless;
}

Tic& Tic::Start(YarTween* parent, Games::Tween* tween, float duration) {
    Parent = parent;
    Tween = tween;
    Duration = Milliseconds(duration);
    Frame = nextFrame;
    Main.Add(this);
    return *this;
}

Tic& Tic::SetDelay(float delay) {
    int time = Milliseconds(delay);
    // A delay of .1 s gives -100. Endless is left alone because its negation doesn't fit an int.
    Time = time == Endless ? Endless : -time;
    return *this;
}
Tic& Tic::SetEase(EaseType ease) {
    Ease = ease;
    return *this;
}
Tic& Tic::SetRepeat(int repeatCount, RepeatType type) {
    RepeatsCount = repeatCount;
    Yoyo = type == RepeatType::Yoyo;
    return *this;
}
Tic& Tic::SetReversed(bool reversed) {
    Reversed = reversed;
    return *this;
}
Tic& Tic::SetName(std::string_view name) {
    Name = name;
    if (Tween) Tween->Name = name;
    return *this;
}
Tic& Tic::SetOnComplete(Engine::Call<void()> onComplete) {
    OnComplete = std::move(onComplete);
    return *this;
}
Tic& Tic::SetOnRepeat(Engine::Call<void()> onRepeat) {
    OnRepeat = std::move(onRepeat);
    return *this;
}

float Tic::LinearProgress() const {
    // A play without length is at its end as soon as it begins.
    float progress = Duration ? float(Time) / float(Duration) : 1;
    // Reversing comes before the ease, so the same curve runs backwards: 75 of 300 ms is .25,
    // reversed .75.
    return Reversed ? 1 - progress : progress;
}
float Tic::CalcProgress() const { return EaseFunctions::Calculate(Ease, LinearProgress()); }
// Widened because a long duration minus a long negative delay can overflow an int.
float Tic::CalcTimeLeft() const { return float(static_cast<long long>(Duration) - Time); }

void Tic::Stop() {
    OnComplete = nullptr;
    OnRepeat = nullptr;
    Parent = nullptr;
    Name.clear();
    if (auto* tween = std::exchange(Tween, nullptr)) {
        tween->Name.clear();
        // A callback that ends its own tween still runs in it: Apply kills it afterwards.
        if (tween->updating) tween->ended = true;
        else tween->Kill();
    }
    Frame = 0;
    Group = YarTweenGroup::Default;
    Ease = EaseType::None;
    Time = Duration = Repeats = RepeatsCount = 0;
    Reversed = Yoyo = false;
}

void Tic::Apply(float progress) {
    if (!Tween) return;
    // The destructor also clears the flag when Update throws. It holds the tween itself, since
    // Stop may have emptied the member by then.
    struct Updating {
        Games::Tween* tween;
        ~Updating() {
            tween->updating = false;
            if (std::exchange(tween->ended, false)) tween->Kill();
        }
    } updating{Tween};
    Tween->updating = true;
    Tween->Update(progress);
}

void Tic::Update(float deltaTime) {
    if (Main.Empty()) return;
    // A longer frame counts as 50 ms, so after a hitch of .2 s tweens go on from nearly where they
    // were.
    int dt = deltaTime < LongestStep / 1000.f ? Milliseconds(deltaTime) : LongestStep;
    currentFrame = std::exchange(nextFrame, -nextFrame);
    // What starts during the step stands behind and bears the next mark, so it waits for the next step.
    for (Tic *tic = Main.First, *next; tic; tic = next) {
        // Read before the step because Free relinks the tic into Dead. It stays valid, as a
        // callback's Stop leaves its tic in Main.
        next = tic->Next;
        __builtin_prefetch(next);
        if (tic->Frame == currentFrame) {
            tic->Step(dt);
            // A tic that ended in its step has Frame 0 and must not be marked as running again.
            if (tic->Frame == currentFrame) tic->Frame = nextFrame;
        }
        if (tic->Frame == 0) Free(tic);
    }
}

void Tic::Step(int dt) {
    if (PausedGroups[int(Group)]) return;
    // The step is at most LongestStep, so this check keeps the sum from overflowing.
    Time = Time > Longest - LongestStep ? Longest : Time + dt;
    // What goes beyond the delay counts for the play: -10 plus 16 starts it at 6 ms.
    if (Time < 0) return;
    if (Duration < 0) return Apply(0);
    if (Time < Duration) return Apply(CalcProgress());

    Repeats++;
    // Repeats counts finished plays: with a RepeatsCount of 3, two come here and the third
    // completes.
    if (Repeats < RepeatsCount || RepeatsCount < 0) return Repeat();
    // The exact end replaces the eased value, since ExpoOut, for one, would stop at about .999.
    Apply(Reversed ? 0 : 1);
    Complete();
}

void Tic::Repeat() {
    // Keeps the counter of an endless tic from growing until it overflows.
    if (RepeatsCount < 0) Repeats = 0;
    // Keeps the surplus, so 310 of 300 ms starts the next play at 10.
    Time -= Duration;
    if (Yoyo) Reversed = !Reversed;
    if (Tween) Apply(CalcProgress());
    // Called through a copy, because the callback may stop this tic and so empty OnRepeat while it
    // runs.
    if (auto onRepeat = OnRepeat) onRepeat();
}

void Tic::Complete() {
    // Parent and callback are taken out first because Stop clears both. The callback then finds
    // the tic ended, and a tic it creates is another one, as this one isn't in Dead yet.
    Engine::Life<YarTween> parent = Parent;
    auto onComplete = std::move(OnComplete);
    Stop();
    try {
        if (onComplete) onComplete();
    } catch (...) {
        // The group must let go of the ended tic even when the callback fails, since the tic will
        // be reused.
        if (parent) parent->RemoveChild(this);
        throw;
    }
    // The callback may have killed the group, and someone else may have it by now.
    if (parent) parent->OnChildComplete(this);
}

}  // namespace Games
