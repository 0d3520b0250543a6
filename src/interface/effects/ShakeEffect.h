#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// Jitters an object about its place until it is stopped.
class ShakeEffect {
public:
    ShakeEffect() = default;
    ShakeEffect(const ShakeEffect&) = delete;
    ~ShakeEffect() { Stop(); }
    /// Strength in world units.
    void Start(Engine::Transform* transform, float strength);
    void Stop();
    void Update();

private:
    OwnTween tween;
    Engine::Ref<Engine::SceneObject> target;
    Engine::Vec3 startPosition;
    float strength = 0;
};

}  // namespace Games
