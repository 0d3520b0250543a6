#pragma once
#include "foundation/renders/Render.h"
#include <vector>

namespace Games {

/// All visible parts below an object, changed together. It tells what was last set through it, not what the parts have.
class RendersList {
public:
    void Clear() { Renders.clear(); }
    /// Adds what is on the object and below, inactive ones too. With offsets, sprites keep their distance to the list's
    /// order.
    void FillByGameObject(
        Engine::SceneObject* go, Engine::SortingGroup* group = nullptr, bool useSortingOrdersOffsets = false);
    /// The first part whose object has that name; none when there is none.
    Render* FindRender(std::string_view name);
    /// Takes the first part of that name out. False when there is none.
    bool RemoveRender(std::string_view name);

    float GetAlpha() const { return alphaValue; }
    void SetAlpha(float value);
    Engine::Color GetTint() const { return tintValue; }
    void SetTint(Engine::Color value);
    int GetOrderInLayer() const { return orderInLayerValue; }
    void SetOrderInLayer(int value);
    bool GetMasked() const { return maskedValue; }
    void SetMasked(bool value);
    void SetLayer(int sortingLayerId);
    /// The names that Render knows.
    void SetMaterialPropertyFloat(std::string_view name, float value);
    /// The first part's; throws when there is none.
    float GetMaterialPropertyFloat(std::string_view name) const { return Renders.at(0).GetMaterialFloatValue(name); }

    std::vector<Render> Renders;

private:
    float alphaValue = 0;
    Engine::Color tintValue{0, 0, 0, 0};
    int orderInLayerValue = 0;
    bool maskedValue = false;
};

}  // namespace Games
