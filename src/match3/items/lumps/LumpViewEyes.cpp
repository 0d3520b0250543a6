/*
 * Fades one sprite in and out with a single tween, and keeps the phase in three flags. Show starts
 * only from an inactive object; a Hide during the fade-in is put off until that has ended, while
 * HideFast cuts everything short.
 */
#include "match3/items/lumps/LumpViewEyes.h"
#include "engine/SceneObject.h"

namespace Games {

void LumpViewEyes::Init(Engine::SpriteRenderer* sprite) {
    SpriteRenderer = sprite;
    HideFast();
}

void LumpViewEyes::Show() {
    if (SpriteRenderer->GetObject().IsActive()) return;
    appearing = true;
    SpriteRenderer->GetObject().SetActive(true);
    SpriteRenderer->SetAlpha(0);
    tween.Reset({this, &LumpViewEyes::OnAppearComplete});
    tween->Alpha(SpriteRenderer, 1, durationAppear).SetEase(EaseType::SineIn);
}

void LumpViewEyes::OnAppearComplete() {
    // Read before KillTween, which clears this flag with the others.
    const bool disappear = disappearAfterAppear;
    KillTween();
    if (disappear) Disappear();
}

void LumpViewEyes::Hide() {
    if (!SpriteRenderer->GetObject().IsActive() || disappearing) return;
    if (appearing) disappearAfterAppear = true;
    else Disappear();
}

void LumpViewEyes::Disappear() {
    disappearing = true;
    tween.Reset({this, &LumpViewEyes::HideFast});
    tween->Alpha(SpriteRenderer, 0, durationDisappear).SetEase(EaseType::SineOut);
}

void LumpViewEyes::HideFast() {
    SpriteRenderer->GetObject().SetActive(false);
    // Also clears a postponed Hide, so the next Show starts with no old wish to vanish.
    KillTween();
}

void LumpViewEyes::KillTween() {
    appearing = disappearing = disappearAfterAppear = false;
    tween.Kill();
}

}  // namespace Games
