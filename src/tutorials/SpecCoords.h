#pragma once
#include "engine/SceneObject.h"
#include <string_view>

namespace Games {

/// Finds what a tutorial points at, by name, wherever it is in the scene.
class SpecCoords {
public:
    /// None, with a line in the log, when there is no such active object.
    static Engine::Transform* GetTarget(std::string_view name);
    /// The middle of its rectangle in the world, if it has one.
    static Engine::Vec2 GetMiddle(const Engine::Transform& target);
    /// The same by its name; the world's middle when there is no such object.
    static Engine::Vec2 GetCoords(std::string_view name);
};

}  // namespace Games
