#include "interface/controls/NumberField.h"
#include "interface/buttons/YarButton.h"
#include <charconv>

namespace Games {

static Engine::Registered<NumberField> registered("NumberField");

void NumberField::Created() {
    const Engine::SceneObject& object = GetObject();
    field = object.Need<InputField>("Field");
    field->OnEndListeners.Add(this, &NumberField::OnTyped);
    object.Need<YarButton>("Minus")->OnClickListeners.Add(this, &NumberField::Decrease);
    object.Need<YarButton>("Plus")->OnClickListeners.Add(this, &NumberField::Increase);
}

void NumberField::Set(int to, int from, int upTo) {
    min = from;
    max = upTo;
    value = std::clamp(to, min, max);
    field->SetText(std::to_string(value));
}

void NumberField::OnTyped(const std::string& text) {
    int typed = value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), typed);
    // What is no number changes nothing.
    Change(error == std::errc() && end == text.data() + text.size() ? typed : value);
}

void NumberField::Change(int to) {
    const int old = value;
    Set(to, min, max);
    if (value != old) OnChangeListeners(value);
}

}  // namespace Games
