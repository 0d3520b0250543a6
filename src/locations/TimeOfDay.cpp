#include "locations/TimeOfDay.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "engine/Particles.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"

namespace Games {

static Engine::Registered<TimeOfDay> registered("TimeOfDay");

const TimeOfDay::Hour& TimeOfDay::Of(int level) {
    static constexpr Hour Hours[]{{"bg_level", "bg_home", {1, 1, 1, 1}, {1, 1, 1, 1}},
        {"bg_level_evening", "bg_home_evening", {1, .78f, .74f, 1}, {1, .94f, .9f, 1}},
        {"bg_level_night", "bg_home_night", {.76f, .8f, .98f, 1}, {.93f, .86f, .88f, 1}}};
    return Hours[std::size_t(std::max(0, level - 1)) / 10 % std::size(Hours)];
}

void TimeOfDay::Enabled() {
    const Hour& hour = Of(Game::Locations->M3().Data.LevelNumber);
    if (auto* image = GetObject().Get<Engine::Image>()) return image->SetSprite(hour.LevelPicture);
    GetObject().Need<Engine::SpriteRenderer>()->SetSprite(hour.LevelPicture);
    GetObject().Need<Engine::ParticleSystem>("Clouds")->SetTint(hour.Clouds);
    GetObject().Need<Engine::Renderer>("Balloon")->SetColor(hour.Clouds);
}

}  // namespace Games
