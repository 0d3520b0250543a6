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
    PhotoRender = sceneObject->Need<Engine::SpriteRenderer>("Border/Image");
    TmpPhotoRender = sceneObject->Need<Engine::SpriteRenderer>("Border/Image/TmpImage");
    TmpPhotoRender->GetObject().SetActive(false);
    PhotoRender->SetSprite(PhotoData.PhotoImage);
    WriteCaption();
    ShineEffect.Add(PhotoRender.Get());
    TopDecorTransform = sceneObject->Find("TopDecor");
    BottomDecorTransform = sceneObject->Find("BottomDecor");
}

void HomeScreenPhoto::AddToScene(Engine::SceneObject* parent) {
    if (!sceneObject) return;
    sceneObject->SetActive(true);
    if (sceneObject->GetParent() != parent) sceneObject->SetParent(parent);
    PhotoRender->SetAlpha(1);
    Engine::Rect view = Engine::Camera::GetView();
    auto hug = [](Engine::SceneObject* decor, float x) {
        if (decor) decor->GetTransform().SetPosition(Engine::Vec2(x, decor->GetTransform().GetPosition().y));
    };
    hug(BottomDecorTransform.Get(), view.x);
    hug(TopDecorTransform.Get(), view.Right());
}

void HomeScreenPhoto::WriteCaption() {
    if (auto* caption = GameObjectUtils::Find<Engine::Text>(sceneObject.Get(), "Caption"))
        caption->SetText(Game::Texts->Get(PhotoData.Caption));
}
void HomeScreenPhoto::Redraw() {
    if (!PhotoRender) return;
    ShineEffect.Start();
    WriteCaption();
    const Engine::Sprite* shown = PhotoRender->GetSprite();
    if (shown && shown->name == PhotoData.PhotoImage) return OnSwitched();
    float alpha = PhotoRender->GetAlpha();
    TmpPhotoRender->SetSprite(shown);
    TmpPhotoRender->SetAlpha(alpha);
    TmpPhotoRender->GetObject().SetActive(true);
    PhotoRender->SetSprite(PhotoData.PhotoImage);
    PhotoRender->SetAlpha(0);
    Tween.Reset({this, &HomeScreenPhoto::OnSwitched});
    Tween->Alpha(TmpPhotoRender, alpha, 0, SwitchPhotoDuration).SetEase(EaseType::SineInOut);
    Tween->Alpha(PhotoRender, 0, 1, SwitchPhotoDuration).SetEase(EaseType::SineInOut);
}

void HomeScreenPhoto::OnSwitched() {
    DestroyTween();
    TmpPhotoRender->GetObject().SetActive(false);
}
void HomeScreenPhoto::DestroyTween() { Tween.Kill(); }
void HomeScreenPhoto::Stop() {
    ShineEffect.Stop();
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
    Data = {std::string(PrefabName), photo ? photo->Image : "album_photo_1", photo ? photo->Caption : "AlbumPhoto_1"};
    if (Photo.HasSceneObject()) Photo.SetData(Data);
}
std::vector<std::string> HomeScreenPhotoController::GetIdsToLoad() const {
    std::vector<std::string> ids{std::string(PrefabName), std::string(Atlas)};
    if (!Data.PhotoImage.empty()) ids.push_back(Data.PhotoImage);
    return ids;
}
void HomeScreenPhotoController::AddToScene(Engine::SceneObject* parent) {
    bool first = !Photo.HasSceneObject();
    Photo.SetData(Data);
    if (first) Photo.CreateSceneObject(parent);
    Photo.AddToScene(parent);
}

}  // namespace Games
