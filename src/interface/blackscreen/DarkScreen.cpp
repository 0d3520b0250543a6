#include "interface/blackscreen/DarkScreen.h"
#include "core/Game.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"

namespace Games {

void DarkScreen::Show(float duration, float darkAlpha, Engine::Call<void()> callback) {
    this->callback = std::move(callback);
    defaultParent = Game::Interfaces->Panels();
    if (sceneObject) {
        sceneObject->SetActive(true);
    } else {
        sceneObject = Engine::Templates::Instantiate(prefabName, defaultParent.Get());
        // Without its picture nothing gets dark; who waits for it goes on all the same.
        if (!sceneObject) sceneObject = Engine::SceneObject::Create(prefabName, defaultParent.Get());
        image = sceneObject->Get<Engine::Image>();
        Made();
    }
    sceneObject->SetAsLastSibling();
    if (image) image->SetColor(color);
    SetAlpha(alpha);  // it may not have gone yet
    tween.Reset({this, &DarkScreen::OnShown});
    tween->FromTo({this, &DarkScreen::SetAlpha}, alpha, darkAlpha, duration).SetEase(EaseType::QuadOut);
}

void DarkScreen::OnShown() {
    Shown();
    if (auto callback = std::exchange(this->callback, {})) callback();
}

void DarkScreen::Hide(float duration, float delay, Engine::Call<void()> callback) {
    this->callback = std::move(callback);
    tween.Reset({this, &DarkScreen::OnHidden});
    tween->FromTo({this, &DarkScreen::SetAlpha}, alpha, 0, duration).SetDelay(delay).SetEase(EaseType::QuadOut);
}

void DarkScreen::OnHidden() {
    auto callback = std::exchange(this->callback, {});
    Park();
    if (callback) callback();
}

void DarkScreen::Stop() {
    callback = {};
    Park();
    tween.Kill();
    SetAlpha(0);
}

void DarkScreen::Park() {
    if (!sceneObject) return;
    sceneObject->SetActive(false);
    if (sceneObject->GetParent() != defaultParent.Get()) sceneObject->SetParent(defaultParent.Get());
}

void DarkScreen::SetAlpha(float to) {
    alpha = to;
    if (image) image->SetAlpha(to);
}

}  // namespace Games
