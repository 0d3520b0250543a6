/*
 * Dresses the home background for the hour of the next level when the component is enabled: the
 * picture itself, the tint of the clouds and the lamplight on the awning and flowers.
 */
#include "locations/home/HomeTimeOfDay.h"
#include "core/Game.h"
#include "core/state/GameStateSaver.h"
#include "engine/Particles.h"
#include "engine/SceneObject.h"
#include "locations/TimeOfDay.h"
#include "wealth/LevelsManager.h"

namespace Games {

static Engine::Registered<HomeTimeOfDay> registered("HomeTimeOfDay");

void HomeTimeOfDay::Enabled() {
    // The first screen comes before the managers have read the save.
    const GameState* save = Game::Saver->LocalState.get();
    // The larger count wins, so a manager still at 0 with 12 levels in the save gives the hour of
    // level 13. With neither it is level 1.
    const int completed = std::max(Game::Levels->NumCompleted(), save ? save->GetNumLevelsCompleted() : 0);
    const TimeOfDay::Hour& hour = TimeOfDay::Of(completed + 1);
    GetObject().Need<Engine::SpriteRenderer>()->SetSprite(hour.HomePicture);
    GetObject().Need<Engine::ParticleSystem>("Scenery/Sky/Clouds")->SetTint(hour.Clouds);
    for (const char* lit : {"Awning", "Scenery/Flowers"})
        GetObject().Need<Engine::Renderer>(lit)->SetColor(hour.Lamplight);
}

}  // namespace Games
