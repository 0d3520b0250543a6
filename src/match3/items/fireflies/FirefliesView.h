#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"
#include "match3/items/fireflies/FireflyShadowView.h"
#include <array>

namespace Games {

class Field;
class FireflyView;

/// The basket with its fireflies, each over a gleam of its own.
class FirefliesView final : public SwfView {
public:
    static constexpr int PlacesCount = 6;
    Games::Field* Field = nullptr;

    void ShowBugs(int count, int color);
    void SwitchColor(int color);
    /// One leaves for the goal.
    void CollectRandomBug();
    void PlayTapEffect();
    /// The empty basket goes.
    void PlayHitEffect();

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;
    void Clear() override;

private:
    void PlayHitParticles();

    std::vector<FireflyView*> bugs;
    std::array<FireflyShadowView, PlacesCount> shadows;
    std::array<Engine::SceneObject*, PlacesCount> places{};
    std::optional<AnimSwf> overlay;  // the rim, before the fireflies
    std::array<Engine::SceneObject*, 3> parts{};
    OwnTween hitTween{YarTweenGroup::Match3};
    bool lockTapAnim = false;
};

}  // namespace Games
