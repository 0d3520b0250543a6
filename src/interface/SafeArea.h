#pragma once
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include <vector>

namespace Games {

/// Keeps interfaces away from notches and rounded corners: the same distance left and right, none at the bottom.
class SafeArea {
public:
    /// After each change of the screen or its safe part.
    Engine::Event<> OnChangeListeners;

    void Update();
    /// Gives a view that fills its parent the safe part instead, now and after each change.
    void Apply(Engine::SceneObject& view);
    /// Pixels from the lower left corner.
    bool Contains(Engine::Vec2 point) const { return CenterArea.Contains(point); }
    /// Insets in screen pixels.
    float Dx() const { return CenterArea.x; }
    float Dy() const { return CenterArea.y; }

    Engine::Vec2 AnchorMin, AnchorMax{1, 1};
    Engine::Rect CenterArea;

private:
    std::vector<Engine::Ref<Engine::SceneObject>> views;
    Engine::Rect lastSafeArea;
    Engine::Vec2 lastScreenSize;
};

}  // namespace Games
