#pragma once
#include "engine/Text.h"
#include "interface/buttons/InteractiveObject.h"
#include <string>

namespace Games {

/// A line of text that can be typed into, once it has been clicked. Its text is the first one below it.
class InputField : public InteractiveObject {
public:
    /// With every letter.
    Engine::Event<const std::string&> OnChangeListeners;
    /// Return was pressed, or something else was touched.
    Engine::Event<const std::string&> OnEndListeners;
    /// Return was pressed.
    Engine::Event<> OnReturnListeners;
    int MaxLength = 40;

    const std::string& GetText() const { return text; }
    /// Tells nobody.
    void SetText(std::string_view to);
    void Click() override;
    void EndTyping();
    void Describe(Engine::Fields& f) override;

protected:
    void Disabled() override;

private:
    void StopListening();
    void OnTyped(std::string_view letters);
    void OnTouchBegan(Engine::Vec2 pixels);
    void Show();

    std::string text;
    bool typing = false;
};

}  // namespace Games
