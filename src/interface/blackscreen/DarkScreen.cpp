#include "interface/blackscreen/DarkScreen.h"
#include "core/Game.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"

namespace Games {

void DarkScreen::Show(float duration, float darkAlpha, Engine::Call<void()> callback) {
    Callback = std::move(callback);
    DefaultParent = Game::Interfaces->Panels();
    if (sceneObject) {
        sceneObject->SetActive(true);
    } else {
        sceneObject = Engine::Templates::Instantiate(prefabName, DefaultParent.Get());
        // Without its picture nothing gets dark; who waits for it goes on all the same.
        if (!sceneObject) sceneObject = Engine::SceneObject::Create(prefabName, DefaultParent.Get());
        Image = sceneObject->Get<Engine::Image>();
        Made();
    }
    sceneObject->SetAsLastSibling();
    if (Image) Image->SetColor(Color);
    SetAlpha(0);
    Tween.Reset({this, &DarkScreen::OnShown});
    Tween->FromTo({this, &DarkScreen::SetAlpha}, Alpha, darkAlpha, duration).SetEase(EaseType::QuadOut);
}

void DarkScreen::OnShown() {
    Shown();
    if (auto callback = std::exchange(Callback, {})) callback();
}

void DarkScreen::Hide(float duration, float delay, Engine::Call<void()> callback) {
    Callback = std::move(callback);
    Tween.Reset({this, &DarkScreen::OnHidden});
    Tween->FromTo({this, &DarkScreen::SetAlpha}, Alpha, 0, duration).SetDelay(delay).SetEase(EaseType::QuadOut);
}

void DarkScreen::OnHidden() {
    auto callback = std::exchange(Callback, {});
    Park();
    if (callback) callback();
}

void DarkScreen::Stop() {
    Callback = {};
    Park();
    Tween.Kill();
    SetAlpha(0);
}

void DarkScreen::Park() {
    if (!sceneObject) return;
    sceneObject->SetActive(false);
    if (sceneObject->GetParent() != DefaultParent.Get()) sceneObject->SetParent(DefaultParent.Get());
}

void DarkScreen::SetAlpha(float to) {
    Alpha = to;
    if (Image) Image->SetAlpha(to);
}

}  // namespace Games
