#include "locations/home/HomeTimeOfDay.h"
#include "core/Game.h"
#include "engine/Particles.h"
#include "engine/SceneObject.h"
#include "locations/TimeOfDay.h"
#include "wealth/LevelsManager.h"

namespace Games {

static Engine::Registered<HomeTimeOfDay> registered("HomeTimeOfDay");

void HomeTimeOfDay::Enabled() {
    const TimeOfDay::Hour& hour = TimeOfDay::Of(Game::Levels->NumCompleted() + 1);
    GetObject().Need<Engine::SpriteRenderer>()->SetSprite(hour.HomePicture);
    GetObject().Need<Engine::ParticleSystem>("Scenery/Sky/Clouds")->SetTint(hour.Clouds);
    for (const char* lit : {"Awning", "Scenery/Flowers"})
        GetObject().Need<Engine::Renderer>(lit)->SetColor(hour.Lamplight);
}

}  // namespace Games
