#include "locations/home/HomeScreenPhoto.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "engine/SceneObject.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "interface/effects/SwellEffect.h"
#include "interface/particles/ParticlesManager.h"
#include "wealth/AlbumsManager.h"

namespace Games {

void HomeScreenPhoto::CreateSceneObject(Engine::SceneObject* parent) {
    sceneObject = Engine::Templates::Instantiate(PhotoData.PrefabName, parent);
    if (!sceneObject) return;
    border = sceneObject->Need("Border");
    caption = border->Need<Engine::Text>("Caption");
    flash = border->Need<Engine::SpriteRenderer>("Flash");
    photoRender = sceneObject->Need<Engine::SpriteRenderer>("Border/Image");
    tmpPhotoRender = sceneObject->Need<Engine::SpriteRenderer>("Border/Image/TmpImage");
    tmpPhotoRender->GetObject().SetActive(false);
    photoRender->SetSprite(PhotoData.PhotoImage);
    WriteCaption();
    shineEffect.Add(photoRender.Get());
}

void HomeScreenPhoto::AddToScene(Engine::SceneObject* parent) {
    if (!sceneObject) return;
    sceneObject->SetActive(true);
    if (sceneObject->GetParent() != parent) sceneObject->SetParent(parent);
    photoRender->SetAlpha(1);
}

void HomeScreenPhoto::WriteCaption() { caption->SetText(Game::Texts->Get(PhotoData.Caption)); }
void HomeScreenPhoto::Redraw() {
    if (!photoRender) return;
    shineEffect.Start();
    const Engine::Sprite* shown = photoRender->GetSprite();
    if (shown && shown->name == PhotoData.PhotoImage) {
        WriteCaption();
        return OnSwitched();
    }
    float alpha = photoRender->GetAlpha();
    tmpPhotoRender->SetSprite(shown);
    tmpPhotoRender->SetAlpha(alpha);
    tmpPhotoRender->GetObject().SetActive(true);
    photoRender->SetSprite(PhotoData.PhotoImage);
    photoRender->SetAlpha(0);
    tween.Reset({this, &HomeScreenPhoto::OnSwitched});
    tween->Alpha(tmpPhotoRender, alpha, 0, SwitchPhotoDuration).SetEase(EaseType::SineInOut);
    tween->Alpha(photoRender, 0, 1, SwitchPhotoDuration).SetEase(EaseType::SineInOut);
    // The old words go with the old picture.
    tween->Alpha(caption, 1, 0, SwitchPhotoDuration / 2);
    tween->DoAfter(SwitchPhotoDuration / 2, {this, &HomeScreenPhoto::WriteCaption});
    tween->Alpha(caption, 0, 1, SwitchPhotoDuration / 2).SetDelay(SwitchPhotoDuration / 2);
    Celebrate();
}

/// A flash as of a camera, out of which the picture develops; the frame rises towards the player and lands in a burst
/// of stars.
void HomeScreenPhoto::Celebrate() {
    constexpr float Rise = .35f, Held = .7f, Fall = .18f, Height = 1.12f, Develops = .8f;
    locker.Lock();
    celebration.Reset([this] { locker.Unlock(); });
    celebration->Wait(CelebrationDuration);
    flash->GetObject().SetActive(true);
    celebration->Alpha(flash, 1, 0, Develops).SetEase(EaseType::SineInOut);
    celebration->Scale(border, 1, Height, Rise).SetEase(EaseType::BackOut);
    celebration->Scale(border, Height, Height, Held).SetDelay(Rise);  // or its sway would write its own size
    celebration->Scale(border, Height, 1, Fall).SetDelay(Rise + Held).SetEase(EaseType::QuadIn);
    celebration->DoAfter(Rise + Held + Fall, {this, &HomeScreenPhoto::OnFrameLanded});
}
void HomeScreenPhoto::OnFrameLanded() {
    if (Game::Popups->CountOpened() > 0) return;  // the stars would burst over it
    Game::Sounds->Play("m3_last_goal_sound");
    Game::Interfaces->Particles()->Play("home_new_photo", border->GetTransform().GetPosition());
    SwellEffect::Play(border->Find("Heart"));
}

bool HomeScreenPhoto::TryHurry() {
    const bool celebrates = locker.Locked();
    locker.Unlock();
    return celebrates;
}

void HomeScreenPhoto::OnSwitched() {
    DestroyTween();
    tmpPhotoRender->GetObject().SetActive(false);
    caption->SetAlpha(1);
}
void HomeScreenPhoto::DestroyTween() { tween.Kill(); }
void HomeScreenPhoto::Stop() {
    shineEffect.Stop();
    celebration.Kill();
    locker.Unlock();
    if (!border) return;
    if (tween) {  // it stays in sight behind the next section, so not between two pictures
        photoRender->SetAlpha(1);
        WriteCaption();
        OnSwitched();
    }
    border->GetTransform().SetLocalScale(1);
    flash->GetObject().SetActive(false);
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
void HomeScreenPhotoController::AddToScene(Engine::SceneObject* parent) {
    bool first = !photo.HasSceneObject();
    photo.SetData(data);
    if (first) photo.CreateSceneObject(parent);
    photo.AddToScene(parent);
}

}  // namespace Games
