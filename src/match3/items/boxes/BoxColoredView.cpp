/*
 * Shows a crate either as a clip for its colour or as a sprite with the power written on it. Both
 * setters store their value and go through Redraw, which picks the form by HasClips. Depth, layer
 * and alpha go to clip, sprite and text alike, so a switch of form needs no further setup.
 */
#include "match3/items/boxes/BoxColoredView.h"
#include "match3/board/ShortName.h"
#include "match3/rules/ColorConverter.h"

namespace Games {

void BoxColoredView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    Engine::SceneObject* object = SceneObject->Need("Icon");
    icon = object->Get<Engine::SpriteRenderer>();
    text = object->Need<Engine::Text>("Text");
    icon->SetSprite("m3_box_uncolored_3_editor");
    Redraw();
}

void BoxColoredView::SetColor(int to) {
    if (color == to) return;
    color = to;
    Redraw();
}

void BoxColoredView::SetPower(int to) {
    if (power == to) return;
    power = to;
    Redraw();
}

void BoxColoredView::Redraw() {
    // The setters may run before there is a scene object, or before the power is known. Their
    // values stay stored, and CreateSceneObject draws with them later.
    if (!SceneObject || power <= 0) return;
    icon->GetObject().SetActive(!HasClips());
    // Colour 2 at power 3 has a clip; colour 2 at power 4, or colour 0 at power 1, shows the
    // number instead.
    if (HasClips()) SetAnim(ShortName("m3_box_click_%d_%s", power, ColorConverter::GetColorName(color)));
    else {
        SetAnim(static_cast<const Engine::Clip*>(nullptr));
        text->SetText(ShortName("%d", power));
    }
}

void BoxColoredView::Clear() {
    power = color = 0;  // the clip goes: the next crate must draw itself, even when it is alike
    SwfView::Clear();
}

void BoxColoredView::PlayTap() {
    if (HasClips()) Play();
}

void BoxColoredView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    icon->SetOrder(to);
    text->SetOrder(to + 1);
}

void BoxColoredView::ApplyLayer(Engine::SortingLayer layer) {
    SwfView::ApplyLayer(layer);
    icon->SetLayer(layer);
    text->SetLayer(layer);
}

void BoxColoredView::SetMasked(bool on) {
    SwfView::SetMasked(on);
    if (icon) icon->SetMasked(on);
}

void BoxColoredView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    if (!icon) return;
    icon->SetAlpha(to);
    text->SetAlpha(to);
}

}  // namespace Games
