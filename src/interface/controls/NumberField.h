#pragma once
#include "engine/Component.h"
#include "engine/Event.h"
#include "interface/controls/InputField.h"

namespace Games {

/// A whole number between two limits: typed into the child "Field", or changed by the children "Minus" and "Plus".
class NumberField : public Engine::Component {
public:
    Engine::Event<int> OnChangeListeners;
    int Step = 1;  // of the two buttons

    int GetValue() const { return value; }
    /// Tells nobody.
    void Set(int to, int min, int max);

protected:
    void Created() override;

private:
    void Decrease() { Change(value - Step); }
    void Increase() { Change(value + Step); }
    void OnTyped(const std::string& text);
    void Change(int to);

    Engine::Ref<InputField> field;
    int value = 0, min = 0, max = 100;
};

}  // namespace Games
