/*
 * Keeps a counter text in step with the icon's depth and alpha, one order above it.
 */
#include "match3/rules/M3CollectView.h"
#include "engine/Text.h"

namespace Games {

void M3CollectView::CreateSceneObject() {
    SpriteView::CreateSceneObject();
    counter = SceneObject->Need<Engine::Text>("Counter");
}

void M3CollectView::SetCount(int count) { counter->SetText("+" + std::to_string(count)); }

void M3CollectView::ApplyDepth(int to) {
    SpriteView::ApplyDepth(to);
    counter->SetOrder(to + 1);
}

void M3CollectView::SetAlpha(float to) {
    SpriteView::SetAlpha(to);
    // Alpha may be set before CreateSceneObject has found the counter.
    if (counter) counter->SetAlpha(to);
}

}  // namespace Games
