#pragma once
#include "interface/popups/PopupBg.h"
#include "locations/panels/GlintmereM3Panels.h"

namespace Games {

/// Goals and moves on a board that grows with the number of goals. Hard levels colour it.
class M3TasksPanel final : public GlintmereM3TasksPanel {
public:
    static constexpr float HeightMin = 500, HeightSteps = 350, HeightTaskSize = 100, HeightTaskSpacing = 10;

    M3TasksPanel() : GlintmereM3TasksPanel("M3TasksPanel") {}
    void CreateSceneObject() override;
    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    float GetHeight() const;

private:
    void UpdateHeight();
    void UpdateColorizeText();

    Engine::Ref<Engine::Image> bg;
    Engine::Ref<Engine::Text> helpTypeText, colorizingTypeText;
};

class M3BoostersPanel final : public GlintmereM3BoostersPanel {
public:
    M3BoostersPanel() : GlintmereM3BoostersPanel("M3BoostersPanel") {}
    void Appear(float duration) override;
};

/// The panels of M3Location.
class M3Panels final : public GlintmereM3Panels {
public:
    M3Panels();
};

}  // namespace Games
