#include "locations/home/HomeScreenPhoto.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Camera.h"
#include "engine/SceneObject.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "foundation/display/GameObjectUtils.h"
#include "wealth/AlbumsManager.h"

namespace Games {

void HomeScreenPhoto::CreateSceneObject(Engine::SceneObject* parent) {
    sceneObject = Engine::Templates::Instantiate(PhotoData.PrefabName, parent);
    if (!sceneObject) return;
    photoRender = sceneObject->Need<Engine::SpriteRenderer>("Border/Image");
    tmpPhotoRender = sceneObject->Need<Engine::SpriteRenderer>("Border/Image/TmpImage");
    tmpPhotoRender->GetObject().SetActive(false);
    photoRender->SetSprite(PhotoData.PhotoImage);
    WriteCaption();
    shineEffect.Add(photoRender.Get());
    topDecorTransform = sceneObject->Find("TopDecor");
    bottomDecorTransform = sceneObject->Find("BottomDecor");
}

void HomeScreenPhoto::AddToScene(Engine::SceneObject* parent) {
    if (!sceneObject) return;
    sceneObject->SetActive(true);
    if (sceneObject->GetParent() != parent) sceneObject->SetParent(parent);
    photoRender->SetAlpha(1);
    Engine::Rect view = Engine::Camera::GetView();
    auto hug = [](Engine::SceneObject* decor, float x) {
        if (decor) decor->GetTransform().SetPosition(Engine::Vec2(x, decor->GetTransform().GetPosition().y));
    };
    hug(bottomDecorTransform.Get(), view.x);
    hug(topDecorTransform.Get(), view.Right());
}

void HomeScreenPhoto::WriteCaption() {
    if (auto* caption = GameObjectUtils::Find<Engine::Text>(sceneObject.Get(), "Caption"))
        caption->SetText(Game::Texts->Get(PhotoData.Caption));
}
void HomeScreenPhoto::Redraw() {
    if (!photoRender) return;
    shineEffect.Start();
    WriteCaption();
    const Engine::Sprite* shown = photoRender->GetSprite();
    if (shown && shown->name == PhotoData.PhotoImage) return OnSwitched();
    float alpha = photoRender->GetAlpha();
    tmpPhotoRender->SetSprite(shown);
    tmpPhotoRender->SetAlpha(alpha);
    tmpPhotoRender->GetObject().SetActive(true);
    photoRender->SetSprite(PhotoData.PhotoImage);
    photoRender->SetAlpha(0);
    tween.Reset({this, &HomeScreenPhoto::OnSwitched});
    tween->Alpha(tmpPhotoRender, alpha, 0, SwitchPhotoDuration).SetEase(EaseType::SineInOut);
    tween->Alpha(photoRender, 0, 1, SwitchPhotoDuration).SetEase(EaseType::SineInOut);
}

void HomeScreenPhoto::OnSwitched() {
    DestroyTween();
    tmpPhotoRender->GetObject().SetActive(false);
}
void HomeScreenPhoto::DestroyTween() { tween.Kill(); }
void HomeScreenPhoto::Stop() {
    shineEffect.Stop();
    DestroyTween();
}

/// The newest that is open, else the album's first.
const PhotoSettings* HomeScreenPhotoController::FindPhoto() {
    const AlbumSettings* album = Game::Albums->Album();
    if (!album || album->Photos.empty()) return nullptr;
    for (auto slot = album->Photos.rbegin(); slot != album->Photos.rend(); ++slot)
        if (slot->Enabled() && Game::Albums->PhotoOpened(slot->Photo->Id)) return slot->Photo;
    return album->Photos.front().Photo;
}

void HomeScreenPhotoController::Prepare() {
    const PhotoSettings* photo = FindPhoto();
    data = {std::string(PrefabName), photo ? photo->Image : "album_photo_1", photo ? photo->Caption : "AlbumPhoto_1"};
    if (this->photo.HasSceneObject()) this->photo.SetData(data);
}
std::vector<std::string> HomeScreenPhotoController::GetIdsToLoad() const {
    std::vector<std::string> ids{std::string(PrefabName), std::string(Atlas)};
    if (!data.PhotoImage.empty()) ids.push_back(data.PhotoImage);
    return ids;
}
void HomeScreenPhotoController::AddToScene(Engine::SceneObject* parent) {
    bool first = !photo.HasSceneObject();
    photo.SetData(data);
    if (first) photo.CreateSceneObject(parent);
    photo.AddToScene(parent);
}

}  // namespace Games
