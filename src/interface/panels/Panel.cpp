/*
 * Slides a view between its shown place and one beyond an edge, and lets it hear input only once
 * it has arrived. Show makes or wakes the view and calls Appear; Hide turns input off first and
 * calls Disappear, whose end deactivates the view. All movement shares one tween, so a new slide
 * replaces the one before it together with its completion.
 */
#include "interface/panels/Panel.h"
#include "core/Game.h"
#include "core/KeysManager.h"
#include "engine/Camera.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"
#include <stdexcept>

namespace Games {

Panel::~Panel() {
    StopSlide();
    if (Game::KeysManager) Game::KeysManager->OnBackListeners.Remove(this, &Panel::OnBackKeyClick);
}

void Panel::StopSlide() { tween.Kill(); }

std::vector<std::string> Panel::GetIdsToLoad() {
    std::vector<std::string> ids{prefabName};
    if (!textsFileName.empty()) ids.push_back(textsFileName);
    return ids;
}

void Panel::SetParent(Engine::SceneObject* to) {
    if (parent.Get() == to) return;
    parent = to;
    if (sceneObject) sceneObject->SetParent(to);
}

void Panel::CreateSceneObject() {
    sceneObject = Engine::Templates::Instantiate(prefabName, parent.Get());
    // Checked before the name and position are touched, so a missing template ends in a clear
    // error.
    if (!Transform()) throw std::runtime_error(Engine::Format("The panel has no view \"{0}\"", prefabName));
    sceneObject->SetName(prefabName);
    ownPosition = Transform()->GetAnchoredPosition();
    Transform()->SetAnchoredPosition(HiddenPosition());
}

// Input is switched off while the old view still exists, so derived panels can let go of its
// parts. It also lowers mouseListening, without which the next OnAppearComplete wouldn't connect
// the new view. The sibling index is carried over to keep the drawing order.
void Panel::SetPrefab(std::string_view name) {
    if (prefabName == name) return;
    prefabName = name;
    if (!sceneObject) return;
    StopSlide();
    if (mouseListening) {
        SetMouseListening(false);
        SetKeysListening(false);
    }
    const int index = sceneObject->GetSiblingIndex();
    sceneObject->Destroy();
    CreateSceneObject();
    sceneObject->SetSiblingIndex(index);
}

Engine::Vec2 Panel::HiddenPosition() const {
    const Engine::RectTransform& rect = *Transform();
    const Engine::Vec2 at = ownPosition, size = rect.GetSizeDelta();
    // The insets are screen pixels, the panel's place is in units of the canvas.
    const Engine::Canvas* canvas = Game::Interfaces->Canvas();
    // On a canvas 1280 units wide and a screen of 2560 pixels a unit is .5, so an inset of 60
    // pixels moves the panel 30 units further.
    const float unit = canvas ? canvas->GetObject().GetRect()->GetWidth() / Engine::Screen::GetSize().x : 1;
    float dx = Game::Interfaces->SafeArea.Dx() * unit, dy = Game::Interfaces->SafeArea.Dy() * unit;
    PanelHidingAlign side = hidingAlign;
    // Only the left anchor decides: at 0 the panel leaves to the left, while one anchored at .5 or
    // 1 leaves to the right.
    if (side == PanelHidingAlign::Auto)
        side = rect.GetAnchorMin().x <= .01f ? PanelHidingAlign::Left : PanelHidingAlign::Right;
    // The terms below replace the panel's own distance from the edge by its size and the inset;
    // the offset stays in. With width 200, inset 10 and no offset, a left panel at 30 hides at 30
    // - 200 - 30 - 10 = -210, and a right one at -30 hides at -30 + 200 + 60 + 10 = 240.
    Engine::Vec2 hidden = ShowedPosition();
    switch (side) {
        case PanelHidingAlign::Top:
            hidden.y += size.y - 2 * at.y + dy;
            break;
        case PanelHidingAlign::Left:
            hidden.x += -size.x - at.x - dx;
            break;
        case PanelHidingAlign::Right:
            hidden.x += size.x - 2 * at.x + dx;
            break;
        default:
            hidden.y += -size.y - at.y - dy;
    }
    return hidden;
}

void Panel::Show(float duration) {
    if (showed && sceneObject) return;
    showed = true;
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    Appear(duration);
}

void Panel::Slide(Engine::Vec2 to, float duration, EaseType ease, Engine::Call<void()> onComplete) {
    tween.Reset(std::move(onComplete));
    auto place = [this](Engine::Vec2 at) {
        if (Transform()) Transform()->SetAnchoredPosition(at);
    };
    // Starts from where the panel is now, so one turned back halfway doesn't jump.
    tween->FromTo(place, Transform()->GetAnchoredPosition(), to, duration).SetEase(ease);
}

void Panel::Appear(float duration) {
    Slide(ShowedPosition(), duration, EaseType::QuadOut, {this, &Panel::OnAppearComplete});
}

void Panel::MoveTo(Engine::Vec2 offset, float duration) {
    if (showedPositionOffset == offset) return;
    showedPositionOffset = offset;
    // A panel that isn't shown keeps the offset for its next appearance.
    if (showed && Transform()) Slide(ShowedPosition(), duration, EaseType::QuadOut, {this, &Panel::OnMoved});
}
// A move during the appearance has replaced that slide and its completion, so the appearance is
// finished here and input goes on. A panel that already listens only needs its tween stopped.
void Panel::OnMoved() { mouseListening ? StopSlide() : OnAppearComplete(); }

void Panel::OnAppearComplete() {
    StopSlide();
    if (Transform()) Transform()->SetAnchoredPosition(ShowedPosition());
    // The guard keeps the back key listener from being added twice.
    if (mouseListening) return;
    SetMouseListening(true);
    SetKeysListening(true);
}

void Panel::SetKeysListening(bool on) {
    if (on) Game::KeysManager->OnBackListeners.Add(this, &Panel::OnBackKeyClick);
    else Game::KeysManager->OnBackListeners.Remove(this, &Panel::OnBackKeyClick);
}

void Panel::Hide(float duration) {
    if (!showed) return;
    showed = false;
    if (!sceneObject) return;
    // A panel hidden before it arrived has no input to switch off.
    if (mouseListening) {
        SetMouseListening(false);
        SetKeysListening(false);
    }
    Disappear(duration);
}

void Panel::Disappear(float duration) {
    if (duration <= 0) return OnDisappearComplete();
    Slide(HiddenPosition(), duration, EaseType::QuadIn, {this, &Panel::OnDisappearComplete});
}

void Panel::OnDisappearComplete() {
    StopSlide();
    if (!sceneObject) return;
    // Parked outside even when no slide took place, so that the next Show starts from beyond the
    // edge.
    Transform()->SetAnchoredPosition(HiddenPosition());
    sceneObject->SetActive(false);
}

}  // namespace Games
