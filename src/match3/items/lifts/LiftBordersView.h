#pragma once
#include "match3/board/ItemType.h"
#include "match3/board/M3View.h"
#include <array>

namespace Engine {
class SpriteRenderer;
}

namespace Games {

/// The outline of a group that a switch holds, in the switch's colour.
class LiftBordersView final : public M3View {
public:
    static constexpr int ColorsCount = 9;
    /// 1 … 9.
    static Engine::Color GetColor(int color);

    void Redraw(DirectionNeighbors neighbors, Corners corners, int color);

    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    Engine::Ref<Engine::SpriteRenderer> bg;
    std::array<Engine::SpriteRenderer*, 4> corners{};  // close the outline at inner corners
};

}  // namespace Games
