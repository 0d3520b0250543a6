#include "tutorials/TutorialAnimView.h"
#include "foundation/resources/Res.h"
#include "foundation/tweens/Tic.h"

namespace Games {

TutorialAnimView::~TutorialAnimView() { Stop(); }

void TutorialAnimView::Stop() {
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
    const Engine::Call<void()> again(this, &TutorialAnimView::Play);
    Tic& play = settings.Duration > 0 ? anim->Play(settings.Duration, again) : anim->Play(again);
    if (settings.Delay > 0) play.SetDelay(settings.Delay);
}

}  // namespace Games
