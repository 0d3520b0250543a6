#include "interface/blackscreen/BlackScreen.h"
#include "core/Game.h"
#include "engine/Templates.h"
#include "foundation/display/SpritesUtils.h"
#include "foundation/tweens/YarTween.h"
#include "foundation/utils/Slab.h"
#include "interface/InterfacesManager.h"

namespace Games {

namespace {
Slab<BlackScreen, 4> pool;
}  // namespace

BlackScreen* BlackScreen::Create() { return pool.Take(); }

void BlackScreen::Show(float duration, float darkAlpha, Engine::Call<void()> callback) {
    Callback = std::move(callback);
    DefaultParent = Game::Interfaces->Panels();
    if (sceneObject) {
        sceneObject->SetActive(true);
    } else {
        sceneObject = Engine::Templates::Instantiate(PrefabName, DefaultParent.Get());
        Interactive = sceneObject->Get<InteractiveObject>();
        Image = sceneObject->Get<Engine::Image>();
        SpriteRenderer = sceneObject->Get<Engine::SpriteRenderer>();
    }
    sceneObject->SetAsLastSibling();
    Image->SetColor(Color);
    SetAlpha(0);
    Tween = YarTween::Reset(Tween, {this, &BlackScreen::OnShown});
    Tween->FromTo({this, &BlackScreen::SetAlpha}, Alpha, darkAlpha, duration).SetEase(EaseType::QuadOut);
}
void BlackScreen::OnShown() {
    Listen(true);
    if (auto callback = std::exchange(Callback, {})) callback();
}

void BlackScreen::Hide(float duration, float delay, Engine::Call<void()> callback) {
    Callback = std::move(callback);
    Listen(false);
    Tween = YarTween::Reset(Tween, {this, &BlackScreen::OnHidden});
    Tween->FromTo({this, &BlackScreen::SetAlpha}, Alpha, 0, duration).SetDelay(delay).SetEase(EaseType::QuadOut);
}
void BlackScreen::OnHidden() {
    auto callback = std::exchange(Callback, {});
    Park();
    if (callback) callback();
}

void BlackScreen::Kill() {
    Callback = {};
    Listen(false);
    Park();
    if (Tween) std::exchange(Tween, nullptr)->Kill();
    SetAlpha(0);
    Color = ColorDef;
    OnClickListeners.Clear();
    pool.Give(this);
}

void BlackScreen::Listen(bool on) {
    if (listening == on) return;
    listening = on;
    if (!Interactive) return;
    if (on) Interactive->OnClickListeners.Add(this, &BlackScreen::OnClick);
    else Interactive->OnClickListeners.Remove(this, &BlackScreen::OnClick);
}

void BlackScreen::Park() {
    if (!sceneObject) return;
    sceneObject->SetActive(false);
    if (sceneObject->GetParent() != DefaultParent.Get()) sceneObject->SetParent(DefaultParent.Get());
}

void BlackScreen::SetAlpha(float to) {
    Alpha = to;
    if (!Image) return;
    Image->SetAlpha(to);
    if (SpriteRenderer) SpriteRenderer->SetColor(Image->GetColor());
}

void BlackScreen::SetSpriteRenderer(bool on) {
    if (!Image || !SpriteRenderer) return;
    Image->SetEnabled(!on);
    SpriteRenderer->SetEnabled(on);
    if (!on) return sceneObject->GetTransform().SetLocalScale(1);
    SpritesUtils::StretchFullScreen(SpriteRenderer.Get());
    SpriteRenderer->SetSize({1, 1});
}

}  // namespace Games
