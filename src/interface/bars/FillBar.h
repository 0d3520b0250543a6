#pragma once
#include "engine/SceneObject.h"

namespace Games {

/// A bar that grows from its round ends to the width of its template. Its owner hides it when it should be empty.
class FillBar {
public:
    static constexpr float MinX = 30;

    void Init(Engine::SceneObject* to) {
        bar = to;
        max = bar->GetRect()->GetSize();
        SetProgress(0);
    }
    void SetProgress(float to) {
        if (bar) bar->GetRect()->SetSize({MinX + (max.x - MinX) * to, max.y});
    }
    void SetVisible(bool on) {
        if (bar) bar->SetActive(on);
    }

private:
    Engine::Ref<Engine::SceneObject> bar;
    Engine::Vec2 max;
};

}  // namespace Games
