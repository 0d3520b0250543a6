/*
 * Calls functions instead of moving objects: TweenValue passes a value between From and To,
 * TweenOnProgress the progress itself, TweenOnUpdate nothing. Each Create takes a pooled tween and
 * moves the callback in; each Clear lets go of it.
 */
#pragma once
#include "engine/Call.h"
#include "engine/Math.h"
#include "foundation/tweens/Tween.h"

namespace Games {

/// Hands interpolated values to a setter.
template <class T> class TweenValue final : public TweenKind<TweenValue<T>> {
public:
    Engine::Call<void(T)> Target;
    T From{}, To{};

    static TweenValue* Create(Engine::Call<void(T)> setter, T from, T to) {
        // The base class depends on T, so an unqualified Take() would not be found here; the plain
        // classes below can leave the qualifier out.
        auto* tween = TweenValue::Take();
        tween->Target = std::move(setter);
        tween->From = from;
        tween->To = to;
        return tween;
    }
    // From 2 to 6, a progress of .25 gives 3. Nothing clamps it, so 1.5 gives 8.
    void Update(float progress) override { Target(From + (To - From) * progress); }
    void Clear() { Target = nullptr; }
};
using TweenFloat = TweenValue<float>;
using TweenVector2 = TweenValue<Engine::Vec2>;
using TweenVector3 = TweenValue<Engine::Vec3>;

class TweenOnUpdate final : public TweenKind<TweenOnUpdate> {
public:
    Engine::Call<void()> OnUpdate;

    static TweenOnUpdate* Create(Engine::Call<void()> onUpdate) {
        auto* tween = Take();
        tween->OnUpdate = std::move(onUpdate);
        return tween;
    }
    void Update(float) override { OnUpdate(); }
    void Clear() { OnUpdate = nullptr; }
};

class TweenOnProgress final : public TweenKind<TweenOnProgress> {
public:
    Engine::Call<void(float)> OnProgress;

    static TweenOnProgress* Create(Engine::Call<void(float)> setProgress) {
        auto* tween = Take();
        tween->OnProgress = std::move(setProgress);
        return tween;
    }
    void Update(float progress) override { OnProgress(progress); }
    void Clear() { OnProgress = nullptr; }
};

}  // namespace Games
