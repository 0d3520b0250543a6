#pragma once
#include "engine/Renderer.h"
#include "engine/SceneObject.h"

namespace Games {

/// One visible part of a view, whatever kind it is: a sprite, a clip, a text or particles.
class Render {
public:
    enum class Kind : char { Sprite, Swf, Text, Particles };

    Render() = default;
    Render(Kind kind, Engine::Renderer* renderer, Engine::SortingGroup* group = nullptr);

    Engine::Renderer* GetRenderer() const { return renderer; }
    Engine::SceneObject* GameObject() const;
    Engine::Transform* Transform() const;
    std::string_view GetName() const;
    /// Of particles always 1, and setting it does nothing; neither does the tint.
    float GetAlpha() const;
    void SetAlpha(float alpha);
    void SetTint(Engine::Color color);
    void SetLayer(int sortingLayerId);
    /// Particles below a sorting group move with the group.
    void SetOrderInLayer(int order);
    void SetMasked(bool on);
    void SetHighlight(float to);
    void SetGrayscale(float to);

    int OrderInLayerOffset = 0;  // added to every order that a RendersList gives

private:
    Engine::Ref<Engine::Renderer> renderer;
    Engine::Ref<Engine::SortingGroup> group;
    Kind kind = Kind::Sprite;
};

}  // namespace Games
