#include "tutorials/TutorialAnimView.h"
#include "foundation/resources/Res.h"

namespace Games {

TutorialAnimView::~TutorialAnimView() {
    anim.reset();
    if (object) object->Destroy();
}

void TutorialAnimView::Init(const TutorialAnimSettings& settings, Engine::SceneObject* parent, float scale) {
    this->settings = settings;
    object = Res::Prefabs->Instantiate(this->settings.Name, parent);
    if (!object) return;
    object->GetTransform().SetLocalScale(scale * this->settings.Scale);
    object->GetTransform().SetLocalPosition(Engine::Vec2(this->settings.OffsetX, this->settings.OffsetY) * scale);
    anim = std::make_unique<AnimSwf>(object->Find("Swf"));
    SetTransparency(0);
    Play();
}

void TutorialAnimView::SetTransparency(float alpha) {
    if (anim && anim->GetClip()) anim->GetClip()->SetAlpha(alpha);
}

void TutorialAnimView::Play() {
    if (settings.Delay <= 0) return PlayOnce();
    delay.Reset({this, &TutorialAnimView::PlayOnce});
    delay->Wait(settings.Delay);
}

void TutorialAnimView::PlayOnce() {
    const Engine::Call<void()> again(this, &TutorialAnimView::Play);
    if (settings.Duration > 0) anim->Play(settings.Duration, again);
    else anim->Play(again);
}

}  // namespace Games
