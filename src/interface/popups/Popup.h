#pragma once
#include "core/MouseLocker.h"
#include "foundation/effects/YarEffects.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/PopupsManager.h"
#include "interface/slides/InterfaceLocker.h"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class BlackScreen;
class LoadingIcon;
class PopupBg;
class ResLoader;

struct PopupsSettings {
    static constexpr float AppearDuration = .2f, AppearScaleFrom = .7f, AppearScaleTo = 1, HeadAppearDuration = .205f,
                           HeadAppearScale = .85f;
    static constexpr float DisappearDuration = .1f, DisappearScale = .85f, ShowLoadingIconDelay = .25f, Darkness = .7f,
                           LeaveDuration = .45f;
    static constexpr std::string_view AppearSound = "popup_sound", DisappearSound = "popup_sound";
};

/// From the request to open it until it waits in the pool again.
enum class PopupPhase : char { Closed, Loading, Appearing, Open, Closing };

/// A window over everything. It comes with a dark screen behind it, and only the topmost one answers the back key. A
/// closed one waits, view and all, for the next opening of its name.
///
///     auto* popup = Popup::CreateToOpen<MyPopup>("MyPopup");
///     popup->Data = …;
///     popup->LoadAndShow();
///
/// Derived ones find their parts in CreateSceneObject, fill texts in Appear, listen to buttons in SetMouseListening and
/// let go of things in Clear; each calls the base.
class Popup {
public:
    Popup();
    Popup(const Popup&) = delete;
    virtual ~Popup();

    template <class T> static T* CreateToOpen(std::string_view name);
    void LoadAndShow();
    void Kill();
    void SetTextFile(std::string_view id) { textsFileName = id; }
    PopupPhase Phase() const { return phase; }
    /// Asked for, and not yet to close.
    bool Stays() const { return phase != PopupPhase::Closed && phase != PopupPhase::Closing; }
    /// Another popup lies over it: it steps aside with its dark screen. PopupsManager decides.
    void SetCovered(bool on);
    const std::string& GetName() const { return name; }
    Engine::Ref<Engine::SceneObject> SceneObject() const { return sceneObject; }

    virtual void Reborn(std::string_view name) {
        phase = PopupPhase::Loading;
        this->name = prefabName = name;
    }
    virtual void AppearBackScreen();
    virtual void Load();
    virtual std::vector<std::string> GetIdsToLoad();
    virtual void OnLoadComplete();
    virtual void Show();
    virtual void CreateSceneObject();
    virtual void Appear();
    virtual void OnAppearComplete();
    /// The callback comes when it has gone.
    virtual void Hide(Engine::Call<void()> callback = {});
    /// The callback leads to another screen: the dark stays until that covers all, or what lies below would flash up.
    void HideAndLeave(Engine::Call<void()> callback);
    virtual void SetMouseListening(bool on);
    virtual void OnBlackScreenClick() = 0;
    virtual void OnKeyBackClick() = 0;
    virtual void Disappear();
    /// Neither light nor a second dark in between: what opens in its place takes the dark screen over.
    virtual void LeaveDark();
    virtual void OnDisappearComplete();
    virtual void Clear();

protected:
    bool Covered() const { return covered; }
    /// What can't be shown closes, and whoever opened it goes on.
    template <class F> void OrClose(F&& step);
    std::string name, prefabName, textsFileName;
    std::string soundAppear{PopupsSettings::AppearSound}, soundDisappear{PopupsSettings::DisappearSound};
    BlackScreen* blackScreen = nullptr;
    LoadingIcon* loadingIcon = nullptr;
    Engine::Ref<Engine::SceneObject> head;
    std::unique_ptr<PopupBg> popupBg;
    OwnTween tween;

private:
    void Enter(PopupPhase to);
    bool Comes() const { return phase == PopupPhase::Loading || phase == PopupPhase::Appearing; }
    void OnBack();
    Engine::SceneObject* FindClosing() const;
    void Fade(Engine::SceneObject* object, float to, float duration);
    Engine::Ref<Engine::SceneObject> sceneObject;
    ResLoader* loader = nullptr;
    MouseLocker mouse{"Popup"};
    InterfaceLocker locker{"Popup"};
    YarEffects effects;
    Engine::Call<void()> onHideCompleteCallback;
    OwnTween coverTween;
    PopupPhase phase = PopupPhase::Closed;
    bool covered = false;
};

template <class T> T* Popup::CreateToOpen(std::string_view name) {
    T* popup = PopupsManager::Get().CreateToOpen<T>(name);
    popup->mouse.SetName(name);
    return popup;
}

}  // namespace Games
