#pragma once
#include "core/MouseLocker.h"
#include "engine/Event.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/panels/Panel.h"

namespace Games {

struct PanelsSettings {
    static constexpr float AppearDuration = .25f, DisappearDuration = .15f;
    static constexpr std::string_view AppearSound = "panels_sound", DisappearSound = "panels_sound";
};

/// Panels that come and go together, inside the safe area. Input is held while they move.
class PanelsList {
public:
    Engine::Event<> OnAppearCompleteListeners, OnDisappearCompleteListeners;

    PanelsList(std::string_view name, bool playSounds) : name(name), playSounds(playSounds) {}
    PanelsList(const PanelsList&) = delete;
    virtual ~PanelsList();

    /// The list doesn't own its panels.
    void Add(Panel* panel);
    void Remove(Panel* panel);
    int Count() const { return int(panels.size()); }
    std::vector<std::string> GetIdsToLoad();

    void Open() { OpenMax(true, false); }
    void OpenUnderPopups() { OpenMax(false, false); }
    void OpenWithAutoHideByShop() { OpenMax(true, true); }
    void OpenMax(bool onTop, bool autoHideByShop);
    void Close();
    void CloseFast();

    /// For the next opening; the interface's root of panels when never set.
    void SetParent(Engine::SceneObject* to) { parent = to; }
    /// Hides while any popup is open. One that isn't open stays away.
    void SetAutoHideByPopups(bool on);
    void SetAutoHideByShop(bool on) { autoHideByShop = on; }
    void SetMaxSiblingIndex();

    Engine::Ref<Engine::SceneObject> SceneObject() const { return sceneObject; }
    bool AutoHideByPopups() const { return autoHideByPopups; }
    bool Appeared() const { return phase >= Phase::Appearing; }
    bool Appearing() const { return phase == Phase::Appearing; }
    bool Visible() const { return phase != Phase::Hidden; }

protected:
    /// Whether a popup is open that it hides from.
    virtual bool UnderPopup() const;
    virtual void AppearPanels();
    virtual void DisappearPanels(float duration);

    std::vector<Panel*> panels;

private:
    void CreateSceneObject();
    bool MayAppear() const;
    void ForgetOpening();
    void Appear();
    void OnAppeared();
    void Disappear(float duration);
    void OnDisappeared();
    void OnPopupsChange();

    std::string name;
    bool playSounds;
    Engine::Ref<Engine::SceneObject> parent, sceneObject;
    enum class Phase { Hidden, Disappearing, Appearing, Shown };  // the later ones mean to stay
    Phase phase = Phase::Hidden;
    bool opened = false;  // also while popups hide it
    bool autoHideByPopups = false, autoHideByShop = false;
    OwnTween disappearTimer, appearTimer;
    MouseLocker mouseLocker{"PanelsList"};
};

}  // namespace Games
