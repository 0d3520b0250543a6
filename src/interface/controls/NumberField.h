#pragma once
#include "engine/Component.h"
#include "engine/Event.h"
#include "interface/controls/InputField.h"

namespace Games {

/// A whole number between two limits: typed into the child "Field", or changed by the children "Minus" and "Plus".
class NumberField : public Engine::Component {
public:
    Engine::Event<int> OnChangeListeners;

    int GetValue() const { return value; }
    /// Tells nobody.
    void Set(int to, int min, int max);

protected:
    void Created() override;

private:
    void Decrease() { Change(value - 1); }
    void Increase() { Change(value + 1); }
    void OnTyped(const std::string& text);
    void Change(int to);

    Engine::Ref<InputField> field;
    int value = 0, min = 0, max = 100;
};

}  // namespace Games
