#pragma once
#include "interface/panels/PanelsList.h"
#include "locations/panels/M3OptionsPanelOpened.h"
#include "match3/rules/IM3Panels.h"

namespace Games {

/// The options button of a level, and the panel that it opens.
class GlintmereM3OptionsPanel final : public Panel, public IM3OptionsPanel {
public:
    /// What the "Debugs" button does; debug builds set it before main.
    static inline constinit void (*OnDebugs)() = nullptr;
    /// The opened panel's template is named after it.
    explicit GlintmereM3OptionsPanel(std::string_view prefabName = "GlintmereM3OptionsPanel");

    void Open();
    void Close() override;
    bool Opened() const override { return opened; }
    void SetExitButtonBlocked(bool to) { panelOpened.SetExitButtonBlocked(to); }

    std::vector<std::string> GetIdsToLoad() override;
    void SetMouseListening(bool on) override;
    void CreateSceneObject() override;

private:
    void OnExitClick();

    M3OptionsPanelOpened panelOpened;
    PanelsList panelsOpened{"M3OptionsPanelOpened", false};
    void OpenDebugs() {
        if (OnDebugs) OnDebugs();
    }
    Engine::Ref<YarButton> btnOptions, btnDebugs;
    bool opened = false;
};

}  // namespace Games
