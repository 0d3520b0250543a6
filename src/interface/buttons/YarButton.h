#pragma once
#include "engine/Canvas.h"
#include "interface/buttons/InteractiveObject.h"
#include "interface/buttons/YarButtonText.h"
#include <string>
#include <string_view>

namespace Games {

class YarButtonEffect;

/// The one button. Its picture is the child "Image", its caption the first text below it that is named "Text".
/// In a template it works by itself; the kinds derived from it override Init, Clear, Click or SetMouseDown.
class YarButton : public InteractiveObject {
public:
    static constexpr std::string_view ClickSound = "click_sound", RefusalSound = "refusal_sound";
    float PushedScale = .85f, PushedGlow = .1f;
    Engine::Event<Engine::SceneObject*> OnClickListenersWithName;

    virtual void Init();
    /// Unless that has been done.
    void SoftInit() {
        if (!inited) Init();
    }
    virtual void Clear();

    void SetTexture(std::string_view spriteId);
    /// The name of the sprite it shows now.
    std::string Texture() const;
    void SetNativeSize();
    void SetText(std::string_view text);
    void SetTextMaterial(std::string_view materialId);
    /// Paints the picture, and the parts that turn grey with it, by another one than "GrayscaleMaterial".
    void SetMaterial(std::string_view materialId);

    YarButtonState ChooseState() const;
    void SetState(YarButtonState to);
    YarButtonState State() const { return state; }
    Engine::Image* GetImage() const { return image.Get(); }
    YarButtonText* Text() const { return text; }

    void ResetClick() override;
    void Click() override;
    void ClickDisabled() override;
    void UpdateView() override;
    void Describe(Engine::Fields& f) override;

    YarButton() = default;
    YarButton(const YarButton& o);

protected:
    void Created() override;
    void Destroyed() override;

private:
    Engine::Ref<Engine::Image> image;
    YarButtonText* text = nullptr;
    YarButtonEffect* effect = nullptr;
    YarButtonState state = YarButtonState::Normal;
    bool inited = false;
};

}  // namespace Games
