#include "interface/InterfacesManager.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "foundation/tweens/YarTween.h"
#include "interface/LayersManager.h"
#include "interface/particles/ParticlesManager.h"
#include <stdexcept>

namespace Games {

InterfacesManager::InterfacesManager() = default;
InterfacesManager::~InterfacesManager() = default;

Engine::Canvas* InterfacesManager::InitCanvas(std::string_view name, int sortingLayerId) {
    Engine::SceneObject* object = Engine::Scene::Find(name);
    auto* found = object ? object->Get<Engine::Canvas>() : nullptr;
    if (!found) throw std::runtime_error(Engine::Format("The scene has no canvas \"{0}\"", name));
    found->SetLayer(static_cast<Engine::SortingLayer>(sortingLayerId));
    return found;
}

void InterfacesManager::Init() {
    const LayersManager& layers = *Game::Layers;
    canvas = InitCanvas("Canvas", layers.Interfaces());
    canvasM3Panels = InitCanvas("CanvasM3Panels", layers.M3Panels());
    canvasTooltips = InitCanvas("CanvasTooltips", layers.Tooltips());
    canvasLoot = InitCanvas("CanvasLoot", layers.Loot());
    canvasNavigationPanels = InitCanvas("CanvasNavigationPanels", layers.NavigationPanels());
    panels = Engine::Scene::Find("Panels");
    particles = std::make_unique<ParticlesManager>(
        canvas->GetObject().GetParent(), YarTweenGroup::Default, 100, layers.Interfaces());
}

}  // namespace Games
