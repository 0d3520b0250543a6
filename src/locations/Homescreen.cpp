#include "locations/Homescreen.h"
#include "core/Game.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "foundation/display/SpritesUtils.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "locations/LocationsFactory.h"

namespace Games {

static LocationsFactory::Kind<Homescreen> kind(LocationId::Homescreen);

using Section = HomeScreenSectionType;

Homescreen::Homescreen(LocationId id) : Location(id, "HomescreenLocation", "home_music") {
    NavigationPanels.SetParent(&Game::Interfaces->CanvasNavigationPanels()->GetObject());
    auto plain = [this](Section type, std::string_view prefab, std::unique_ptr<HomeScreenPanelsList> panels) {
        Sections[type] = std::make_unique<BaseHomeScreenSection>(type, prefab, std::move(panels));
    };
    plain(Section::Shop, "ShopScreenSection", std::make_unique<ShopPanels>());
    plain(Section::Cards, "CardsScreenSection", std::make_unique<HomeScreenPanelsList>("CardsScreenSection", true));
    plain(Section::Teams, "TeamsScreenSection", std::make_unique<HomeScreenPanelsList>("TeamsScreenSection", true));
    plain(Section::Camera, "CameraScreenSection", std::make_unique<HomeScreenPanelsList>("CameraScreenSection", true));
    Sections[Section::Home] = std::make_unique<HomeScreenSection>();
    NavigationSystem.Init(&Sections);
    NavigationSystem.SetNavigationPanel(&NavigationPanels.Navigation);
    NavigationSystem.OnChangeListeners.Add(this, &Homescreen::OnSectionChange);
}
Homescreen::~Homescreen() { Engine::Screen::OnChange().Remove(this, &Homescreen::OnScreenChange); }

void Homescreen::Load() {
    for (const char* atlas : {"backgrounds", "interface", "photos"}) Engine::Sprites::LoadAtlas("atlases/" + std::string(atlas) + ".json");
    NavigationSystem.SetCurrentSection(Section::Home);
    CurrentSection()->Load({this, &Homescreen::OnSectionLoaded});
}

std::vector<std::string> Homescreen::GetIdsToLoad() {
    auto ids = Location::GetIdsToLoad();
    for (std::string& id : NavigationPanels.GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}

void Homescreen::CreateSceneObject() {
    Location::CreateSceneObject();
    if (Engine::SceneObject* bg = object->Find("Bg")) Bg = bg->Get<Engine::SpriteRenderer>();
    NavigationSystem.SetSectionsParent(object->Find("Sections"));
}

void Homescreen::AddToScene() {
    Engine::Camera::SetSize(Game::CameraSize);
    Location::AddToScene();
    CurrentSection()->AddToScene();
    NavigationPanels.Navigation.SetActiveItem(CurrentSection()->SectionType);
    Engine::Screen::OnChange().Add(this, &Homescreen::OnScreenChange);
    OnScreenChange();
}

void Homescreen::OnScreenChange() {
    if (Bg) SpritesUtils::StretchCenter(Bg.Get());
}

void Homescreen::Start() {
    CurrentSection()->GetPanels()->SetAutoHideByPopups(true);
    OnSectionChange();
    NavigationPanels.Open();
    CurrentSection()->Start();
    Location::Start();
}

// The other sections are popups themselves: over them the bar stays.
void Homescreen::OnSectionChange() { NavigationPanels.SetAutoHideByPopups(CurrentSection()->SectionType == Section::Home); }

void Homescreen::Stop() {
    CurrentSection()->GetPanels()->SetAutoHideByPopups(false);
    NavigationPanels.SetAutoHideByPopups(false);
    NavigationPanels.Close();
    CurrentSection()->Stop();
    CurrentSection()->Close();
    Location::Stop();
}

void Homescreen::RemoveFromScene() {
    Engine::Screen::OnChange().Remove(this, &Homescreen::OnScreenChange);
    Location::RemoveFromScene();
}

void Homescreen::OnBackKeyClick() {
    if (Game::Popups->CountOpened() <= 0) NavigateHome();
}
void Homescreen::NavigateHome() {
    if (CurrentSection()->SectionType == Section::Home) PromptExitGame();
    else NavigationSystem.NavigateTo(Section::Home);
}
void Homescreen::PromptExitGame() {}

}  // namespace Games
