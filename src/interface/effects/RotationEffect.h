#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// A wobble: to one side, some swings between both, and back.
struct Wobble {
    float Offset = 4;  // degrees to each side
    float Duration = 1;
    int Repeat = 4;  // swings between the sides
    EaseType EaseStart = EaseType::QuartIn, EaseBetween = EaseType::QuartInOut, EaseEnd = EaseType::QuartOut;
};

/// Wobbles any object once.
class RotationEffect {
public:
    ~RotationEffect() { Stop(); }
    /// From how it stands now.
    void Init(Engine::SceneObject* object, const Wobble& how);
    void Start(Engine::Call<void()> onEnd = {});
    /// The object stands as before, and is forgotten.
    void Stop();
    bool Running() const { return tween; }

private:
    void Return();
    void Complete();
    Tic& Turn(float from, float to, float duration, EaseType ease);

    Engine::Ref<Engine::SceneObject> target;
    Engine::Vec3 normal;
    Wobble how;
    Engine::Call<void()> onEnd;
    OwnTween tween;
};

}  // namespace Games
