#pragma once
#include "engine/SceneObject.h"

namespace Games {

class YarTween;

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
    YarTween* Tween = nullptr;
    Engine::Ref<Engine::SceneObject> Target;
    Engine::Vec3 StartPosition;
    float Strength = 0;
};

}  // namespace Games
