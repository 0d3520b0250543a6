#pragma once
#include "engine/Component.h"
#include "engine/SceneObject.h"
#include "engine/Transform.h"

namespace Games {

/// The scene object that a tween moves, given as whatever the caller holds.
/// Owners end their tweens before they destroy the object; one that is gone all the same is left alone.
class TweenTarget {
public:
    TweenTarget() = default;
    TweenTarget(Engine::SceneObject* object) : object(object) {}
    TweenTarget(Engine::Transform* transform) : object(&transform->GetObject()) {}
    TweenTarget(Engine::Transform& transform) : object(&transform.GetObject()) {}
    TweenTarget(const Engine::Component* component) : object(&component->GetObject()) {}
    template <class T> TweenTarget(const Engine::Ref<T>& ref) : TweenTarget(ref.Get()) {}

    /// None when the object is gone.
    Engine::Transform* Get() const {
        auto* found = object.Get();
        return found ? &found->GetTransform() : nullptr;
    }
    Engine::Vec3 GetPosition(bool local) const {
        auto* transform = Get();
        return !transform ? Engine::Vec3() : local ? transform->GetLocalPosition() : transform->GetPosition();
    }
    void SetPosition(bool local, Engine::Vec3 position) const {
        auto* transform = Get();
        if (!transform) return;
        if (local) transform->SetLocalPosition(position);
        else transform->SetPosition(position);
    }

private:
    Engine::Ref<Engine::SceneObject> object;
};

}  // namespace Games
