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
    OwnTween Tween;
    Engine::Ref<Engine::SceneObject> Target;
    Engine::Vec3 StartPosition;
    float Strength = 0;
};

}  // namespace Games
