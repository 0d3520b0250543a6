#include "tutorials/TutorialAnimView.h"
#include "foundation/resources/Res.h"

namespace Games {

TutorialAnimView::~TutorialAnimView() {
    Anim.reset();
    if (object) object->Destroy();
}

void TutorialAnimView::Init(const TutorialAnimSettings& settings, Engine::SceneObject* parent, float scale) {
    Settings = settings;
    object = Res::Prefabs->Instantiate(Settings.Name, parent);
    if (!object) return;
    object->GetTransform().SetLocalScale(scale * Settings.Scale);
    object->GetTransform().SetLocalPosition(Engine::Vec2(Settings.OffsetX, Settings.OffsetY) * scale);
    Anim = std::make_unique<AnimSwf>(object->Find("Swf"));
    SetTransparency(0);
    Play();
}

void TutorialAnimView::SetTransparency(float alpha) {
    if (Anim && Anim->GetClip()) Anim->GetClip()->SetAlpha(alpha);
}

void TutorialAnimView::Play() {
    if (Settings.Delay <= 0) return PlayOnce();
    delay.Reset({this, &TutorialAnimView::PlayOnce});
    delay->Wait(Settings.Delay);
}

void TutorialAnimView::PlayOnce() {
    const Engine::Call<void()> again(this, &TutorialAnimView::Play);
    if (Settings.Duration > 0) Anim->Play(Settings.Duration, again);
    else Anim->Play(again);
}

}  // namespace Games
