#pragma once
#include "engine/SceneObject.h"
#include "engine/Text.h"

namespace Games {

/// A tooltip that already stands in the scene, with a "Text". Shown until the next touch.
class TooltipCustom {
public:
    explicit TooltipCustom(Engine::SceneObject& object);
    TooltipCustom(const TooltipCustom&) = delete;
    ~TooltipCustom();

    void SetText(std::string_view text) { this->text->SetText(text); }
    void Show();
    void Hide();

private:
    void OnMouseDown(Engine::Vec2) { Hide(); }
    Engine::Ref<Engine::SceneObject> sceneObject;
    Engine::Ref<Engine::Text> text;
    bool mouseListening = false;
};

}  // namespace Games
