#include "locations/panels/GlintmereM3Panels.h"

namespace Games {

GlintmereM3Panels::GlintmereM3Panels() : PanelsList("M3Panels", true) {
    Add(&Tasks);
    Add(&Boosters);
    Add(&Options);
    Tasks.SetHidingAlign(PanelHidingAlign::Top);
    Boosters.SetHidingAlign(PanelHidingAlign::Bottom);
    Options.SetHidingAlign(PanelHidingAlign::Bottom);
}

void GlintmereM3Panels::StartLastBlast() {
    Boosters.Hide(PanelsSettings::DisappearDuration);
    Options.Hide(PanelsSettings::DisappearDuration);
    Tasks.StartLastBlast();
}

}  // namespace Games
