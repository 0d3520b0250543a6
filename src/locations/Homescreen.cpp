/*
 * Runs the screen between levels: a set of sections, a bar that switches between them and a
 * backdrop fitted to the screen's shape. Load brings in the current section first, and its
 * callback then loads the location's own resources. AddToScene places the sections and lays out
 * the backdrop, and Start opens the panels and sets off events. Stop takes that down again before
 * RemoveFromScene hides the screen. The home section takes part whichever section is current,
 * because its object is added too and its panels follow the layout.
 */
#include "locations/Homescreen.h"
#include "core/Game.h"
#include "engine/Assets.h"
#include "engine/Camera.h"
#include "events/YarEventsManager.h"
#include "foundation/display/SpritesUtils.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "locations/LocationsFactory.h"
#include "locations/TimeOfDay.h"
#include "locations/home/ShopScreenSection.h"
#include "popups/loot/LootManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

// Constructing this object registers the class with the factory, so no other code has to name
// Homescreen to have it made.
static LocationsFactory::Kind<Homescreen> kind(LocationId::Homescreen);

using Section = HomeScreenSectionType;

Homescreen::Homescreen(LocationId id) : Location(id, "HomescreenLocation", "home_music") {
    NavigationPanels.SetParent(&Game::Interfaces->CanvasNavigationPanels()->GetObject());
    sections[Section::Shop] = std::make_unique<ShopScreenSection>();
    sections[Section::Cards] = std::make_unique<ComingSoonScreenSection>(Section::Cards, "ComingSoonPopup_Title_Cards");
    sections[Section::Teams] = std::make_unique<ComingSoonScreenSection>(Section::Teams, "ComingSoonPopup_Title_Teams");
    sections[Section::Camera] = std::make_unique<CameraScreenSection>();
    sections[Section::Home] = std::make_unique<HomeScreenSection>();
    // This covers the home section too. Closing it while it is the last chosen one leads through
    // NavigateHome to the question about leaving the game.
    for (auto& [type, section] : sections) section->OnClosedListeners.Add(this, &Homescreen::NavigateHome);
    // The cast relies on the home section's panels being HomeScreenPanels, as does the one in
    // OnScreenChange. Another panels class there needs both places changed.
    static_cast<HomeScreenPanels*>(sections[Section::Home]->GetPanels())->Coins.OpenShop = [this] {
        NavigationSystem.NavigateTo(Section::Shop);
    };
    // The system gets the address of the member, not a copy, so the sections are filled in before
    // this.
    NavigationSystem.Init(&sections);
    NavigationSystem.SetNavigationPanel(&NavigationPanels.Navigation);
    NavigationSystem.OnChangeListeners.Add(this, &Homescreen::OnSectionChange);
}
// Covers a screen that is destroyed while it is still shown. On the usual way out RemoveFromScene
// has done the same already.
Homescreen::~Homescreen() { Game::Interfaces->SafeArea.OnChangeListeners.Remove(this, &Homescreen::OnScreenChange); }

void Homescreen::Load() {
    LoadAtlases({"backgrounds", "interface", "photos"});
    // A new photo is looked at first.
    NavigationSystem.SetCurrentSection(Game::Albums->HasNotOpenedPhoto() ? Section::Camera : Section::Home);
    // Location::Load is not called here but in OnSectionLoaded, when the section has reported
    // back. A section that never calls back would keep the whole location from loading.
    CurrentSection()->Load({this, &Homescreen::OnSectionLoaded});
}

