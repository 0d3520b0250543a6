/*
 * Takes a popup through its phases: Loading, Appearing, Open, Closing and Closed. LoadAndShow
 * starts the loader, whose end leads through Show to Appear, and the end of that tween opens the
 * popup to input. Hide goes the other way through Disappear and Kill to Clear, and then calls
 * back. Enter changes the phase together with the locks, and OrClose turns an exception while
 * showing into a closing. The dark screen belongs to one popup at a time and may pass to the next
 * when this one closes.
 */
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
    if (Game::KeysManager) Game::KeysManager->OnBackListeners.Remove(this, &Popup::OnBack);
    mouse.Unlock();
}

void Popup::Enter(PopupPhase to) {
    // Written first, since the locker below goes by the new phase. It stays locked until Closed,
    // so also while the popup shrinks away.
    phase = to;
    Comes() ? mouse.Lock() : mouse.Unlock();
    phase == PopupPhase::Closed ? locker.Unlock() : locker.Lock();
    Game::Popups->ShowOnlyTop();
}

void Popup::LoadAndShow() {
    Enter(PopupPhase::Loading);
    // A dark screen or icon set before the call is kept and not shown anew.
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
    return below && below->phase == PopupPhase::Closing ? below->sceneObject.Get() : nullptr;
}
void Popup::AppearBackScreen() { blackScreen->Show(PopupsSettings::AppearDuration, PopupsSettings::Darkness); }

// The loader calls back into this popup, which is why Clear kills one that is still at work.
void Popup::Load() {
    loader = ResLoader::Create();
    loader->Add(GetIdsToLoad());
    loader->Load([this] { OnLoadComplete(); });
}
std::vector<std::string> Popup::GetIdsToLoad() {
    std::vector<std::string> ids{prefabName};
    for (std::string_view id : PopupBg::Prefabs) ids.emplace_back(id);
    if (!textsFileName.empty()) ids.push_back(textsFileName);
    // Sounds are loaded ahead only if preloading is on; empty names are left out.
    if (Game::Sounds->EnabledPreloading())
        for (const std::string& sound : {soundAppear, soundDisappear})
            if (!sound.empty()) ids.push_back(sound);
    return ids;
}

void Popup::OnLoadComplete() {
    if (loader) std::exchange(loader, nullptr)->Kill();
    if (loadingIcon) std::exchange(loadingIcon, nullptr)->Kill();
    OrClose([this] {
        // A view kept from an earlier opening needs no template. A missing template closes the
        // popup, while missing texts only give a warning.
        if (!sceneObject && !Engine::Templates::Has(prefabName))
            throw std::runtime_error(Engine::Format("there is no {0}.json in assets/templates", prefabName));
        if (!textsFileName.empty() && !Res::Assets->Find(textsFileName))
            Engine::Log::Warning("The popup {0}: there is no {1}.json in assets/texts", name, textsFileName);
        Show();
    });
}

// Runs a step of showing; if it throws, the popup is closed so that its opener isn't left waiting.
// The ways to close are tried in turn, and a phase that is still Loading means that the one before
// didn't close it.
template <class F> void Popup::OrClose(F&& step) {
    try {
        step();
    } catch (const std::exception& e) {
        Engine::Log::Error("The popup {0} closes: {1}", name, e.what());
        // Remembered because closing may run callbacks: at the end only this view is destroyed,
        // not another that has taken its place.
        const Engine::Ref<Engine::SceneObject> broken = sceneObject;
        if (broken) broken->SetActive(false);
        // The base's version on purpose: an override may walk through the view, which can be
        // missing here.
        Popup::SetMouseListening(false);
        phase = PopupPhase::Loading;  // it closes at once, since nothing is to be seen
        // Who opened it goes on. Some close by a button only, and by the back key.
        Engine::Scene::Guard([this] { OnBlackScreenClick(); });
        if (phase == PopupPhase::Loading) Engine::Scene::Guard([this] { OnKeyBackClick(); });
        if (phase == PopupPhase::Loading) Popup::Hide();
        if (broken && sceneObject == broken) std::exchange(sceneObject, nullptr)->Destroy();  // made anew next time
    }
}

