#include "interface/effects/LoadingIcon.h"
#include "core/Game.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/utils/Slab.h"
#include "interface/InterfacesManager.h"

namespace Games {

namespace {
Slab<LoadingIcon, 4> pool;
const std::vector<std::string> Ids{std::string(LoadingIcon::PrefabName), std::string(LoadingIcon::Texture)};
}  // namespace

LoadingIcon* LoadingIcon::CreateImage() { return pool.Take(); }

LoadingIcon* LoadingIcon::Show(Engine::SceneObject* parent, Engine::Vec2 position, float delay) {
    Parent = parent;
    Position = position;
    Tween.Reset();
    Tween->DoAfter(delay, {this, &LoadingIcon::OnWaited});
    if (Res::Loaded(Ids)) return this;
    Loader = ResLoader::Create();
    Loader->Add(Ids);
    Loader->Load({this, &LoadingIcon::OnLoaded});
    return this;
}
void LoadingIcon::OnLoaded() {
    if (Loader) std::exchange(Loader, nullptr)->Kill();
    TryShow();
}
void LoadingIcon::OnWaited() {
    Tween.Reset();
    TryShow();
}

void LoadingIcon::TryShow() {
    if (Loader || !Tween || Tween->Active() || !Res::Loaded(Ids)) return;
    if (sceneObject) {
        sceneObject->SetParent(Parent.Get());
        sceneObject->SetActive(true);
    } else {
        sceneObject = Res::Prefabs->Instantiate(PrefabName, Parent.Get());
        if (!sceneObject) return;
        sceneObject->SetName("LoadingIcon");
        Image = sceneObject->Get<Engine::Image>();
        Image->SetSprite(Texture);
    }
    Engine::RectTransform& rect = *sceneObject->GetRect();
    rect.SetLocalPosition(Engine::Vec3(Position));
    rect.SetLocalScale(1);
    rect.SetSize({Size, Size});
    SetAlpha(0);
    Tween.Reset();
    Tween->FromTo({this, &LoadingIcon::SetAlpha}, 0, 1, AppearDuration);
    Tween->FromTo({this, &LoadingIcon::SetTurn}, 0, 1, 1).SetRepeat(-1);
}
void LoadingIcon::SetAlpha(float to) {
    Alpha = to;
    if (Image) Image->SetAlpha(to);
}
void LoadingIcon::SetTurn(float progress) {
    if (sceneObject) sceneObject->GetTransform().SetLocalRotation(-360 * progress);
}

void LoadingIcon::HideAndKill() {
    if (!sceneObject || !sceneObject->IsActive()) return Kill();
    Tween.Reset({this, &LoadingIcon::Kill});
    Tween->FromTo({this, &LoadingIcon::SetAlpha}, Alpha, 0, DisappearDuration);
}
void LoadingIcon::Kill() {
    if (Loader) std::exchange(Loader, nullptr)->Kill();
    Tween.Kill();
    Parent = nullptr;
    Size = SizeDefault;
    if (sceneObject) {
        sceneObject->SetActive(false);
        sceneObject->SetParent(&Game::Interfaces->Canvas()->GetObject());
    }
    pool.Give(this);
}

}  // namespace Games
