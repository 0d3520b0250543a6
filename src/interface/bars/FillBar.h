#pragma once
#include "engine/SceneObject.h"

namespace Games {

/// A bar that grows from its round ends to the width of its template. Its owner hides it when it should be empty.
class FillBar {
public:
    static constexpr float MinX = 30;

    void Init(Engine::SceneObject* to) {
        bar = to;
        Max = bar->GetRect()->GetSize();
        SetProgress(0);
    }
    void SetProgress(float to) {
        if (bar) bar->GetRect()->SetSize({MinX + (Max.x - MinX) * to, Max.y});
    }
    void SetVisible(bool on) {
        if (bar) bar->SetActive(on);
    }

private:
    Engine::Ref<Engine::SceneObject> bar;
    Engine::Vec2 Max;
};

}  // namespace Games
