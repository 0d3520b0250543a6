#include "interface/popups/Popup.h"
#include "core/Game.h"
#include "core/KeysManager.h"
#include "core/Mouse.h"
#include "core/SoundsManager.h"
#include "engine/Canvas.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResLoader.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/effects/LoadingIcon.h"
#include "interface/popups/PopupBg.h"
#include "interface/tooltips/TooltipManager.h"
#include <stdexcept>

namespace Games {

Popup::Popup() = default;
Popup::~Popup() {
    // The game is being emptied: the pools of what it holds go by themselves.
    if (listening && Game::KeysManager) Game::KeysManager->OnBackListeners.Remove(this, &Popup::OnBack);
    mouse.Unlock();
}

void Popup::LoadAndShow() {
    mouse.Lock();
    locker.Lock();
    if (!blackScreen) {
        blackScreen = Game::Popups->TakeDark();
        AppearBackScreen();
        if (Engine::SceneObject* closing = FindClosing()) closing->SetAsLastSibling();  // it doesn't get dark
    }
    if (!loadingIcon)
        loadingIcon = LoadingIcon::CreateImage()->Show(
            &Game::Interfaces->Canvas()->GetObject(), {}, PopupsSettings::ShowLoadingIconDelay);
    Load();
}
/// The one below, when it is just shrinking away.
Engine::SceneObject* Popup::FindClosing() const {
    const Popup* below = Game::Popups->FindBelow(this);
    const bool closing = below && !below->blackScreen && below->sceneObject && below->sceneObject->IsActive();
    return closing ? below->sceneObject.Get() : nullptr;
}
void Popup::AppearBackScreen() { blackScreen->Show(PopupsSettings::AppearDuration, PopupsSettings::Darkness); }

void Popup::Load() {
    loader = ResLoader::Create();
    loader->Add(GetIdsToLoad());
    loader->Load([this] { OnLoadComplete(); });
}
std::vector<std::string> Popup::GetIdsToLoad() {
    std::vector<std::string> ids{prefabName};
    for (std::string_view id : PopupBg::Prefabs) ids.emplace_back(id);
    if (!textsFileName.empty()) ids.push_back(textsFileName);
    if (Game::Sounds->EnabledPreloading())
        for (const std::string& sound : {soundAppear, soundDisappear})
            if (!sound.empty()) ids.push_back(sound);
    return ids;
}

void Popup::OnLoadComplete() {
    if (loader) std::exchange(loader, nullptr)->Kill();
    if (loadingIcon) std::exchange(loadingIcon, nullptr)->Kill();
    OrClose([this] {
        if (!sceneObject && !Engine::Templates::Has(prefabName))
            throw std::runtime_error(Engine::Format("it has no view \"{0}\"", prefabName));
        Show();
    });
}

template <class F> void Popup::OrClose(F&& step) {
    try {
        step();
    } catch (const std::exception& e) {
        Engine::Log::Error("The popup {0} closes: {1}", name, e.what());
        const Engine::Ref<Engine::SceneObject> broken = sceneObject;
        if (broken) broken->SetActive(false);
        // Who opened it goes on. Some close by a button only, and by the back key.
        Engine::Scene::Guard([this] { OnBlackScreenClick(); });
        if (blackScreen) Engine::Scene::Guard([this] { OnKeyBackClick(); });
        if (blackScreen) OnDisappearComplete();
        if (broken && sceneObject == broken) std::exchange(sceneObject, nullptr)->Destroy();  // made anew next time
    }
}

void Popup::Show() {
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    // Right above its dark screen. While it moves there it counts no more among those below.
    sceneObject->SetAsLastSibling();
    const Engine::SceneObject* closing = FindClosing();
    sceneObject->SetSiblingIndex((closing ? closing->GetSiblingIndex() : blackScreen->GetSiblingIndex()) + 1);
    Appear();
}

void Popup::CreateSceneObject() {
    sceneObject = Res::Prefabs->Instantiate(prefabName, Game::Interfaces->Panels());
    if (!sceneObject) throw std::runtime_error(Engine::Format("The popup has no view \"{0}\"", prefabName));
    sceneObject->SetName(name);
    Game::Interfaces->SafeArea.Apply(*sceneObject);
    effects.Init(sceneObject.Get());
    head = sceneObject->FindDeep("Head");
    if (Engine::SceneObject* bg = sceneObject->Find("PopupBg")) popupBg = std::make_unique<PopupBg>(bg);
}

void Popup::Fade(Engine::SceneObject* object, float to, float duration) {
    auto* group = object->GetOrAdd<Engine::CanvasGroup>();
    if (duration > 0) coverTween->Alpha(group, to, duration);
    else group->SetAlpha(to);
}
void Popup::SetCovered(bool on) {
    if (covered == on || !blackScreen) return;
    covered = on;
    coverTween.Reset();
    if (sceneObject && sceneObject->IsActive())  // else it still loads, and will appear like that
        Fade(sceneObject.Get(), on ? 0 : 1, on ? PopupsSettings::AppearDuration : PopupsSettings::DisappearDuration);
    // Its dark screen is back at once, in the place of the other: neither light nor double dark in between.
    Fade(blackScreen->SceneObject().Get(), on ? 0 : 1, on ? PopupsSettings::AppearDuration : 0);
}

void Popup::Appear() {
    Game::Mouse->IgnoreSecondTap();  // from now on: while it loads an impatient thumb taps again
    Game::Popups->CoverAllBelow(this);
    Fade(sceneObject.Get(), covered ? 0 : 1, 0);
    if (!soundAppear.empty()) Game::Sounds->Play(soundAppear);
    tween.Reset([this] { OrClose([this] { OnAppearComplete(); }); });
    effects.Reset();
    effects.Execute(YarEffectEvent::Appear);
    auto grow = [this](Engine::SceneObject* object, float from, float duration) {
        object->GetTransform().SetLocalScale({from, from, 1});
        tween->Scale(object, from, PopupsSettings::AppearScaleTo, duration).SetEase(EaseType::BackOut);
    };
    grow(sceneObject.Get(), PopupsSettings::AppearScaleFrom, PopupsSettings::AppearDuration);
    if (head) grow(head.Get(), PopupsSettings::HeadAppearScale, PopupsSettings::HeadAppearDuration);
}
void Popup::OnAppearComplete() {
    tween.Kill();
    effects.Execute(YarEffectEvent::AfterAppear);
    mouse.Unlock();
    SetMouseListening(true);
}

void Popup::SetMouseListening(bool on) {
    if (listening == on) return;
    listening = on;
    Engine::Call<void()> click = [this] { OnBlackScreenClick(); };
    if (on) {
        if (blackScreen) blackScreen->OnClickListeners.Add(click);
        Game::KeysManager->OnBackListeners.Add(this, &Popup::OnBack);
    } else {
        if (blackScreen) blackScreen->OnClickListeners.Clear();
        Game::KeysManager->OnBackListeners.Remove(this, &Popup::OnBack);
    }
}
void Popup::OnBack() {
    if (Game::Popups->FindLastOpenedPopup() == this) OnKeyBackClick();
}

void Popup::Hide(Engine::Call<void()> callback) {
    onHideCompleteCallback = std::move(callback);
    if (!sceneObject || !sceneObject->IsActive()) {  // it was still loading
        if (blackScreen && !leaves && !covered)
            Game::Popups->LeaveDark(std::exchange(blackScreen, nullptr), PopupsSettings::DisappearDuration, 0);
        return OnDisappearComplete();
    }
    SetMouseListening(false);
    if (!covered) {  // else what lies above goes on
        Game::Mouse->IgnoreSecondTap();
        if (Game::Tooltip) Game::Tooltip->Hide();  // what it points at goes
    }
    Disappear();
}
void Popup::HideAndLeave(Engine::Call<void()> callback) {
    leaves = true;
    Hide(std::move(callback));
}
void Popup::Disappear() {
    if (!covered && !soundDisappear.empty()) Game::Sounds->Play(soundDisappear);
    effects.Execute(YarEffectEvent::Disappear);
    const bool uncovers = Game::Popups->UncoverBelow(this);
    if (Popup* next = Game::Popups->FindLastOpenedPopup();
        blackScreen && Game::Popups->FindBelow(next) == this && next->mouse.Locked()) {
        // What opens in its place takes over its dark screen: neither light nor double dark in between.
        if (BlackScreen* own = std::exchange(next->blackScreen, std::exchange(blackScreen, nullptr))) own->Kill();
        Fade(next->blackScreen->SceneObject().Get(), 1, 0);
    }
    if (blackScreen && !leaves && !covered)
        Game::Popups->LeaveDark(
            std::exchange(blackScreen, nullptr), uncovers ? 0 : PopupsSettings::DisappearDuration, 0);
    tween.Reset([this] { OnDisappearComplete(); });
    tween->Scale(sceneObject.Get(), PopupsSettings::DisappearScale, PopupsSettings::DisappearDuration)
        .SetEase(EaseType::BackIn);
    // It shrinks as a solid thing: what shows through for long is a ghost.
    coverTween.Reset();
    coverTween->Alpha(sceneObject->GetOrAdd<Engine::CanvasGroup>(), 0, PopupsSettings::DisappearDuration * .4f)
        .SetDelay(PopupsSettings::DisappearDuration * .6f);
}
void Popup::OnDisappearComplete() {
    auto callback = std::exchange(onHideCompleteCallback, {});
    Kill();
    if (callback) callback();
}

void Popup::Kill() {
    try {
        Clear();
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        Popup::Clear();
    }
    Game::Popups->OnPopupHideComplete(name, this);
}
void Popup::Clear() {
    locker.Unlock();
    mouse.Unlock();  // it may be closed before it has wholly appeared
    onHideCompleteCallback = {};
    coverTween.Kill();
    if (std::exchange(covered, false) && blackScreen) Fade(blackScreen->SceneObject(), 1, 0);  // others will use it
    if (BlackScreen* dark = std::exchange(blackScreen, nullptr); dark && leaves)
        Game::Popups->LeaveDark(dark, PopupsSettings::DisappearDuration, PopupsSettings::LeaveDuration);
    else if (dark) dark->Kill();
    leaves = false;
    if (loadingIcon) std::exchange(loadingIcon, nullptr)->Kill();
    if (loader) std::exchange(loader, nullptr)->Kill();
    tween.Kill();
    if (sceneObject) sceneObject->SetActive(false);
}

}  // namespace Games
