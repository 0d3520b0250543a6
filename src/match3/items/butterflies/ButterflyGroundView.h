#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"
#include <array>

namespace Games {

enum class Corners : unsigned;
enum class DirectionNeighbors : unsigned;

class ButterflyGroundView final : public SwfView {
public:
    /// By the grounds that join it at its edges and corners.
    void Redraw(DirectionNeighbors neighbors, Corners corners);
    void PlayTap();
    void PlayDestroy(float duration);
    Engine::Vec3 HitPlace() const;

    void Clear() override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    void SetStill();

    Engine::Ref<Engine::SpriteRenderer> bg;
    std::array<Engine::SpriteRenderer*, 4> corners{};
    OwnTween destroyTween{YarTweenGroup::Match3};
    int bgType = 2;  // 1 where the chain runs up or down
    bool lockTapAnim = false;
};

}  // namespace Games
