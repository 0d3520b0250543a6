#pragma once
#include "engine/Renderer.h"
#include "locations/Location.h"

namespace Games {

/// The home screen: for now a picture with a button that plays the next level.
class Homescreen : public Location {
public:
    explicit Homescreen(LocationId id) : Location(id, "HomescreenLocation", "home_music") {}
    ~Homescreen() override;

    void Load() override;
    void AddToScene() override;
    void RemoveFromScene() override;

private:
    void OnPlayClick();
    void OnScreenChange();

    Engine::Ref<Engine::SceneObject> playPanel;
};

}  // namespace Games