void Popup::Show() {
    if (sceneObject) sceneObject->SetActive(true);
    else CreateSceneObject();
    // Right above its dark screen. While it moves there it counts no more among those below.
    sceneObject->SetAsLastSibling();
    const Engine::SceneObject* closing = FindClosing();
    // With the dark screen at 3 and a closing popup at 4 the view goes to 5; without the closing
    // one it goes to 4.
    sceneObject->SetSiblingIndex((closing ? closing->GetSiblingIndex() : blackScreen->GetSiblingIndex()) + 1);
    Appear();
}

void Popup::CreateSceneObject() {
    sceneObject = Res::Prefabs->Instantiate(prefabName, Game::Interfaces->Panels());
    // Show runs inside OrClose, which catches this and closes the popup.
    if (!sceneObject) throw std::runtime_error(Engine::Format("The popup has no view \"{0}\"", prefabName));
    sceneObject->SetName(name);
    Game::Interfaces->SafeArea.Apply(*sceneObject);
    effects.Init(sceneObject.Get());
    head = sceneObject->FindDeep("Head");
    if (Engine::SceneObject* bg = sceneObject->Find("PopupBg")) popupBg = std::make_unique<PopupBg>(bg);
}

void Popup::Fade(Engine::SceneObject* object, float to, float duration) {
    auto* group = object->GetOrAdd<Engine::CanvasGroup>();
    // Runs on coverTween, so a reset of that ends the fade; with no duration the alpha is set at
    // once.
    if (duration > 0) coverTween->Alpha(group, to, duration);
    else group->SetAlpha(to);
}
void Popup::SetCovered(bool on) {
    if (covered == on || !blackScreen) return;  // without one it doesn't load yet
    covered = on;
    // Reset once before both fades, since they share this tween and a reset in between would end
    // the first.
    coverTween.Reset();
    if (phase > PopupPhase::Loading)  // else it will appear like that
        Fade(sceneObject.Get(), on ? 0 : 1, on ? PopupsSettings::AppearDuration : PopupsSettings::DisappearDuration);
    // Its dark screen is back at once, in the place of the other: neither light nor double dark in between.
    Fade(blackScreen->SceneObject().Get(), on ? 0 : 1, on ? PopupsSettings::AppearDuration : 0);
}

void Popup::Appear() {
    Game::Mouse->IgnoreSecondTap();  // from now on: while it loads an impatient thumb taps again
    Enter(PopupPhase::Appearing);
    // A reused view still has the alpha 0 that Disappear left, so it has to be set again.
    Fade(sceneObject.Get(), covered ? 0 : 1, 0);
    if (!soundAppear.empty()) Game::Sounds->Play(soundAppear);
    // The tween ends long after the OrClose around Show has returned, so its last step needs one
    // of its own.
    tween.Reset([this] { OrClose([this] { OnAppearComplete(); }); });
    effects.Reset();
    effects.Execute(YarEffectEvent::Appear);
    auto grow = [this](Engine::SceneObject* object, float from, float duration) {
        // Set by hand too, so that the object has its starting size before the tween's first step.
        object->GetTransform().SetLocalScale({from, from, 1});
        tween->Scale(object, from, PopupsSettings::AppearScaleTo, duration).SetEase(EaseType::BackOut);
    };
    grow(sceneObject.Get(), PopupsSettings::AppearScaleFrom, PopupsSettings::AppearDuration);
    if (head) grow(head.Get(), PopupsSettings::HeadAppearScale, PopupsSettings::HeadAppearDuration);
}
void Popup::OnAppearComplete() {
    tween.Kill();
    effects.Execute(YarEffectEvent::AfterAppear);
    Enter(PopupPhase::Open);
    // Input is heard only from here on: a click while the popup is still growing doesn't close it.
    SetMouseListening(true);
}

void Popup::SetMouseListening(bool on) {
    Engine::Call<void()> click = [this] { OnBlackScreenClick(); };
    if (on) {
        if (blackScreen) blackScreen->OnClickListeners.Add(click);
        Game::KeysManager->OnBackListeners.Add(this, &Popup::OnBack);
    } else {
        // The dark screen loses all its listeners, but the shared KeysManager only this popup's.
        if (blackScreen) blackScreen->OnClickListeners.Clear();
        Game::KeysManager->OnBackListeners.Remove(this, &Popup::OnBack);
    }
}
void Popup::OnBack() {
    // Open popups all listen for the key, so only the last opened one may answer.
    if (Game::Popups->FindLastOpenedPopup() == this) OnKeyBackClick();
}

