#pragma once
#include "engine/Input.h"
#include "engine/ScrollView.h"

namespace Games {

/// Makes clicks of what happens to its object: only the first touch counts, it must end where it began, and nothing
/// reacts while input is locked. A disabled one tells of a disabled click instead.
class InteractiveObject : public Engine::PointerTarget {
public:
    Engine::Event<> OnClickListeners, OnClickDisabledListeners;
    /// Every accepted press, with its own object.
    Engine::Event<Engine::SceneObject*> OnPointerDownGO;

    bool IsDisabled() const { return disabled; }
    bool FakeDisabled() const { return fakeDisabled; }
    bool MouseOver() const { return mouseOver; }
    bool MouseDown() const { return mouseDown; }

    void SetDisabled(bool to);
    /// Looks disabled but clicks.
    void SetFakeDisabled(bool to);
    void SetMouseOver(bool to);
    virtual void SetMouseDown(bool to);
    /// Drags that begin here scroll that view, and don't click; nor does a finger that stops it.
    void SetScrollRect(Engine::ScrollView* to) { scrollRect = to; }

    virtual void ResetClick() { mouseOver = mouseDown = false; }
    virtual void Click();
    virtual void ClickDisabled();
    virtual void UpdateView() {}

    virtual void OnPointerUp(const Engine::PointerEvent& event);

protected:
    void Created() override;
    void OnPointerEnter(const Engine::PointerEvent& event);
    void OnPointerExit(const Engine::PointerEvent& event);
    void OnPointerDown(const Engine::PointerEvent& event);
    void OnPointerCancel(const Engine::PointerEvent& event);
    void OnBeginDrag(const Engine::PointerEvent& event);
    void OnDrag(const Engine::PointerEvent& event);
    void OnEndDrag(const Engine::PointerEvent& event);

private:
    Engine::Ref<Engine::ScrollView> scrollRect;
    bool disabled = false, fakeDisabled = false, mouseOver = false, mouseDown = false, drag = false;
};

}  // namespace Games
