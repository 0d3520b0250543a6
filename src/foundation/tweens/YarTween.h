#pragma once
#include "engine/Async.h"
#include "engine/Life.h"
#include "engine/Math.h"
#include "foundation/tweens/Tic.h"
#include "foundation/tweens/Tween.h"
#include "foundation/tweens/TweenAlpha.h"
#include "foundation/tweens/TweenTarget.h"
#include <memory>
#include <span>
#include <vector>

namespace Engine {
class Renderer;
}

namespace Games {

/// A pooled group of timed things with one completion. Times are in seconds and are kept in whole milliseconds;
/// a frame moves them by 50 ms at most.
///
///     tween = YarTween::Reset(tween, {this, &Panel::OnShown});
///     tween->Move(panel, to, .3f).SetEase(EaseType::BackOut);
///     tween->DoAfter(.1f, [this] { PlaySound(); });
///
/// The owner holds a plain pointer and calls Kill once, at the latest in its destructor. When the last entry ends,
/// these run in this order: its last update, its own callback, who awaits the group, the group's callback. A group that
/// is reset or killed runs no callbacks, but who awaits it goes on.
class YarTween final : public ITween, public Engine::Lived {
public:
    static YarTween* Create(YarTweenGroup group = YarTweenGroup::Default);
    /// Stops all that runs on the group, makes one when there is none, and sets what to call when it next completes.
    [[nodiscard]] static YarTween* Reset(YarTween* tween, Engine::Call<void()> onComplete = {});
    [[nodiscard]] static YarTween* Reset(YarTween* tween, YarTweenGroup group, Engine::Call<void()> onComplete = {});
    void Reset(Engine::Call<void()> onComplete);
    void Reset() { Reset(Engine::Call<void()>()); }
    void Reset(std::nullptr_t) { Reset(); }
    void Kill() override;

    /// Something on it runs or waits.
    bool Active() const { return !Children.empty(); }
    /// `co_await tween->ToAwaitable()`: goes on when the group completes, is reset or killed; at once when it is idle.
    Engine::Async<> ToAwaitable();
    /// Milliseconds until the last entry ends; endless ones don't count.
    float CalcTimeLeft() const;

    /// Holds the group's completion back.
    void Wait(float delay);
    void DoAfter(Engine::Call<void()> func, float delay);
    void DoAfter(float delay, Engine::Call<void()> func) { DoAfter(std::move(func), delay); }
    /// At the end of every period, until the group is reset or killed; at most once a frame.
    void DoEvery(float duration, Engine::Call<void()> func);
    void DoEvery(Engine::Call<void()> func, float duration) { DoEvery(duration, std::move(func)); }

    /// Every frame, until the group is reset or killed.
    Tic& DoInfin(Engine::Call<void()> onUpdate);
    /// Every frame of the duration.
    Tic& DoFunc(Engine::Call<void()> onUpdate, float duration);
    /// With the eased progress; the last call gets exactly 1.
    Tic& DoProgress(Engine::Call<void(float)> onProgress, float duration);
    Tic& FromTo(Engine::Call<void(float)> setter, float from, float to, float duration);
    Tic& FromTo(Engine::Call<void(Engine::Vec2)> setter, Engine::Vec2 from, Engine::Vec2 to, float duration);
    Tic& FromTo(Engine::Call<void(Engine::Vec3)> setter, Engine::Vec3 from, Engine::Vec3 to, float duration);

    // Local positions, and world positions with Global. Without `from` they start where the target is after the delay.
    Tic& Move(TweenTarget target, Engine::Vec2 to, float duration);
    Tic& Move(TweenTarget target, float x, float y, float duration) {
        return Move(target, Engine::Vec2(x, y), duration);
    }
    Tic& Move(TweenTarget target, Engine::Vec2 from, Engine::Vec2 to, float duration);
    Tic& Move(TweenTarget target, Engine::Vec2 to, EaseType easeX, EaseType easeY, float duration);
    Tic& Move(TweenTarget target, Engine::Vec2 from, Engine::Vec2 to, EaseType easeX, EaseType easeY, float duration);
    Tic& MoveGlobal(TweenTarget target, Engine::Vec2 to, float duration);
    Tic& MoveGlobal(TweenTarget target, Engine::Vec2 from, Engine::Vec2 to, float duration);
    Tic& MoveGlobal(TweenTarget target, Engine::Vec2 to, EaseType easeX, EaseType easeY, float duration);
    Tic& MoveGlobal(
        TweenTarget target, Engine::Vec2 from, Engine::Vec2 to, EaseType easeX, EaseType easeY, float duration);
    /// The only one that moves z too.
    Tic& MoveFromTo3Global(TweenTarget target, Engine::Vec3 from, Engine::Vec3 to, float duration);

