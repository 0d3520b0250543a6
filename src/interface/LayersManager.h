#pragma once

namespace Games {

/// Numbers of the sorting layers (Engine::SortingLayer).
class LayersManager {
public:
    void Init();

    int Default() const { return defaultLayer; }
    int M3Panels() const { return m3Panels; }
    int Interfaces() const { return interfaces; }
    int Tooltips() const { return tooltips; }
    int Clouds() const { return clouds; }
    int NavigationPanels() const { return navigationPanels; }
    int Loot() const { return loot; }

private:
    int defaultLayer = 0, m3Panels = 0, interfaces = 0, tooltips = 0, clouds = 0, navigationPanels = 0, loot = 0;
};

}  // namespace Games