std::vector<std::string> Homescreen::GetIdsToLoad() {
    // The picture goes by the level to be played next: with 12 levels completed, TimeOfDay is
    // asked for level 13.
    for (const char* picture : {"bg_awning", TimeOfDay::Of(Game::Levels->NumCompleted() + 1).HomePicture})
        Engine::Sprites::Prepare(picture);
    auto ids = Location::GetIdsToLoad();
    for (std::string& id : NavigationPanels.GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}

void Homescreen::CreateSceneObject() {
    Location::CreateSceneObject();
    // Without a "Bg" in the prefab the member stays null, and OnScreenChange then leaves the
    // layout as it is.
    if (Engine::SceneObject* bg = object->Find("Bg")) this->bg = bg->Get<Engine::SpriteRenderer>();
    NavigationSystem.SetSectionsParent(object->Find("Sections"));
    Game::Tutorial->Settings.ReadHeads("tutorial_heads");
    Game::Tutorial->Settings.Read("map_tutorials");
}

void Homescreen::AddToScene() {
    // Comes before the layout, since OnScreenChange measures the camera's view.
    Engine::Camera::SetSize(Game::CameraSize);
    Location::AddToScene();
    if (CurrentSection()->SectionType != Section::Home) {  // its photos hang behind all others
        // The empty callback means that nobody waits for this load: the section is added right
        // after it.
        sections[Section::Home]->Load({});
        sections[Section::Home]->AddToScene();
    }
    CurrentSection()->AddToScene();
    NavigationPanels.Navigation.SetActiveItem(CurrentSection()->SectionType);
    // Added at each showing and removed at each hiding, so a hidden screen is not laid out again.
    Game::Interfaces->SafeArea.OnChangeListeners.Add(this, &Homescreen::OnScreenChange);
    // The listener hears later changes only, so the layout for the present size is made by hand.
    OnScreenChange();
}

// Works in the picture's units and turns them into the scene's by multiplying with scale. The
// steps build on each other: the backdrop is stretched first, then the sections are placed, then
// their decor, and the awning and the panels come last.
void Homescreen::OnScreenChange() {
    if (!bg) return;
    SpritesUtils::StretchCenter(bg.Get());
    // What a tall screen has more at both ends is shared by awning, sky and table, so that none of them is a hole. In
    // units of the picture, which reaches 2.4 beyond the design's screen.
    Engine::Transform& stall = bg->GetTransform();
    // Read after StretchCenter, so that it is the scale for the present screen.
    const float scale = stall.GetLocalScale().y;
    // Half the view's height in picture units, less the design's half height, is what shows in
    // addition at each end. A screen no taller than the design gives 0, and one with 3 more is
    // held at 2.4.
    const float more = std::clamp(Engine::Camera::GetView().height / 2 / scale - Game::CameraSize, 0.f, 2.4f);
    const float tableLower = .15f * more, awningHigher = .35f * more;
    // With more at 1 the whole picture goes down by .15 picture units. z is kept, so its depth
    // does not change.
    stall.SetLocalPosition({0, -tableLower * scale, stall.GetLocalPosition().z});
    // This local name hides the member map, which is why the map is written as this->sections
    // further down.
    Engine::Transform& sections = object->Need("Sections")->GetTransform();
    // With more at 1 the sections rise by .05 picture units and grow by 2 percent. At the limit of
    // 2.4 they grow by 4.8 percent.
    sections.SetLocalPosition({0, .05f * more * scale, 0});
    sections.SetLocalScale(1 + .02f * more);
    // Sets x in scene coordinates and keeps y. It has to follow the placing and scaling of the
    // sections, which would otherwise carry the decor away from the screen's edge.
    auto hug = [&](std::string_view name, float x) {
        if (Engine::SceneObject* decor = sections.GetObject().FindDeep(name))
            decor->GetTransform().SetPosition(Engine::Vec2(x, decor->GetTransform().GetPosition().y));
    };
    hug("BottomDecor", Engine::Camera::GetView().x);
    hug("TopDecor", Engine::Camera::GetView().Right());
    // Panels keep below a notch, and an event's sign hangs from the awning: the higher of them comes down to the other.
    const float notch =
        Game::Interfaces->SafeArea.Dy() / Engine::Screen::GetSize().y * Engine::Camera::GetView().height / scale;
    // The gap between the raised awning and the lower end of the notch. With more at 1 and no
    // notch it is .65, so the panels come down by 65 and the awning stays. With a notch of .9 it
    // is -.25, so the awning comes down by .25 and the panels stay. The awning hangs under the
    // picture, so its position adds tableLower again to undo the picture's own shift.
    const float awningLower = more - awningHigher - notch;
    if (Engine::SceneObject* awning = bg->GetObject().Find("Awning"))
        awning->GetTransform().SetLocalPosition(
            {0, Game::CameraSize + tableLower + awningHigher + std::min(0.f, awningLower), 0});
    static_cast<HomeScreenPanels*>(this->sections[Section::Home]->GetPanels())
        ->SetAwningLower(std::max(0.f, awningLower) * 100);
}

void Homescreen::Start() {
    CurrentSection()->GetPanels()->SetAutoHideByPopups(true);
    // Takes the same way as a later switch, so the first section's panels are set up like those of
    // the others.
    OnSectionChange(CurrentSection()->SectionType);
    NavigationPanels.Open();
    CurrentSection()->Start();
    interfaceDistributor.Start();
    Game::YarEvents->Starters.StartByGotoMap();
    Game::YarEvents->Starters.StartByOnMap();
    // Comes last, because it turns on the back key and tells the start listeners: both find the
    // screen with its panels open.
    Location::Start();
}

void Homescreen::OnSectionChange(Section to) {
    NavigationPanels.SetSection(to);
    NavigationPanels.SetAutoHideByPopups(true);
}

// Undoes Start: tutorial, event starters and interface distribution end before the panels and the
// section close. Location::Stop at the end takes the back key away.
void Homescreen::Stop() {
    Game::Tutorial->Abort();
    Game::YarEvents->Starters.StopStartByOnMap();
    interfaceDistributor.Stop();
    CurrentSection()->GetPanels()->SetAutoHideByPopups(false);
    NavigationPanels.SetAutoHideByPopups(false);
    NavigationPanels.Close();
    CurrentSection()->Stop();
    CurrentSection()->Close();
    Game::Loot->StopDrop();
    Location::Stop();
}

void Homescreen::RemoveFromScene() {
    // Pairs with the Add in AddToScene. The scene object is only switched off afterwards, so the
    // next showing uses it again.
    Game::Interfaces->SafeArea.OnChangeListeners.Remove(this, &Homescreen::OnScreenChange);
    Location::RemoveFromScene();
}

void Homescreen::OnBackKeyClick() {
    // The key does nothing while a popup is open or a tutorial runs.
    if (Game::Popups->CountOpened() <= 0 && !Game::Tutorial->IsActive()) NavigateHome();
}
// Goes by the section last chosen. From Shop a first call leads to Home, and the next one asks
// about leaving the game.
void Homescreen::NavigateHome() {
    if (NavigationSystem.LastChosen()->SectionType == Section::Home) PromptExitGame();
    else NavigationSystem.NavigateTo(Section::Home);
}
void Homescreen::PromptExitGame() {
    // Checked here as well, since a section that closes gets here without passing the check in
    // OnBackKeyClick.
    if (Game::Popups->CountOpened() <= 0) GameExitPopup::Open();
}

}  // namespace Games
