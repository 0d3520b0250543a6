#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/ItemType.h"
#include "match3/board/M3View.h"
#include <array>

namespace Games {

/// One tile a layer, with pieces in the inner corners of a patch: the template's children "Power1" and "Power2".
class SandView final : public M3View {
public:
    void DrawLayer(int layer, DirectionNeighbors neighbors, Corners corners, bool visible);

    /// New sand doesn't lie there from one moment to the next.
    void Appear(float delay);
    /// Goes back to its pool by itself.
    void Disappear(float fromAlpha);

    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;
    void SetAlpha(float alpha) override;
    void Clear() override;

private:
    struct Layer {
        Engine::Ref<Engine::SceneObject> object;
        Engine::Ref<Engine::SpriteRenderer> bg;
        std::array<Engine::SpriteRenderer*, 4> corners{};  // clockwise from the upper left
    };
    template <class F> void ForRenderers(F f);
    std::array<Layer, 2> layers;
    OwnTween fading{YarTweenGroup::Match3};
};

}  // namespace Games
