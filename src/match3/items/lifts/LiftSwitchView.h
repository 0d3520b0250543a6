/*
 * Shows a switch's remaining hits as a bar and its state as lever clips. CreateSceneObject has to
 * run first, because the clip methods and the drawing use the parts it finds without checking for
 * them.
 */
#pragma once
#include "foundation/clips/AnimUnity.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/M3View.h"
#include <array>
#include <optional>

namespace Engine {
class SpriteRenderer;
}

namespace Games {

/// The lever and a bar that fills with each hit.
class LiftSwitchView final : public M3View {
public:
    void SetMaxCounter(int counter);
    void ChangeCounter(int counter, Engine::Call<void()> onComplete);
    void PlayAnimMatch() { anim->Play("switch_match", {}); }
    // Repeats while the switch waits, until another clip or Clear ends it.
    void PlayAnimPrep() { anim->PlayInfin("switch_prep3"); }
    void PlayAnimOff(float duration) { anim->Play("switch_off", duration, {}); }
    void DrawColor(int color);

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void SetAlpha(float to) override;
    void Clear() override;

private:
    void DrawLines(int count);
    void DrawProgress(float progress);

    // Empty until CreateSceneObject builds it, so Clear checks it first.
    std::optional<AnimUnity> anim;
    std::array<Engine::SceneObject*, 4> lines{};
    Engine::Ref<Engine::SpriteRenderer> stick;
    Engine::Ref<Engine::SpriteRenderer> fill;
    // The height drawn last, from 0 to 1, where the next slide begins.
    float fillProgress = 0;
    int maxCounter = 0;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
