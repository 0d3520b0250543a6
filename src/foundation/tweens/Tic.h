#pragma once
#include "engine/Call.h"
#include "foundation/tweens/EaseFunctions.h"
#include <string>
#include <string_view>

namespace Games {

class Tic;
class Tween;
class YarTween;

enum class YarTweenGroup { Default, Match3 };
enum class RepeatType { Loop, Yoyo };

/// An intrusive list of tics.
class TicsList {
public:
    Tic* First = nullptr;
    Tic* Last = nullptr;

    bool Empty() const { return !First; }
    void Add(Tic* tic);
    void Remove(Tic* tic);
    /// Removes and gives the first.
    Tic* Take();
};

/// One running entry of a group: a time line in whole milliseconds with an optional animated property.
/// What a builder returns is for the setters right after it only: once the tic has ended it serves someone else.
///
///     tween->Move(chip, to, .3f).SetDelay(.1f).SetEase(EaseType::BackOut);
class alignas(64) Tic {
public:
    /// Seconds before the first play. Overwrites the time that has passed.
    Tic& SetDelay(float delay);
    Tic& SetEase(EaseType ease);
    /// 0 and 1 play once, a negative number plays without end.
    Tic& SetRepeat(int repeatCount, RepeatType type = RepeatType::Loop);
    Tic& SetReversed(bool reversed);
    Tic& SetName(std::string_view name);
    Tic& SetOnComplete(Engine::Call<void()> onComplete);
    Tic& SetOnRepeat(Engine::Call<void()> onRepeat);

    /// The eased progress now.
    float CalcProgress() const;
    /// Milliseconds to the end of this play, the delay included.
    float CalcTimeLeft() const;

    // The engine's own part.
    static Tic* Create();
    Tic& Start(YarTween* parent, Tween* tween, float duration);
    /// Ends it where it is, without callbacks.
    void Stop();
    /// One frame of all tics.
    static void Update(float deltaTime);
    static void PauseGroup(YarTweenGroup group) { PausedGroups[int(group)] = true; }
    static void UnpauseGroup(YarTweenGroup group) { PausedGroups[int(group)] = false; }
    /// Whole milliseconds, cut off; what doesn't fit (infinity too) gives the lowest number, which is "endless".
    static int Milliseconds(float seconds);

    // What a step reads of a waiting tic stands in its first cache line.
    Tic *Prev = nullptr, *Next = nullptr;
    int Time = 0;      // of this play; negative while the delay runs
    int Duration = 0;  // of one play; negative is endless
    int Frame = 0;     // the mark of the step that may run it next; 0 when it has ended
    int Repeats = 0, RepeatsCount = 0;
    EaseType Ease = EaseType::None;
    YarTweenGroup Group = YarTweenGroup::Default;
    bool Reversed = false, Yoyo = false;
    Games::Tween* Tween = nullptr;
    YarTween* Parent = nullptr;
    Engine::Call<void()> OnComplete, OnRepeat;
    std::string Name;

    static TicsList Main, Dead;
    static int NumCreated, NumCached;
    static bool PausedGroups[2];

private:
    void Step(int dt);
    void Repeat();
    void Complete();
    void Apply(float progress);
    float LinearProgress() const;
    static void Free(Tic* tic);

    static int currentFrame, nextFrame;
    friend struct TweensOfGame;
};

}  // namespace Games
