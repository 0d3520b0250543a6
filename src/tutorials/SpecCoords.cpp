#include "tutorials/SpecCoords.h"
#include "engine/Log.h"

namespace Games {

Engine::Transform* SpecCoords::GetTarget(std::string_view name) {
    Engine::SceneObject* object = Engine::Scene::Find(name);
    if (!object) Engine::Log::Error("Не найден объект:{0}", name);
    return object ? &object->GetTransform() : nullptr;
}

Engine::Vec2 SpecCoords::GetMiddle(const Engine::Transform& target) {
    return target.AsRect() ? target.TransformPoint(target.AsRect()->GetRect().Center()) : target.GetPosition().XY();
}

Engine::Vec2 SpecCoords::GetCoords(std::string_view name) {
    const Engine::Transform* target = GetTarget(name);
    return target ? GetMiddle(*target) : Engine::Vec2();
}

}  // namespace Games
