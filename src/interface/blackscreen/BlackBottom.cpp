#include "interface/blackscreen/BlackBottom.h"
#include "core/Game.h"
#include "engine/Static.h"
#include "engine/Templates.h"
#include "foundation/tweens/YarTween.h"
#include "interface/InterfacesManager.h"
#include <memory>

namespace Games {

namespace {
struct Pool {
    std::vector<std::unique_ptr<BlackBottom>> all;
    std::vector<BlackBottom*> free;
};
Engine::Static<Pool> pool;
}  // namespace

BlackBottom* BlackBottom::Create() {
    if (pool->free.empty()) return pool->all.emplace_back(std::make_unique<BlackBottom>()).get();
    BlackBottom* taken = pool->free.back();
    pool->free.pop_back();
    return taken;
}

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
    pool->free.push_back(this);
}

}  // namespace Games
