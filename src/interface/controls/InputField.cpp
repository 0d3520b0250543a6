/*
 * Lets the player type into a line of text. Click subscribes to letters and touches, and typing
 * lasts until Return, a backquote, a touch elsewhere or the disabling of the component. text holds
 * the real content; Show adds a cursor to it while typing.
 */
#include "interface/controls/InputField.h"
#include "engine/Fields.h"
#include "engine/Typing.h"

namespace Games {

static Engine::Registered<InputField> registered("InputField");

void InputField::Describe(Engine::Fields& f) {
    InteractiveObject::Describe(f);
    f("MaxLength", MaxLength);
}

void InputField::SetText(std::string_view to) {
    text = to;
    Show();
}

void InputField::Show() {
    if (auto* view = GetObject().GetBelow<Engine::Text>()) view->SetText(typing ? text + "|" : text);
}

void InputField::Click() {
    // Another click while typing must not subscribe again.
    if (!typing) {
        typing = true;
        Engine::Typing::OnText().Add(this, &InputField::OnTyped);
        OnTouch().Add(this, &InputField::OnTouchBegan);
        Show();
    }
    InteractiveObject::Click();
}

void InputField::OnTyped(std::string_view letters) {
    if (letters == "\n") {
        // OnEndListeners get the text before OnReturnListeners are called.
        EndTyping();
        return OnReturnListeners();
    }
    if (letters == "`") return EndTyping();  // it opens and closes the debug options
    if (letters == "\b") {
        // A letter may be several bytes long.
        while (!text.empty() && (text.back() & 0xC0) == 0x80) text.pop_back();
        // Now the lead byte goes: of the bytes C3 A9, the loop removes A9 and this removes C3.
        if (!text.empty()) text.pop_back();
    } else if (text.size() + letters.size() <= std::size_t(MaxLength)) {
        // The limit counts bytes: at 39 of 40, a letter of two bytes no longer fits and is dropped
        // whole.
        text += letters;
    }
    Show();
    OnChangeListeners(text);
}

void InputField::OnTouchBegan(Engine::Vec2 pixels) {
    if (At(pixels) != &GetObject()) EndTyping();
}

void InputField::EndTyping() {
    if (!typing) return;
    // Clears typing first, so that Show draws no cursor.
    StopListening();
    Show();
    OnEndListeners(text);
}

void InputField::StopListening() {
    if (!std::exchange(typing, false)) return;
    Engine::Typing::OnText().Remove(this, &InputField::OnTyped);
    OnTouch().Remove(this, &InputField::OnTouchBegan);
}

void InputField::Disabled() {
    // Typing ends here without a call to OnEndListeners.
    StopListening();
    InteractiveObject::Disabled();
}

}  // namespace Games
