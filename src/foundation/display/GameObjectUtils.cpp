#include "foundation/display/GameObjectUtils.h"

namespace Games {

void GameObjectUtils::SetNullParent(Engine::SceneObject* object) { object->SetParent(Engine::Scene::Hidden()); }

void GameObjectUtils::SetZeroZ(Engine::Transform& transform) {
    transform.SetPosition(Engine::Vec3(transform.GetPosition().XY(), 0));
}

}  // namespace Games
