#pragma once
#include "foundation/tweens/TweenBezier.h"
#include "foundation/tweens/YarTween.h"
#include "match3/board/FieldPart.h"
#include <vector>

namespace Games {

/// Tweens of flights that nobody else owns: the board takes them back when they complete, and ends them when it is
/// cleared. T is YarTween or TweenBezier.
class FieldTweens : public FieldPart {
public:
    using FieldPart::FieldPart;
    ~FieldTweens() { Clear(); }

    template <class T> T* GetTween();
    /// To be called right after GetTween: it stops what the tween does.
    template <class T> void AddActionOnComplete(T* tween, Engine::Call<void()> action);
    void Clear() override;

private:
    template <class T> struct Pool {
        struct Used {
            T* tween;
            Engine::Call<void()> action;
        };
        std::vector<Used> used;
        std::vector<T*> free;
    };
    template <class T> Pool<T>& Of();
    template <class T> void OnComplete(T* tween);
    Pool<YarTween> groups;
    Pool<TweenBezier> curves;
};

}  // namespace Games
