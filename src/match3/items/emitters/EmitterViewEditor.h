#pragma once
#include "engine/Text.h"
#include "match3/board/SpriteView.h"

namespace Games {

/// How the level editor shows an emitter: its rule, and a mark when it has a queue.
class EmitterViewEditor : public SpriteView {
public:
    void SetLabel(std::string_view text) { rule->SetText(text); }
    void SetQueue(bool shown) { queue->GetObject().SetActive(shown); }

    void CreateSceneObject() override {
        SpriteView::CreateSceneObject();
        queue = SceneObject->Need<Engine::SpriteRenderer>("Queue");
        rule = SceneObject->Need<Engine::Text>("Rule");
    }
    void ApplyDepth(int to) override {
        SpriteView::ApplyDepth(to);
        queue->SetOrder(to);
        rule->SetOrder(to);
    }
    void ApplyLayer(Engine::SortingLayer layer) override {
        SpriteView::ApplyLayer(layer);
        queue->SetLayer(layer);
        rule->SetLayer(layer);
    }

private:
    Engine::Ref<Engine::SpriteRenderer> queue;
    Engine::Ref<Engine::Text> rule;
};

}  // namespace Games
