/*
 * Drives the looks of a stone that is built from several sprites. Depth, layer, mask and alpha go
 * to each renderer under the scene object, so the parts change together.
 */
#include "match3/items/stones/StoneView.h"

namespace Games {

void StoneView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    AnimView::Draw(parent, position);
    if (Anim) Anim->GotoAndStop("Tap");  // whole again: the last stone it showed was destroyed
}

void StoneView::Clear() {
    if (Anim) Anim->Stop();
    M3View::Clear();
}

// With a depth of 10 the part named "shade" gets 9 and the others 10, so the slot just below a
// stone must be left free for it.
void StoneView::ApplyDepth(int to) {
    // The shadow lies below it.
    ForRenderers(
        [to](Engine::SpriteRenderer& part) { part.SetOrder(part.GetObject().GetName() == "shade" ? to - 1 : to); });
}

void StoneView::ApplyLayer(Engine::SortingLayer layer) {
    ForRenderers([layer](Engine::SpriteRenderer& part) { part.SetLayer(layer); });
}

void StoneView::SetMasked(bool on) {
    M3View::SetMasked(on);
    ForRenderers([on](Engine::SpriteRenderer& part) { part.SetMasked(on); });
}

void StoneView::SetAlpha(float to) {
    M3View::SetAlpha(to);
    ForRenderers([to](Engine::SpriteRenderer& part) { part.SetAlpha(to); });
}

}  // namespace Games
