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
    /// A number by which it is painted: "_HighlightPower", "_GrayscalePower", "_DisplacementPower" or "_ShineLocation".
    /// Other names change nothing and give 0.
    void SetMaterialFloatValue(std::string_view name, float value);
    float GetMaterialFloatValue(std::string_view name) const;

    int OrderInLayerOffset = 0;  // added to every order that a RendersList gives

private:
    Engine::Ref<Engine::Renderer> renderer;
    Engine::Ref<Engine::SortingGroup> group;
    Kind kind = Kind::Sprite;
};

}  // namespace Games
