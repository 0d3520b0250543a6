#pragma once
#include "interface/effects/LoadingIcon.h"

namespace Games {

/// The spinner as a sprite in the scene, among the others by its layer and order.
class LoadingIconSprite final : public LoadingIcon {
public:
    static constexpr std::string_view PrefabName = "SpriteRenderer";

    LoadingIconSprite() : LoadingIcon(PrefabName) {}
    // From the next time it shows.
    LoadingIconSprite* SetLayer(Engine::SortingLayer to) { return layer = to, this; }
    LoadingIconSprite* SetOrderInLayer(int to) { return order = to, this; }
    /// Right above that one.
    LoadingIconSprite* InitBySprite(const Engine::SpriteRenderer& other) {
        return SetLayer(other.GetLayer())->SetOrderInLayer(other.GetOrder());
    }

private:
    void CreateSceneObject() override;
    void ApplySize(float size) override;
    void GiveBack() override;
    Engine::SortingLayer layer = Engine::SortingLayer::Default;
    int order = 0;
};

}  // namespace Games
