#pragma once
#include "engine/Text.h"
#include <string>
#include <string_view>

namespace Games {

enum class YarButtonState { Normal, Active, Pressed, Disabled };

/// A button's caption. A disabled button's has another look.
class YarButtonText {
public:
    /// The caption of the first text named "Text" below the object; none when there is none.
    static YarButtonText* TryCreate(Engine::SceneObject* in);
    static YarButtonText* TryCreate(Engine::Text* text);
    void Init(Engine::Text* text);
    void Kill();

    void SetState(YarButtonState to);
    void SetText(std::string_view text);
    /// The name of a text style. "Baloo2 BlackStroke" stands for a stroke in the colour of the button.
    void SetMaterial(std::string_view id);
    void UpdateMaterial();
    Engine::Text* TextField() const { return textField.Get(); }

private:
    YarButtonState state = YarButtonState::Normal;
    Engine::Ref<Engine::Text> textField;
    std::string materialNormal;
    bool bound = false;
};

}  // namespace Games
