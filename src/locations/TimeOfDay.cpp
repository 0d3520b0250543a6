#include "locations/TimeOfDay.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"

namespace Games {

static Engine::Registered<TimeOfDay> registered("TimeOfDay");

const char* TimeOfDay::GetPicture(int level) {
    constexpr const char* Pictures[]{"bg_level", "bg_level_evening", "bg_level_night"};
    return Pictures[std::size_t(std::max(0, level - 1)) / 10 % std::size(Pictures)];
}

void TimeOfDay::Enabled() {
    const char* picture = GetPicture(Game::Locations->M3().Data.LevelNumber);
    if (auto* image = GetObject().Get<Engine::Image>()) image->SetSprite(picture);
    else GetObject().Need<Engine::SpriteRenderer>()->SetSprite(picture);
}

}  // namespace Games
