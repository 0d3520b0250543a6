#pragma once
#include "engine/SceneObject.h"

namespace Games {

/// A bar that grows from its left end to the width of its template. It never gets narrower than its round ends, but
/// hides when empty.
class HorizontalFillBar {
public:
    static constexpr float MinSize = 32;

    explicit HorizontalFillBar(Engine::SceneObject* bar);
    void SetProgress(float to);
    float GetProgress() const { return progress; }

private:
    Engine::Ref<Engine::SceneObject> bar;
    Engine::Vec2 maxSize;
    float progress = 1;
};

}  // namespace Games
