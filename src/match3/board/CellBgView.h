#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SpriteView.h"

namespace Games {

/// A cell's tile with its glow.
class CellBgView : public SpriteView {
public:
    /// While somebody holds a steady glow no flash is seen.
    int GlowingNum = 0;

    void SetGlowingPower(float power) {
        glowingPower = power;
        Icon->SetHighlight(power);
    }
    void TryFlashGlowing(float power, float duration, EaseType ease) {
        if (GlowingNum > 0) return;
        SetGlowingPower(power);
        tween.Reset({this, &CellBgView::StopGlowing});
        tween->FromTo(Engine::Call<void(float)>(this, &CellBgView::SetGlowingPower), power, 0.f, duration)
            .SetEase(ease);
    }
    void StopGlowing() {
        tween.Kill();
        SetGlowingPower(0);
    }

    void Clear() override {
        if (Icon) {
            StopGlowing();
            Icon->GetObject().SetActive(true);
        }
        SpriteView::Clear();
    }
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override {
        SpriteView::Draw(parent, position);
        SetGlowingPower(glowingPower);
    }

private:
    OwnTween tween{YarTweenGroup::Match3};
    float glowingPower = 0;
};

}  // namespace Games