void Popup::Hide(Engine::Call<void()> callback) {
    if (!Stays()) return;  // who closed it first is told
    onHideCompleteCallback = std::move(callback);
    // Read before Enter overwrites the phase. A popup not yet seen skips the animation, and its
    // callback runs before Hide returns.
    const bool seen = phase != PopupPhase::Loading;
    // Has to come before LeaveDark, which empties blackScreen: the listeners would stay on a
    // screen that another popup may get.
    if (seen) SetMouseListening(false);
    if (seen && !covered) {  // else what lies above goes on
        Game::Mouse->IgnoreSecondTap();
        if (Game::Tooltip) Game::Tooltip->Hide();  // what it points at goes
    }
    Enter(PopupPhase::Closing);
    LeaveDark();
    seen ? Disappear() : OnDisappearComplete();
}
void Popup::HideAndLeave(Engine::Call<void()> callback) {
    Hide(std::move(callback));
    // After Hide, because only there can the dark screen pass to Game::Popups.
    Game::Popups->KeepDark(PopupsSettings::LeaveDuration);
}
// With no popup left, the dark screen goes to Game::Popups to fade. If the top one is just coming
// and lies directly above this one, it gets this screen at full darkness, and its own, still
// getting dark, is killed instead. In other cases this screen is killed.
void Popup::LeaveDark() {
    BlackScreen* dark = std::exchange(blackScreen, nullptr);
    if (!dark) return;
    Popup* top = Game::Popups->FindTop();
    if (!top) return Game::Popups->LeaveDark(dark, PopupsSettings::DisappearDuration, 0);
    if (top->Comes() && Game::Popups->FindBelow(top) == this) {
        Fade(dark->SceneObject().Get(), 1, 0);
        std::swap(dark, top->blackScreen);
    }
    if (dark) dark->Kill();  // one that comes back from below has its own
}
void Popup::Disappear() {
    if (!covered && !soundDisappear.empty()) Game::Sounds->Play(soundDisappear);
    effects.Execute(YarEffectEvent::Disappear);
    tween.Reset([this] { OnDisappearComplete(); });
    tween->Scale(sceneObject.Get(), PopupsSettings::DisappearScale, PopupsSettings::DisappearDuration)
        .SetEase(EaseType::BackIn);
    // It shrinks as a solid thing: what shows through for long is a ghost.
    coverTween.Reset();
    // With a duration of 0.5 s it stays solid for 0.3 s and fades in the last 0.2 s, ending
    // together with the shrinking.
    coverTween->Alpha(sceneObject->GetOrAdd<Engine::CanvasGroup>(), 0, PopupsSettings::DisappearDuration * .4f)
        .SetDelay(PopupsSettings::DisappearDuration * .6f);
}
void Popup::OnDisappearComplete() {
    // Taken out first, since Kill empties the member. It runs last, so that it finds the popup
    // closed and may open another.
    auto callback = std::exchange(onHideCompleteCallback, {});
    Kill();
    if (callback) callback();
}

void Popup::Kill() {
    try {
        Clear();
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        // When an override of Clear throws, the base still frees the locks and the dark screen,
        // and Game::Popups is told in both cases. What was already let go is null and is skipped.
        Popup::Clear();
    }
    Game::Popups->OnPopupHideComplete(this);
}
void Popup::Clear() {
    Enter(PopupPhase::Closed);
    onHideCompleteCallback = {};
    coverTween.Kill();
    covered = false;
    // After a usual Hide this is null already; it counts for a popup cleared without one.
    if (blackScreen) std::exchange(blackScreen, nullptr)->Kill();
    if (loadingIcon) std::exchange(loadingIcon, nullptr)->Kill();
    if (loader) std::exchange(loader, nullptr)->Kill();
    tween.Kill();
    // Only switched off, so that the next Show can use the same view.
    if (sceneObject) sceneObject->SetActive(false);
}

}  // namespace Games
