#pragma once
#include "engine/Ref.h"
#include "foundation/tweens/OwnTween.h"

namespace Engine {
class SceneObject;
class Transform;
}  // namespace Engine

namespace Games {

/// Lets a waiting bonus sway from side to side.
class Bonus2SwingEffect {
public:
    Bonus2SwingEffect() = default;
    Bonus2SwingEffect(const Bonus2SwingEffect&) = delete;
    ~Bonus2SwingEffect() { Stop(); }

    void Init(Engine::Transform* transform);
    bool Active() const { return tween; }
    void TryPlay();
    /// Upright again.
    void Stop();

private:
    void RotateYoyo();

    Engine::Ref<Engine::SceneObject> target;
    OwnTween tween{YarTweenGroup::Match3};
    float angle = 3.5f, durationMin = 1.3f, durationMax = 1.6f;
};

}  // namespace Games
