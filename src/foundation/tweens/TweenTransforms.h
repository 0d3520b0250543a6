#pragma once
#include "foundation/tweens/EaseFunctions.h"
#include "foundation/tweens/Tween.h"
#include "foundation/tweens/TweenTarget.h"

namespace Games {

// Where no start was given, it is what the target shows at the first step after the delay.
// Only x and y are animated; z stays what it was when the tween was made.

class TweenPosition final : public TweenKind<TweenPosition> {
public:
    TweenTarget Target;
    bool Local = true, FromIsSet = false;
    Engine::Vec2 From, To;
    float Z = 0;
    EaseType EaseX = EaseType::None, EaseY = EaseType::None;  // on top of the tic's own

    static TweenPosition* Create(TweenTarget target, bool local, Engine::Vec2 to, EaseType easeX = EaseType::None,
        EaseType easeY = EaseType::None);
    TweenPosition* SetFrom(Engine::Vec2 from);
    void Update(float progress) override;
    void Clear();
};

/// The one that animates z too.
class TweenTransformWorldPosition3 final : public TweenKind<TweenTransformWorldPosition3> {
public:
    TweenTarget Target;
    Engine::Vec3 From, To;

    static TweenTransformWorldPosition3* Create(TweenTarget target, Engine::Vec3 from, Engine::Vec3 to);
    void Update(float progress) override;
    void Clear();
};

class TweenScale final : public TweenKind<TweenScale> {
public:
    TweenTarget Target;
    bool FromIsSet = false;
    Engine::Vec2 From, To;
    float Z = 1;

    static TweenScale* Create(TweenTarget target, Engine::Vec2 to);
    TweenScale* SetFrom(Engine::Vec2 from);
    void Update(float progress) override;
    void Clear();
};

/// Angles in degrees go the way of plain numbers: from 350 to 10 through 180.
class TweenRotate final : public TweenKind<TweenRotate> {
public:
    TweenTarget Target;
    bool FromIsSet = false;
    Engine::Vec3 From, To;

    static TweenRotate* Create(TweenTarget target, Engine::Vec3 to);
    static TweenRotate* Create(TweenTarget target, Engine::Vec3 from, Engine::Vec3 to);
    void Update(float progress) override;
    void Clear();
};

}  // namespace Games
