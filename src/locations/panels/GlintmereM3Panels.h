#pragma once
#include "interface/panels/PanelsList.h"
#include "locations/panels/GlintmereM3BoostersPanel.h"
#include "locations/panels/GlintmereM3OptionsPanel.h"
#include "locations/panels/GlintmereM3TasksPanel.h"

namespace Games {

/// The panels around the board of a level.
class GlintmereM3Panels : public PanelsList {
    std::unique_ptr<GlintmereM3TasksPanel> tasks;
    std::unique_ptr<GlintmereM3BoostersPanel> boosters;
    std::unique_ptr<GlintmereM3OptionsPanel> options;

public:
    GlintmereM3TasksPanel& Tasks = *tasks;
    GlintmereM3BoostersPanel& Boosters = *boosters;
    GlintmereM3OptionsPanel& Options = *options;

    explicit GlintmereM3Panels(std::unique_ptr<GlintmereM3TasksPanel> tasks = std::make_unique<GlintmereM3TasksPanel>(),
        std::unique_ptr<GlintmereM3BoostersPanel> boosters = std::make_unique<GlintmereM3BoostersPanel>(),
        std::unique_ptr<GlintmereM3OptionsPanel> options = std::make_unique<GlintmereM3OptionsPanel>());
    void SetExitButtonBlocked(bool to) { Options.SetExitButtonBlocked(to); }
    /// Tools and options step aside when the moves that are left blow up.
    void StartLastBlast();
};

}  // namespace Games
