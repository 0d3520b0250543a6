#include "interface/blackscreen/BlackBottom.h"
#include "core/Game.h"
#include "engine/Templates.h"
#include "foundation/tweens/YarTween.h"
#include "foundation/utils/Slab.h"
#include "interface/InterfacesManager.h"

namespace Games {

namespace {
Slab<BlackBottom, 4> pool;
}  // namespace

BlackBottom* BlackBottom::Create() { return pool.Take(); }

void BlackBottom::SetAlpha(float to) {
    Alpha = to;
    if (Image) Image->SetAlpha(to);
}

void BlackBottom::Show(float duration, float darkAlpha, Engine::Call<void()> callback) {
    Callback = std::move(callback);
    DefaultParent = Game::Interfaces->Panels();
    if (sceneObject) {
        sceneObject->SetActive(true);
    } else {
        sceneObject = Engine::Templates::Instantiate(PrefabName, DefaultParent.Get());
        Image = sceneObject->Get<Engine::Image>();
    }
    sceneObject->SetAsLastSibling();
    SetAlpha(0);
    Tween = YarTween::Reset(Tween, {this, &BlackBottom::OnShown});
    Tween->FromTo({this, &BlackBottom::SetAlpha}, Alpha, darkAlpha, duration).SetEase(EaseType::QuadOut);
}
void BlackBottom::OnShown() {
    if (auto callback = std::exchange(Callback, {})) callback();
}
void BlackBottom::Hide(float duration, float delay, Engine::Call<void()> callback) {
    Callback = std::move(callback);
    Tween = YarTween::Reset(Tween, {this, &BlackBottom::OnHidden});
    Tween->FromTo({this, &BlackBottom::SetAlpha}, Alpha, 0, duration).SetDelay(delay).SetEase(EaseType::QuadOut);
}
void BlackBottom::OnHidden() {
    auto callback = std::exchange(Callback, {});
    Park();
    if (callback) callback();
}
void BlackBottom::Park() {
    if (!sceneObject) return;
    sceneObject->SetActive(false);
    if (sceneObject->GetParent() != DefaultParent.Get()) sceneObject->SetParent(DefaultParent.Get());
}
void BlackBottom::Kill() {
    Callback = {};
    Park();
    if (Tween) std::exchange(Tween, nullptr)->Kill();
    SetAlpha(0);
    pool.Give(this);
}

}  // namespace Games
