#pragma once
#include "events/mini_event/PickingRubiesPanel.h"
#include "interface/icons/IconsPanel.h"
#include "interface/panels/PanelsList.h"
#include "locations/home/BtnPlayPanel.h"
#include "locations/home/LivesPanel.h"
#include "locations/home/NavigationPanel.h"
#include "locations/home/OptionsPanel.h"
#include "store/CurrencyPanel.h"
#include "store/ads/VideoAdsIcon.h"
#include "wealth/rewards/HomeScreenPanelsName.h"

namespace Games {

/// The panels of one section of the home screen.
class HomeScreenPanelsList : public PanelsList {
public:
    using PanelsList::PanelsList;
    /// Where rewards of that kind fly to: the first such panel on the screen, whichever list holds it.
    virtual Engine::SceneObject* GetRewardFlyTarget(HomeScreenPanelsName name) const {
        return FindRewardFlyTarget(name);
    }
    static Engine::SceneObject* FindRewardFlyTarget(HomeScreenPanelsName name);
};

class HomeScreenPanels final : public HomeScreenPanelsList {
public:
    HomeScreenPanels();
    /// How much farther from the screen's upper edge the awning ends than on the design's screen.
    void SetAwningLower(float pixels);
    float AwningLower() const { return awningLower; }
    ~HomeScreenPanels() override { PickingRubies.OnHostListeners.Clear(); }
    LivesPanel Lives{"LivesPanel"};
    CoinsPanel Coins{"CoinsPanel_TopLeft", true};
    OptionsPanel Options{"OptionsPanel"};
    BtnPlayPanel BtnPlay{"BtnPlayPanel"};
    PickingRubiesPanel PickingRubies{*this};
    IconsPanel LeftIcons{"IconsTopLeftPanel", IconLocation::Left},
        RightIcons{"IconsTopRightPanel", IconLocation::Right};

private:
    /// The icons at the sides stand below the awning and an event's panel.
    void MakeRoom(bool forEvent);
    void PlaceIcons();
    float awningLower = 0;
    bool eventHangs = false;
    VideoAdsIconController videoAdsIcon;
};

/// The bar with the sections' tabs.
class NavigationPanels final : public PanelsList {
public:
    NavigationPanels() : PanelsList("NavigationPanel", true) { Add(&Navigation); }
    NavigationPanel Navigation{"NavigationPanel"};
    /// Only at home it hides under popups: the other sections are popups themselves, and it leads out of them.
    void SetSection(HomeScreenSectionType to) { section = to; }

private:
    bool UnderPopup() const override;
    HomeScreenSectionType section = HomeScreenSectionType::Home;
};

}  // namespace Games
