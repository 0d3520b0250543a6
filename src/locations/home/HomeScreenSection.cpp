/*
 * Gives a home screen section its scene object, its panels and its share of the back key, and
 * leads the play button to a level. AddToScene makes or wakes the scene object, Start listens to
 * the key and opens the panels, Stop undoes Start, and Close hides what was shown. Sections with a
 * popup for content hand it OnPopupClosed, which passes the news on only while the section listens
 * to the keys. The home section keeps its scene object active when closed, and puts off the
 * level's popup until what has been won is shown.
 */
#include "locations/home/HomeScreenSection.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/KeysManager.h"
#include "engine/Enum.h"
#include "engine/Templates.h"
#include "interface/PopupsManager.h"
#include "interface/slides/InterfaceLocker.h"
#include "locations/home/InterfaceDistributor.h"
#include "popups/AlbumPhotosPopup.h"
#include "popups/LevelStartPopup.h"
#include "popups/loot/LootManager.h"
#include "tutorials/TutorialsManager.h"

namespace Games {

BaseHomeScreenSection::BaseHomeScreenSection(
    HomeScreenSectionType type, std::string_view prefabName, std::unique_ptr<HomeScreenPanelsList> panels)
    : SectionType(type), panels(std::move(panels)), prefabName(prefabName) {}

BaseHomeScreenSection::~BaseHomeScreenSection() {
    // The listener is bound to this object, so it has to go before the object does, even if Stop
    // was never called.
    if (keysListening && Game::KeysManager)
        Game::KeysManager->OnBackListeners.Remove(this, &BaseHomeScreenSection::OnBackKeyClick);
}

void BaseHomeScreenSection::Load(Engine::Call<void()> onComplete) {
    Game::Statistics->TrackPerformanceTime("HomeScreenSectionLoadResourcesStart");
    if (onComplete) onComplete();  // what ships with the game is there
}

void BaseHomeScreenSection::CreateSceneObject() {
    sceneObject = Engine::Templates::Instantiate(prefabName, parent.Get());
    // Where no prefab is instantiated an empty object takes its place, so that SetName and the
    // section's content have something to hold on to.
    if (!sceneObject) sceneObject = Engine::SceneObject::Create("", parent.Get());
    sceneObject->SetName(Engine::EnumName(SectionType));
}
void BaseHomeScreenSection::AddToScene() {
    // A second showing wakes the object that Close put to sleep.
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
}
void BaseHomeScreenSection::Close() {
    panels->Close();
    if (sceneObject) sceneObject->SetActive(false);
}
void BaseHomeScreenSection::Start() {
    SetKeysListening(true);
    panels->Open();
}
void BaseHomeScreenSection::Stop() {
    SetKeysListening(false);
    panels->Close();
}
void BaseHomeScreenSection::SetKeysListening(bool on) {
    // A repeated Start or Stop ends here, so the listener is added once and removed once.
    if (keysListening == on) return;
    keysListening = on;
    if (on) Game::KeysManager->OnBackListeners.Add(this, &BaseHomeScreenSection::OnBackKeyClick);
    else Game::KeysManager->OnBackListeners.Remove(this, &BaseHomeScreenSection::OnBackKeyClick);
}

// ---- Those with a popup

ComingSoonScreenSection::ComingSoonScreenSection(HomeScreenSectionType type, std::string_view titleTextId)
    : BaseHomeScreenSection(type, Engine::EnumName(type) + "ScreenSection",
          std::make_unique<HomeScreenPanelsList>(Engine::EnumName(type) + "ScreenSection", true)),
      titleTextId(titleTextId) {}

void ComingSoonScreenSection::AddToScene() {
    BaseHomeScreenSection::AddToScene();
    comingSoon.Open(titleTextId, [this] { OnPopupClosed(); });
}
void ComingSoonScreenSection::Close() {
    // The callback goes first: this closing comes from the section, not from the player, and must
    // not be reported as one.
    comingSoon.SetCallback({});
    comingSoon.Close();
    BaseHomeScreenSection::Close();
}

void CameraScreenSection::AddToScene() {
    BaseHomeScreenSection::AddToScene();
    AlbumPhotosPopupController::Instance().Open([this] { OnPopupClosed(); });
}
void CameraScreenSection::Close() {
    AlbumPhotosPopupController::Instance().Close();
    BaseHomeScreenSection::Close();
}

// ---- Home

HomeScreenSection::HomeScreenSection()
    : BaseHomeScreenSection(HomeScreenSectionType::Home, "HomeScreenSection", std::make_unique<HomeScreenPanels>()) {
    // The cast holds because the constructor has just given the base a HomeScreenPanels.
    static_cast<HomeScreenPanels&>(*panels).BtnPlay.OnPlayListeners.Add(this, &HomeScreenSection::OnPlay);
}

void HomeScreenSection::Load(Engine::Call<void()> onComplete) {
    // Has to come first, since the base reports completion at once.
    photo.Prepare();
    BaseHomeScreenSection::Load(std::move(onComplete));
}
void HomeScreenSection::AddToScene() {
    BaseHomeScreenSection::AddToScene();
    panels->SetAutoHideByPopups(true);
    photo.AddToScene(sceneObject.Get());
}
void HomeScreenSection::Start() {
    BaseHomeScreenSection::Start();
    photo.Redraw();
}
/// The photos stay on the stall: the other sections are popups, with a dark screen over it.
void HomeScreenSection::Close() {
    // Otherwise a press on play could still open the level's popup after the section is closed.
    goesOn.Kill();
    photo.Close();
    panels->Close();
}

void HomeScreenSection::OnPlay(int level) {
    // Who can't wait while a new photo is celebrated still sees what has been won, and gets the event's gift in time.
    if (!photo.TryHurry() || !Game::Loot->TryDrop()) return LevelStartPopupController::Open(level);
    calm = 0;
    goesOn.Reset();
    // Each press starts the wait anew, with its own level and a count from zero.
    goesOn->DoEvery(InterfaceDistributor::DistributeDelay, [this, level] { TryGoOn(level); });
}
void HomeScreenSection::TryGoOn(int level) {
    if (Game::Popups->CountOpened() > 0 || Game::Tutorial->IsActive())
        return goesOn.Kill();  // the player has other plans
    // Only an unbroken run of free checks counts: free, free, locked, free, free, free makes 1, 2,
    // 0, 1, 2, 3, and the level opens at the sixth check.
    calm = InterfaceLocker::Empty() ? calm + 1 : 0;
    if (calm < 3) return;  // or the event's gift would have no turn
    goesOn.Kill();
    LevelStartPopupController::Open(level);
}

}  // namespace Games