    // Along a curve. With two points it bulges to the left of the way by half its length.
    Tic& MoveBezier(TweenTarget target, Engine::Vec2 from, Engine::Vec2 to, float duration);
    Tic& MoveBezier(TweenTarget target, Engine::Vec2 from, Engine::Vec2 by, Engine::Vec2 to, float duration);
    Tic& MoveBezier(
        TweenTarget target, Engine::Vec2 from, Engine::Vec2 by1, Engine::Vec2 by2, Engine::Vec2 to, float duration);
    Tic& MoveBezierGlobal(TweenTarget target, Engine::Vec3 from, Engine::Vec3 to, float duration);
    Tic& MoveBezierGlobal(TweenTarget target, Engine::Vec3 from, Engine::Vec3 by, Engine::Vec3 to, float duration);
    Tic& MoveBezierGlobal(
        TweenTarget target, Engine::Vec3 from, Engine::Vec3 by1, Engine::Vec3 by2, Engine::Vec3 to, float duration);
    // Through points at their times; the arrays are copied.
    Tic& Move(TweenTarget target, std::span<const float> times, std::span<const Engine::Vec2> points, float duration);
    Tic& MoveGlobal(
        TweenTarget target, std::span<const float> times, std::span<const Engine::Vec2> points, float duration);
    // Straight in x, through points in y.
    Tic& Move(TweenTarget target, float xFrom, float xTo, std::span<const float> yTimes, std::span<const float> yPoints,
        EaseType yEase, float duration);
    Tic& MoveGlobal(TweenTarget target, float xFrom, float xTo, std::span<const float> yTimes,
        std::span<const float> yPoints, EaseType yEase, float duration);

    Tic& Scale(TweenTarget target, Engine::Vec2 from, Engine::Vec2 to, float duration);
    Tic& Scale(TweenTarget target, float from, float to, float duration);
    Tic& Scale(TweenTarget target, Engine::Vec2 to, float duration);
    Tic& Scale(TweenTarget target, float to, float duration);

    // In degrees. With single numbers x and y go to 0.
    Tic& Rotate(TweenTarget target, Engine::Vec3 to, float duration);
    Tic& Rotate(TweenTarget target, float to, float duration);
    Tic& Rotate(TweenTarget target, Engine::Vec3 from, Engine::Vec3 to, float duration);
    Tic& Rotate(TweenTarget target, float from, float to, float duration);

    /// Of a sprite, image, text, clip, canvas group, Render or RendersList.
    template <class T> Tic& Alpha(T* target, float to, float duration) {
        return Start(TweenAlpha<Drawn<T>>::Create(target, to), duration);
    }
    template <class T> Tic& Alpha(T* target, float from, float to, float duration) {
        return Start(TweenAlpha<Drawn<T>>::Create(target, to)->SetFrom(from), duration);
    }
    template <class T> Tic& Alpha(const Engine::Ref<T>& target, float to, float duration) {
        return Alpha(target.Get(), to, duration);
    }
    template <class T> Tic& Alpha(const Engine::Ref<T>& target, float from, float to, float duration) {
        return Alpha(target.Get(), from, to, duration);
    }
    /// Whitens a renderer.
    template <class T> Tic& Highlight(T* target, float to, float duration) {
        return Start(TweenHighlight<Drawn<T>>::Create(target, to), duration);
    }
    template <class T> Tic& Highlight(T* target, float from, float to, float duration) {
        return Start(TweenHighlight<Drawn<T>>::Create(target, to)->SetFrom(from), duration);
    }

    /// For the builders of further kinds.
    Tic& Start(Tween* tween, float duration);

    /// Frame step of everything; the game calls it last.
    static void Update();
    /// Stands still until unpaused; the default group can't.
    static void PauseGroup(YarTweenGroup group);
    static void UnpauseGroup(YarTweenGroup group);

    static void SetLogFunction(Engine::Call<void(const std::string&)> log);
    static void Log(const std::string& message);
    /// How many groups and tics run, wait in their pools, and were ever made.
    static std::string GetLogMessage();

    YarTweenGroup Group = YarTweenGroup::Default;
    std::vector<Tic*> Children;
    Engine::Call<void()> OnComplete;
    std::unique_ptr<Engine::Source<>> CompleteTask;
    YarTween* Next = nullptr;

    static YarTween* First;
    static int NumCreated, NumCached;

private:
    friend class Tic;
    friend struct TweensOfGame;
    template <class T> using Drawn = std::conditional_t<std::is_base_of_v<Engine::Renderer, T>, Engine::Renderer, T>;

    void StopAll();
    void RemoveChild(Tic* tic);
    void OnChildComplete(Tic* tic);
    void Abandon();

    bool taken = false;
};

}  // namespace Games
