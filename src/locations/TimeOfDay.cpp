#include "locations/TimeOfDay.h"
#include "core/Game.h"
#include "engine/Assets.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"

namespace Games {

static Engine::Registered<TimeOfDay> registered("TimeOfDay");

namespace {

struct Look {
    const char *atlas, *sprite;
};

}  // namespace

constexpr Look Looks[]{
    {nullptr, "bg_level"}, {"atlases/evening.json", "bg_level_evening"}, {"atlases/night.json", "bg_level_night"}};

static const Look& LookOf(int level) { return Looks[std::size_t(std::max(0, level - 1)) / 10 % std::size(Looks)]; }

bool TimeOfDay::IsNoon(int level) { return !LookOf(level).atlas; }

void TimeOfDay::Enabled() {
    const Look& look = LookOf(Game::Locations->M3().Data.LevelNumber);
    if (look.atlas && Engine::Sprites::LoadAtlas(look.atlas)) atlas = look.atlas;
    if (const Engine::Sprite* picture = Engine::Sprites::Find(look.sprite))
        GetObject().Need<Engine::SpriteRenderer>()->SetSprite(picture);
}

void TimeOfDay::Disabled() {
    GetObject().Need<Engine::SpriteRenderer>()->SetSprite(Engine::Sprites::Find("bg_level"));
    if (const char* done = std::exchange(atlas, nullptr)) Engine::Sprites::UnloadAtlas(done);
}

}  // namespace Games
