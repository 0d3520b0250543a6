/*
 * Owns the three panels around the board, adds them to one list and gives each the screen edge it
 * hides behind, then clears the lower two away for the last blast.
 */
#include "locations/panels/GlintmereM3Panels.h"

namespace Games {

GlintmereM3Panels::GlintmereM3Panels(std::unique_ptr<GlintmereM3TasksPanel> tasksPanel,
    std::unique_ptr<GlintmereM3BoostersPanel> boostersPanel, std::unique_ptr<GlintmereM3OptionsPanel> optionsPanel)
    : PanelsList("M3Panels", true),
      tasks(std::move(tasksPanel)),
      boosters(std::move(boostersPanel)),
      options(std::move(optionsPanel)) {
    Add(&Tasks);
    Add(&Boosters);
    Add(&Options);
    Tasks.SetHidingAlign(PanelHidingAlign::Top);
    Boosters.SetHidingAlign(PanelHidingAlign::Bottom);
    Options.SetHidingAlign(PanelHidingAlign::Bottom);
}

void GlintmereM3Panels::StartLastBlast() {
    // Close shows the options button again, so it has to precede Hide.
    if (Options.Opened()) Options.Close();  // touched between the last goal and now
    Boosters.Hide(PanelsSettings::DisappearDuration);
    Options.Hide(PanelsSettings::DisappearDuration);
    Tasks.StartLastBlast();
}

}  // namespace Games
