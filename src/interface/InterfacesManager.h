#pragma once
#include "engine/Canvas.h"
#include "interface/SafeArea.h"
#include <memory>
#include <string_view>

namespace Games {

class ParticlesManager;

/// The canvases of the start scene and what all interfaces share.
class InterfacesManager {
public:
    Games::SafeArea SafeArea;

    InterfacesManager();
    ~InterfacesManager();
    void Init();
    /// The canvas of that object, on that sorting layer. Throws when the scene has none.
    static Engine::Canvas* InitCanvas(std::string_view name, int sortingLayerId);

    Engine::Canvas* Canvas() const { return canvas.Get(); }
    Engine::Canvas* CanvasM3Panels() const { return canvasM3Panels.Get(); }
    Engine::Canvas* CanvasNavigationPanels() const { return canvasNavigationPanels.Get(); }
    Engine::Canvas* CanvasTooltips() const { return canvasTooltips.Get(); }
    Engine::Canvas* CanvasLoot() const { return canvasLoot.Get(); }
    /// Under it live popups, black screens and panel lists.
    Engine::SceneObject* Panels() const { return panels.Get(); }
    ParticlesManager* Particles() const { return particles.get(); }

private:
    Engine::Ref<Engine::Canvas> canvas, canvasM3Panels, canvasNavigationPanels, canvasTooltips, canvasLoot;
    Engine::Ref<Engine::SceneObject> panels;
    std::unique_ptr<ParticlesManager> particles;
};

}  // namespace Games
