#include "interface/effects/LoadingIcon.h"
#include "core/Game.h"
#include "foundation/resources/Res.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/utils/Slab.h"
#include "interface/InterfacesManager.h"

namespace Games {

namespace {

Slab<LoadingIcon, 4> pool;

}  // namespace

LoadingIcon* LoadingIcon::CreateImage() { return pool.Take(); }

LoadingIcon* LoadingIcon::Show(Engine::SceneObject* parent, Engine::Vec2 position, float delay) {
    this->parent = parent;
    this->position = position;
    tween.Reset();
    tween->DoAfter(delay, {this, &LoadingIcon::OnWaited});
    if (Res::Loaded(ids)) return this;
    loader = ResLoader::Create();
    loader->Add(ids);
    loader->Load({this, &LoadingIcon::OnLoaded});
    return this;
}
void LoadingIcon::OnLoaded() {
    if (loader) std::exchange(loader, nullptr)->Kill();
    TryShow();
}
void LoadingIcon::OnWaited() {
    tween.Reset();
    TryShow();
}

void LoadingIcon::TryShow() {
    if (loader || !tween || tween->Active() || !Res::Loaded(ids)) return;
    if (sceneObject) {
        sceneObject->SetParent(parent.Get());
        sceneObject->SetActive(true);
    } else {
        sceneObject = Res::Prefabs->Instantiate(ids[0], parent.Get());
        if (!sceneObject) return;
        sceneObject->SetName("LoadingIcon");
        CreateSceneObject();
    }
    sceneObject->GetTransform().SetLocalPosition(Engine::Vec3(position));
    ApplySize(size);
    SetAlpha(0);
    tween.Reset();
    tween->FromTo({this, &LoadingIcon::SetAlpha}, 0, 1, AppearDuration);
    tween->FromTo({this, &LoadingIcon::SetTurn}, 0, 1, 1).SetRepeat(-1);
}
void LoadingIcon::CreateSceneObject() {
    auto* image = sceneObject->Need<Engine::Image>();
    image->SetSprite(Texture);
    picture = image;
}
void LoadingIcon::ApplySize(float size) {
    sceneObject->GetTransform().SetLocalScale(1);
    sceneObject->GetRect()->SetSize({size, size});
}
void LoadingIcon::SetAlpha(float to) {
    alpha = to;
    if (picture) picture->SetAlpha(to);
}
void LoadingIcon::SetTurn(float progress) {
    if (sceneObject) sceneObject->GetTransform().SetLocalRotation(-360 * progress);
}

void LoadingIcon::HideAndKill() {
    if (!sceneObject || !sceneObject->IsActive()) return Kill();
    tween.Reset({this, &LoadingIcon::Kill});
    tween->FromTo({this, &LoadingIcon::SetAlpha}, alpha, 0, DisappearDuration);
}
void LoadingIcon::Kill() {
    if (loader) std::exchange(loader, nullptr)->Kill();
    tween.Kill();
    parent = nullptr;
    size = SizeDefault;
    if (sceneObject) {
        sceneObject->SetActive(false);
        sceneObject->SetParent(&Game::Interfaces->Canvas()->GetObject());
    }
    GiveBack();
}
void LoadingIcon::GiveBack() { pool.Give(this); }

}  // namespace Games
