#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"
#include <array>

namespace Games {

class Field;

/// The body, its eight buttons, two for each part, and how it bursts.
class AltarView final : public SwfView {
public:
    Games::Field* Field = nullptr;
    bool DestroyAnimFinished = false;

    /// That button is pressed and gone.
    void Collect(int button);
    void PlayTapEffect();
    void Destroy();

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void SetAlpha(float alpha) override;
    void Clear() override;

private:
    void ShowBody(bool on);

    void PlayShadows(int button);

    std::array<std::optional<AnimSwf>, 8> buttons;
    std::array<std::optional<AnimSwf>, 8> shadows;  // below each
    std::array<std::optional<AnimSwf>, 8> crosses;  // on the middle; not of each
    std::optional<AnimSwf> neighborShadow;          // the second button's on the first one's place
    std::optional<AnimSwf> animDestroy;
    Engine::Ref<Engine::SceneObject> center;
    Engine::Ref<Engine::SceneObject> body;
    Engine::Ref<Engine::SceneObject> dynamic;
    // Apart, so that none leaves halfway what another moves.
    OwnTween tween{YarTweenGroup::Match3}, tapTween{YarTweenGroup::Match3}, shadowTween{YarTweenGroup::Match3};
};

}  // namespace Games
