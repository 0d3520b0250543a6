/*
 * Keeps a text in step with the icon: place, layer and alpha are the same, and its order is one
 * higher. The label is found or made right after the icon.
 */
#pragma once
#include "engine/Text.h"
#include "match3/board/SpriteView.h"

namespace Games {

/// A sprite with a text above it: the children "Icon" and "Label".
class SpriteViewWithLabel : public SpriteView {
public:
    Engine::Ref<Engine::Text> Label;

    void DrawLabel(std::string_view text) { Label->SetText(text); }

    void SetBig(bool big) override {
        SpriteView::SetBig(big);
        // Read after the base call has moved the icon, so both land on the same point.
        Label->GetTransform().SetLocalPosition(GetIconTransform().GetLocalPosition());
    }
    void Clear() override {
        // Undone before parking, or the next owner would get a shifted icon. Without an icon
        // nothing has been moved.
        if (Icon) SetBig(false);
        SpriteView::Clear();
    }
    void CreateSceneObject() override {
        SpriteView::CreateSceneObject();
        Engine::SceneObject* label = SceneObject->Find("Label");
        if (!label) label = Engine::SceneObject::Create("Label", SceneObject);
        Label = label->GetOrAdd<Engine::Text>();
    }
    void ApplyDepth(int to) override {
        SpriteView::ApplyDepth(to);
        // With an icon at 100 the text is at 101, in front of it.
        Label->SetOrder(to + 1);
    }
    void ApplyLayer(Engine::SortingLayer layer) override {
        SpriteView::ApplyLayer(layer);
        Label->SetLayer(layer);
    }
    void SetAlpha(float to) override {
        SpriteView::SetAlpha(to);
        if (Label) Label->SetAlpha(to);
    }
};

}  // namespace Games
