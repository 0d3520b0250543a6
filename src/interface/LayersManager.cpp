#include "interface/LayersManager.h"
#include "engine/Renderer.h"

namespace Games {

void LayersManager::Init() {
    using Engine::SortingLayer;
    defaultLayer = static_cast<int>(SortingLayer::Default);
    m3Panels = static_cast<int>(SortingLayer::M3Panels);
    interfaces = static_cast<int>(SortingLayer::Interfaces);
    tooltips = static_cast<int>(SortingLayer::Tooltips);
    clouds = static_cast<int>(SortingLayer::Clouds);
    navigationPanels = static_cast<int>(SortingLayer::NavigationPanels);
    loot = static_cast<int>(SortingLayer::Loot);
}

}  // namespace Games
