/*
 * Lends out tweens from two pools, one per tween class, and takes each back when it completes.
 * GetTween moves a tween to the used list, AddActionOnComplete attaches an action there, and
 * OnComplete runs that action before the tween becomes free.
 */
#include "match3/board/FieldTweens.h"

namespace Games {

template <> FieldTweens::Pool<YarTween>& FieldTweens::Of() { return groups; }
template <> FieldTweens::Pool<TweenBezier>& FieldTweens::Of() { return curves; }

template <class T> T* FieldTweens::GetTween() {
    Pool<T>& pool = Of<T>();
    T* tween = nullptr;
    if (!pool.free.empty()) {
        tween = pool.free.back();
        pool.free.pop_back();
    }
    // Gets null when the pool has no free tween.
    tween = T::Reset(tween);
    tween->Reset([this, tween] { OnComplete(tween); });
    pool.used.push_back({tween, {}});
    return tween;
}

template <class T> void FieldTweens::AddActionOnComplete(T* tween, Engine::Call<void()> action) {
    // The reset is given the completion call again, as without it the tween would never return to
    // the pool.
    tween->Reset([this, tween] { OnComplete(tween); });
    for (auto& used : Of<T>().used)
        if (used.tween == tween) used.action = std::move(action);
}

template <class T> void FieldTweens::OnComplete(T* tween) {
    Pool<T>& pool = Of<T>();
    auto place = [&] {
        return std::ranges::find_if(pool.used, [tween](const auto& used) { return used.tween == tween; });
    };
    // The action is moved out before it runs, since it may change the used list that held it; the
    // place is searched anew afterwards.
    if (auto action = std::exchange(place()->action, {})) action();
    // The action may have cleared the board.
    auto used = place();
    if (used == pool.used.end()) return;
    pool.used.erase(used);
    tween->Reset();
    pool.free.push_back(tween);
}

void FieldTweens::Clear() {
    auto clear = [](auto& pool) {
        // The list is emptied before the kills, so nothing they set off finds old entries in it.
        auto used = std::exchange(pool.used, {});
        for (auto& one : used) one.tween->Kill();
        for (auto* tween : std::exchange(pool.free, {})) tween->Kill();
    };
    clear(groups);
    clear(curves);
}

template YarTween* FieldTweens::GetTween();
template TweenBezier* FieldTweens::GetTween();
template void FieldTweens::AddActionOnComplete(YarTween*, Engine::Call<void()>);
template void FieldTweens::AddActionOnComplete(TweenBezier*, Engine::Call<void()>);

}  // namespace Games
