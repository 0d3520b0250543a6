#include "locations/TimeOfDay.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "engine/Particles.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"

namespace Games {

static Engine::Registered<TimeOfDay> registered("TimeOfDay");

namespace {

struct Hour {
    const char* picture;
    Engine::Color clouds;
};

const Hour& HourOf(int level) {
    static constexpr Hour Hours[]{{"bg_level", {1, 1, 1, 1}}, {"bg_level_evening", {1, .78f, .74f, 1}},
        {"bg_level_night", {.58f, .65f, .93f, 1}}};
    return Hours[std::size_t(std::max(0, level - 1)) / 10 % std::size(Hours)];
}

}  // namespace

const char* TimeOfDay::GetPicture(int level) { return HourOf(level).picture; }

void TimeOfDay::Enabled() {
    const Hour& hour = HourOf(Game::Locations->M3().Data.LevelNumber);
    if (auto* image = GetObject().Get<Engine::Image>()) return image->SetSprite(hour.picture);
    GetObject().Need<Engine::SpriteRenderer>()->SetSprite(hour.picture);
    GetObject().Need<Engine::ParticleSystem>("Clouds")->SetTint(hour.clouds);
}

}  // namespace Games
