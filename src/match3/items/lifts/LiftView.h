/*
 * Draws a lift's tile together with a glow that follows its layer, mask, alpha and colour. Each
 * override passes the call to the base class first and then repeats it on the glow. The editor's
 * variant adds a text label on top.
 */
#pragma once
#include "engine/Text.h"
#include "match3/board/SpriteView.h"
#include "match3/board/ViewDepth.h"

namespace Games {

/// The tile of a lift, and a glow that lies under the tiles of all lifts.
class LiftView : public SpriteView {
public:
    void CreateSceneObject() override {
        SpriteView::CreateSceneObject();
        glow = SceneObject->Need<Engine::SpriteRenderer>("Glow");
        // Set once and not touched by depth changes, so raising one tile doesn't lift its glow
        // over the neighbouring tiles.
        glow->SetOrder(ViewDepth::LiftsGlow);
    }
    void ApplyLayer(Engine::SortingLayer layer) override {
        SpriteView::ApplyLayer(layer);
        glow->SetLayer(layer);
    }
    void SetMasked(bool to) override {
        SpriteView::SetMasked(to);
        // The glow is missing until CreateSceneObject has run, and a call before that is let
        // through.
        if (glow) glow->SetMasked(to);
    }
    void SetAlpha(float to) override {
        SpriteView::SetAlpha(to);
        if (glow) glow->SetAlpha(to);
    }
    void SetSpriteColor(Engine::Color color) override {
        SpriteView::SetSpriteColor(color);
        glow->SetColor(color);
    }

private:
    Engine::Ref<Engine::SpriteRenderer> glow;
};

/// With the number of its group.
class LiftViewEditor final : public LiftView {
public:
    void SetLabel(std::string_view text) { label->SetText(text); }
    void CreateSceneObject() override {
        LiftView::CreateSceneObject();
        label = SceneObject->Need<Engine::Text>("Label");
    }
    void ApplyDepth(int to) override {
        LiftView::ApplyDepth(to);
        // One above the tile, so that the tile doesn't cover its number.
        label->SetOrder(to + 1);
        // At any depth but EditorLift the number is half faded.
        label->SetAlpha(to == ViewDepth::EditorLift ? 1 : .5f);
    }

private:
    Engine::Ref<Engine::Text> label;
};

}  // namespace Games
