/*
 * Adds a shadow sprite to a SwfView and keeps its mask and alpha in step with the main picture,
 * while its order and visibility are set apart. CreateSceneObject finds the shadow, so the two
 * shadow setters need it to have run.
 */
#pragma once
#include "match3/board/SwfView.h"

namespace Games {

/// Ice with a shadow while more than one layer is left.
class IceView final : public SwfView {
public:
    void SetShadowVisible(bool visible) { shadow->GetObject().SetActive(visible); }
    void SetShadowDepth(int order) { shadow->SetOrder(order); }

    void CreateSceneObject() override {
        SwfView::CreateSceneObject();
        shadow = SceneObject->Need<Engine::SpriteRenderer>("Shadow");
    }
    void SetMasked(bool on) override {
        SwfView::SetMasked(on);
        // The check covers a call made before the shadow has been found.
        if (shadow) shadow->SetMasked(on);
    }
    void SetAlpha(float to) override {
        SwfView::SetAlpha(to);
        if (shadow) shadow->SetAlpha(to);
    }

private:
    Engine::Ref<Engine::SpriteRenderer> shadow;
};

}  // namespace Games
