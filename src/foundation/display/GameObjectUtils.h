#pragma once
#include "engine/SceneObject.h"

namespace Games {

/// Small things done with scene objects everywhere.
class GameObjectUtils {
public:
    /// Parks it, hidden, until its owner takes it out again.
    static void SetNullParent(Engine::SceneObject* object);
    static void SetNullParent(Engine::Transform* transform) { SetNullParent(&transform->GetObject()); }
    /// World z to 0; x and y stay.
    static void SetZeroZ(Engine::Transform& transform);
    static void SetZeroZ(Engine::SceneObject* object) { SetZeroZ(object->GetTransform()); }
    /// The first below it of that name, inactive ones too; none when there is none.
    static Engine::SceneObject* Find(Engine::SceneObject* in, std::string_view name) {
        return in ? in->FindDeep(name) : nullptr;
    }
    template <class T> static T* Find(Engine::SceneObject* in, std::string_view name) {
        Engine::SceneObject* found = Find(in, name);
        return found ? found->Get<T>() : nullptr;
    }
};

}  // namespace Games
