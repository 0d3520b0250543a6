#include "interface/LayersManager.h"
#include "engine/Renderer.h"

namespace Games {

void LayersManager::Init() {
    using Engine::SortingLayer;
    defaultLayer = int(SortingLayer::Default);
    m3Panels = int(SortingLayer::M3Panels);
    interfaces = int(SortingLayer::Interfaces);
    tooltips = int(SortingLayer::Tooltips);
    clouds = int(SortingLayer::Clouds);
    navigationPanels = int(SortingLayer::NavigationPanels);
    loot = int(SortingLayer::Loot);
}

}  // namespace Games
