/*
 * Adds one sprite renderer to a view. FindParts fetches it whether the scene object is created or
 * taken over, and the setters pass their values to it. SetMasked and SetAlpha also work before
 * that, since clearing may call them on a view without an icon.
 */
#include "match3/board/SpriteView.h"
#include "match3/board/Cell.h"

namespace Games {

void SpriteView::CreateSceneObject() {
    M3View::CreateSceneObject();
    FindParts();
}

void SpriteView::InsertInfo(Engine::SceneObject* object) {
    M3View::InsertInfo(object);
    FindParts();
}

// Needs SceneObject, so it runs after the base method. A template without the child gets an empty
// one.
void SpriteView::FindParts() {
    Engine::SceneObject* icon = SceneObject->Find("Icon");
    if (!icon) icon = Engine::SceneObject::Create("Icon", SceneObject);
    Icon = icon->GetOrAdd<Engine::SpriteRenderer>();
}

void SpriteView::SetSprite(std::string_view name) { Icon->SetSprite(name); }
void SpriteView::SetSprite(const Engine::Sprite* sprite) { Icon->SetSprite(sprite); }

void SpriteView::SetBig(bool big) {
    // The middle of the block is the corner its four cells share: half a cell right and half a
    // cell down, y growing upwards.
    GetIconTransform().SetLocalPosition(big ? Engine::Vec3(Cell::SizeHalf, -Cell::SizeHalf, 0) : Engine::Vec3());
}

void SpriteView::ApplyDepth(int depth) { Icon->SetOrder(depth); }
void SpriteView::ApplyLayer(Engine::SortingLayer layer) { Icon->SetLayer(layer); }

void SpriteView::SetMasked(bool masked) {
    M3View::SetMasked(masked);
    if (Icon) Icon->SetMasked(masked);
}

void SpriteView::SetAlpha(float alpha) {
    M3View::SetAlpha(alpha);
    if (Icon) Icon->SetAlpha(alpha);
}

void SpriteView::SetSpriteColor(Engine::Color color) { Icon->SetColor(color); }

}  // namespace Games
