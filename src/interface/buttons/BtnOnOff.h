#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/buttons/YarButton.h"

namespace Games {

/// A switch whose knob, the button's image, slides from its place in the template (off) to the mirrored one (on).
class BtnOnOff : public YarButton {
public:
    static constexpr float FlipDuration = .25f;
    /// The player has switched it.
    Engine::Event<> OnChangeListeners;

    void Init() override;
    void Clear() override;
    void Click() override;
    void Flip();
    void SetStateProgress(float progress);
    void SetOnWithoutNotice(bool value);
    bool On() const { return on; }
    void Describe(Engine::Fields& f) override;

    BtnOnOff() = default;
    BtnOnOff(const BtnOnOff& o)
        : YarButton(o), onTextureNormal(o.onTextureNormal), offTextureNormal(o.offTextureNormal), on(o.on) {}

private:
    void StopFlip();

    std::string onTextureNormal, offTextureNormal;
    bool on = false, bound = false;
    float stateProgress = 0;
    OwnTween tween;
    Engine::Vec3 onDefaultPos, offDefaultPos;
};

}  // namespace Games
