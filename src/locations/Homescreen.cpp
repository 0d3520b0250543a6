#include "locations/Homescreen.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "engine/Templates.h"
#include "foundation/display/SpritesUtils.h"
#include "interface/buttons/YarButton.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsFactory.h"
#include "locations/LocationsManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

static LocationsFactory::Kind<Homescreen> kind(LocationId::Homescreen);

Homescreen::~Homescreen() { Engine::Screen::OnChange().Remove(this, &Homescreen::OnScreenChange); }

void Homescreen::Load()
{
    for (const char* atlas : {"backgrounds", "interface"}) Engine::Sprites::LoadAtlas("atlases/" + std::string(atlas) + ".json");
    Location::Load();
}

void Homescreen::AddToScene()
{
    Engine::Camera::SetSize(Game::CameraSize);
    Location::AddToScene();
    Engine::Screen::OnChange().Add(this, &Homescreen::OnScreenChange);
    OnScreenChange();
    playPanel = Engine::Templates::Instantiate("BtnPlayPanel", Engine::Scene::Find("Panels"));
    auto* button = playPanel ? playPanel->GetBelow<YarButton>() : nullptr;
    if (!button) return;
    std::string caption = Game::Texts->Get("BtnPlayPanel_BtnText");
    constexpr std::string_view place = "[number]";
    if (auto at = caption.find(place); at != std::string::npos)
        caption.replace(at, place.size(), std::to_string(Game::Levels->GetCurrLevelNumber()));
    button->SetText(caption);
    button->OnClickListeners.Add(this, &Homescreen::OnPlayClick);
}

void Homescreen::RemoveFromScene()
{
    Location::RemoveFromScene();
    Engine::Screen::OnChange().Remove(this, &Homescreen::OnScreenChange);
    if (playPanel) playPanel->Destroy();
}

void Homescreen::OnScreenChange()
{
    if (auto* bg = object ? object->GetBelow<Engine::SpriteRenderer>() : nullptr) SpritesUtils::StretchCenter(bg);
}

void Homescreen::OnPlayClick()
{
    static_cast<GlintmereM3Location*>(Game::Locations->FindOrCreate(LocationId::M3))->Data.Reset(Game::Levels->GetCurrLevelNumber());
    Game::Locations->Goto(LocationId::M3);
}

}  // namespace Games
