#pragma once
#include "interface/panels/PanelsList.h"
#include "locations/panels/GlintmereM3BoostersPanel.h"
#include "locations/panels/GlintmereM3OptionsPanel.h"
#include "locations/panels/GlintmereM3TasksPanel.h"

namespace Games {

/// The panels around the board of a level.
class GlintmereM3Panels final : public PanelsList {
public:
    GlintmereM3TasksPanel Tasks;
    GlintmereM3BoostersPanel Boosters;
    GlintmereM3OptionsPanel Options;

    GlintmereM3Panels();
    void SetExitButtonBlocked(bool to) { Options.SetExitButtonBlocked(to); }
    /// Tools and options step aside when the moves that are left blow up.
    void StartLastBlast();
};

}  // namespace Games
