#pragma once
#include "interface/panels/Panel.h"
#include "locations/panels/BtnBooster.h"
#include "match3/rules/IM3Panels.h"

namespace Games {

class M3Shadow;

/// The tools at the bottom of a level.
class GlintmereM3BoostersPanel : public Panel, public IM3BoostersPanel {
public:
    explicit GlintmereM3BoostersPanel(std::string_view prefabName = "GlintmereM3BoostersPanel") : Panel(prefabName) {}

    void SetLevelNumber(int to) { levelNumber = to; }
    void SetShadow(M3Shadow* to) { shadow = to; }

    void Appear(float duration) override;
    void Disappear(float duration) override;
    void SetMouseListening(bool on) override;
    void CreateSceneObject() override;
    /// Marks the one in use; none for None.
    void SetSelectedBooster(BoosterId id) override;

protected:
    int levelNumber = 0;

private:
    void OnClickToTake(const BoosterSettings* settings);

    std::vector<Engine::Ref<BtnBooster>> btnsBooster;
    M3Shadow* shadow = nullptr;
};

}  // namespace Games
