/*
 * Keeps a whole number between min and max and shows it in a field. Typed text goes through
 * OnTyped to Change, which tells listeners; Set tells nobody. Created must have found the field
 * before Set is called.
 */
#include "interface/controls/NumberField.h"
#include "foundation/utils/Numbers.h"
#include "interface/buttons/YarButton.h"

namespace Games {

static Engine::Registered<NumberField> registered("NumberField");

void NumberField::Created() {
    const Engine::SceneObject& object = GetObject();
    field = object.Need<InputField>("Field");
    field->OnClickListeners.Add([this] { field->SetText(""); });  // another number; without one the old one stays
    field->OnEndListeners.Add(this, &NumberField::OnTyped);
    object.Need<YarButton>("Minus")->OnClickListeners.Add(this, &NumberField::Decrease);
    object.Need<YarButton>("Plus")->OnClickListeners.Add(this, &NumberField::Increase);
}

void NumberField::Set(int to, int from, int upTo) {
    min = from;
    max = upTo;
    // std::clamp needs min to be no greater than max.
    value = std::clamp(to, min, max);
    field->SetText(std::to_string(value));
}

// Text that is no number becomes the old value, which Set then writes back into the field.
void NumberField::OnTyped(const std::string& text) { Change(Numbers::TryParse<int>(text).value_or(value)); }

void NumberField::Change(int to) {
    const int old = value;
    // In the range 1 to 10 with 5 held, typing 25 gives 10 and is told; typing 5 is not.
    Set(to, min, max);
    if (value != old) OnChangeListeners(value);
}

}  // namespace Games
