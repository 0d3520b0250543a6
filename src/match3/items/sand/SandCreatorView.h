#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"

namespace Games {

class Field;

/// A castle over 2 × 2 cells; a whirl of sand hides each change of it.
class SandCreatorView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    void ShowPower(int power);
    /// Whirls; the castle gets lower meanwhile. At 0 it falls.
    void PlayHit(int power);
    void HideSprite();
    Engine::Vec3 GetCenterGlobal() const { return center->GetTransform().GetPosition(); }

    void CreateSceneObject() override;
    void Clear() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    Engine::Ref<Engine::SpriteRenderer> icon;
    Engine::Ref<Engine::SceneObject> center;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
