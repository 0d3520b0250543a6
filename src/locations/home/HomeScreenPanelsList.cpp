#include "locations/home/HomeScreenPanelsList.h"
#include "core/Game.h"
#include "interface/PopupsManager.h"
#include "interface/popups/Popup.h"

namespace Games {

Engine::SceneObject* HomeScreenPanelsList::FindRewardFlyTarget(HomeScreenPanelsName name) {
    auto target = [](auto* panel) { return panel ? panel->GetRewardIconTarget() : nullptr; };
    switch (name) {
        case HomeScreenPanelsName::Lives:
            return target(LivesPanel::AnyShowed());
        case HomeScreenPanelsName::Coins:
            return target(CoinsPanel::AnyShowed());
        case HomeScreenPanelsName::Gems:
            // The gems' own counter is there only while they fly as loot.
            return GemsPanel::AnyShowed() ? target(GemsPanel::AnyShowed()) : target(LivesPanel::AnyShowed());
        case HomeScreenPanelsName::BtnPlay:
            return target(BtnPlayPanel::AnyShowed());
        case HomeScreenPanelsName::PickingRubies:
            return target(PickingRubiesPanel::AnyShowed());
        default:
            return nullptr;
    }
}

bool NavigationPanels::UnderPopup() const {
    if (section == HomeScreenSectionType::Home) return PanelsList::UnderPopup();
    const Popup* top = Game::Popups->FindLastOpenedPopup();
    return top && top->GetName() == "LostConnectionPopup";  // it stands for the section's own
}

HomeScreenPanels::HomeScreenPanels() : HomeScreenPanelsList("HomeScreenSection", true) {
    Lives.SetShowedPositionOffset({365, 0});
    Add(&Lives);
    Add(&Options);
    Add(&Coins);
    Add(&BtnPlay);
    Add(&PickingRubies);
    Add(&LeftIcons);
    Add(&RightIcons);
    PickingRubies.OnHostListeners.Add(this, &HomeScreenPanels::MakeRoom);
}
void HomeScreenPanels::MakeRoom(bool forEvent) {
    eventHangs = forEvent;
    PlaceIcons();
}
void HomeScreenPanels::SetAwningLower(float pixels) {
    awningLower = pixels;
    PlaceIcons();
}
void HomeScreenPanels::PlaceIcons() {
    constexpr float EventHeight = 170;
    for (IconsPanel* icons : {&LeftIcons, &RightIcons})
        icons->MoveTo({0, -awningLower - (eventHangs ? EventHeight : 0)}, Icon::SlideDuration);
    PickingRubies.MoveTo({0, -awningLower});
}

}  // namespace Games
