#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/popups/InformationPopups.h"
#include "locations/home/HomeScreenPanelsList.h"
#include "locations/home/HomeScreenPhoto.h"
#include <memory>

namespace Games {

/// A part of the home screen behind its tab. Made once, then loaded, shown, started, stopped and closed any number of
/// times.
class BaseHomeScreenSection {
public:
    Engine::Event<> OnBackKeyListener;
    /// The player has closed the popup that is its content.
    Engine::Event<> OnClosedListeners;

    BaseHomeScreenSection(
        HomeScreenSectionType type, std::string_view prefabName, std::unique_ptr<HomeScreenPanelsList> panels);
    virtual ~BaseHomeScreenSection();

    const HomeScreenSectionType SectionType;
    HomeScreenPanelsList* GetPanels() const { return panels.get(); }

    virtual void SetParent(Engine::SceneObject* parent) { this->parent = parent; }
    virtual void Load(Engine::Call<void()> onComplete);
    virtual void CreateSceneObject();
    virtual void AddToScene();
    virtual void Close();
    virtual void Start();
    virtual void Stop();
    virtual void SetKeysListening(bool on);
    virtual void OnBackKeyClick() { OnBackKeyListener(); }

protected:
    /// A popup that was still closing when the player chose another section leads nowhere.
    void OnPopupClosed() {
        if (keysListening) OnClosedListeners();
    }
    Engine::Ref<Engine::SceneObject> sceneObject, parent;
    std::unique_ptr<HomeScreenPanelsList> panels;

private:
    std::string prefabName;
    bool keysListening = false;
};

/// Stands for a section that isn't there yet.
class ComingSoonScreenSection final : public BaseHomeScreenSection {
public:
    ComingSoonScreenSection(HomeScreenSectionType type, std::string_view titleTextId);
    void AddToScene() override;
    void Close() override;

private:
    std::string titleTextId;
    ComingSoonPopupController comingSoon;
};

/// The photo album.
class CameraScreenSection final : public BaseHomeScreenSection {
public:
    CameraScreenSection()
        : BaseHomeScreenSection(HomeScreenSectionType::Camera, "CameraScreenSection",
              std::make_unique<HomeScreenPanelsList>("CameraScreenSection", true)) {}
    void AddToScene() override;
    void Close() override;
};

/// The home section itself: the album's photo and the panels with the play button.
class HomeScreenSection final : public BaseHomeScreenSection {
public:
    HomeScreenSection();
    void Load(Engine::Call<void()> onComplete) override;
    void AddToScene() override;
    void Start() override;
    void Close() override;

private:
    void OnPlay(int level);
    void TryGoOn(int level);
    HomeScreenPhotoController photo;
    OwnTween goesOn;  // to the level, once what has been won is at its place
    int calm = 0;
};

}  // namespace Games
