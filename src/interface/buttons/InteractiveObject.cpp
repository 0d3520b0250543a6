/*
 * Turns pointer events into hover, press and click. Created subscribes the handlers; enter and
 * leave set mouseOver, a press sets mouseDown, and the release decides from both whether it was a
 * click. The state setters call UpdateView, where derived classes redraw. Drags are handed on to
 * scrollRect if there is one.
 */
#include "interface/buttons/InteractiveObject.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "tutorials/TutorialsManager.h"

namespace Games {

static Engine::Registered<InteractiveObject> registered("InteractiveObject");

static bool Refused(const Engine::PointerEvent& event) {
    // Without a Game::Mouse, input counts as unlocked.
    return event.pointer != 0 || (Game::Mouse && Game::Mouse->Locked());
}

void InteractiveObject::Created() {
    OnEnter.Add(this, &InteractiveObject::OnPointerEnter);
    OnLeave.Add(this, &InteractiveObject::OnPointerExit);
    OnRelease.Add(this, &InteractiveObject::OnPointerUp);
    OnCancel.Add(this, &InteractiveObject::OnPointerCancel);
    OnPress.Add(this, &InteractiveObject::OnPointerDown);
    OnDragMove.Add(this, &InteractiveObject::OnDrag);
    OnDragBegin.Add(this, &InteractiveObject::OnBeginDrag);
    OnDragEnd.Add(this, &InteractiveObject::OnEndDrag);
}

void InteractiveObject::SetDisabled(bool to) {
    disabled = to;
    UpdateView();
}
void InteractiveObject::SetFakeDisabled(bool to) {
    fakeDisabled = to;
    UpdateView();
}
void InteractiveObject::SetMouseOver(bool to) {
    mouseOver = to;
    UpdateView();
}
void InteractiveObject::SetMouseDown(bool to) {
    mouseDown = to;
    UpdateView();
}
void InteractiveObject::Click() { OnClickListeners(); }
void InteractiveObject::ClickDisabled() { OnClickDisabledListeners(); }

void InteractiveObject::OnPointerEnter(const Engine::PointerEvent& event) {
    if (!Refused(event)) SetMouseOver(true);
}
void InteractiveObject::OnPointerExit(const Engine::PointerEvent& event) {
    // mouseDown stays set, so a finger that slides off and comes back before it lets go still
    // clicks.
    if (!Refused(event)) SetMouseOver(false);
}
void InteractiveObject::OnPointerDown(const Engine::PointerEvent& event) {
    if (Refused(event) || (scrollRect && scrollRect->RunsOn())) return;
    // A disabled object takes the press too, since ClickDisabled depends on it at release.
    SetMouseDown(true);
    OnPointerDownGO(&GetObject());
}

void InteractiveObject::OnPointerUp(const Engine::PointerEvent& event) {
    if (drag) SetMouseDown(false);
    // For pointer 0 under a lock this forgets the press, so that it can't outlive the lock; the
    // cancel ignores other pointers.
    if (Refused(event)) return OnPointerCancel(event);
    // Worked out before mouseDown is cleared below. While the tutorial's dark is fading, the press
    // is enough and the finger needn't be over the object.
    bool clicks = mouseDown && (mouseOver || (Game::Tutorial && Game::Tutorial->IsDarkFading()));
    SetMouseDown(false);
    if (!clicks) return;
    if (disabled) ClickDisabled();
    else Click();
}

/// The finger is gone and will never come back to let go.
void InteractiveObject::OnPointerCancel(const Engine::PointerEvent& event) {
    if (event.pointer == 0) ResetClick();
}

void InteractiveObject::OnBeginDrag(const Engine::PointerEvent& event) {
    if (!scrollRect) return;
    // Only with a view to scroll does a drag spoil the click; without one, a finger that moved may
    // still click.
    drag = true;
    scrollRect->BeginDrag(event);
}
void InteractiveObject::OnDrag(const Engine::PointerEvent& event) {
    if (scrollRect) scrollRect->Drag(event);
}
void InteractiveObject::OnEndDrag(const Engine::PointerEvent& event) {
    drag = false;
    if (scrollRect) scrollRect->EndDrag(event);
}

}  // namespace Games
