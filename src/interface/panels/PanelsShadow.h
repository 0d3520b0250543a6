#pragma once
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include <string>
#include <string_view>
#include <vector>

namespace Games {

/// The strip of shadow under the panels at the screen's top.
class PanelsShadow {
public:
    static constexpr std::string_view TextureName = "panels_shadow";
    std::vector<std::string> GetIdsToLoad() const { return {std::string(TextureName), "SpriteRenderer"}; }
    void Show(Engine::SceneObject* parent);

private:
    Engine::Ref<Engine::SpriteRenderer> spriteRenderer;
};

}  // namespace Games
