#include "tutorials/CharacterView.h"
#include "core/Game.h"
#include "engine/Enum.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "interface/MobileAdaptationScreen.h"
#include "tutorials/TutorialsManager.h"
#include <stdexcept>

namespace Games {

using Engine::Vec2;

namespace {

class SpriteCharacterView final : public CharacterView {
public:
    explicit SpriteCharacterView(Engine::SceneObject* parent) : CharacterView("Character", parent) {}
};

/// The guide, whatever name it is given.
class CountryCharacterView final : public CharacterView {
public:
    explicit CountryCharacterView(Engine::SceneObject* parent) : CharacterView("Character", parent) {}
    void LoadSprite(std::string_view) override { CharacterView::LoadSprite("tutorial_guide_head"); }
};

}  // namespace

std::unique_ptr<CharacterView> CharacterView::Create(CharacterType type, Engine::SceneObject* parent) {
    switch (type) {
        case CharacterType::Sprite:
            return std::make_unique<SpriteCharacterView>(parent);
        case CharacterType::Swf:
            return std::make_unique<SwfCharacterView>(parent);
        case CharacterType::AnimHead:
            return std::make_unique<AnimHeadCharacterView>(parent);
        case CharacterType::EmotionHead:
            return std::make_unique<EmotionCharacterView>(parent);
        case CharacterType::Country:
            return std::make_unique<CountryCharacterView>(parent);
        default:
            throw std::invalid_argument("Unknown character type " + Engine::EnumName(type));
    }
}

CharacterView::CharacterView(std::string_view prefabName, Engine::SceneObject* parent)
    : object(Res::Prefabs->Instantiate(prefabName, parent)) {
    if (!object) return;
    renderer = object->GetBelow<Engine::Renderer>();
    sprite = object->GetBelow<Engine::SpriteRenderer>();
    defaultTransparency = renderer->GetAlpha();
    SetTransparency(0);
}

CharacterView::~CharacterView() {
    if (object) object->Destroy();
}

void CharacterView::LoadSprite(std::string_view name) {
    if (sprite) sprite->SetSprite(Res::Sprites->Find(name));
}

void CharacterView::Reposition(Vec2 at, float height, bool flipped) {
    if (!object) return;
    tween.Kill();  // a screen that changes while it comes would leave it where it was going
    Flip(flipped);
    object->GetTransform().SetLocalScale(1);
    const float own = GetBounds().height * 100, part = height > 0 && own > 0 ? height / own : 1;
    object->GetTransform().SetLocalScale(MobileAdaptationScreen::RelativeScale() * part);
    object->GetTransform().SetPosition(MobileAdaptationScreen::UIPosToWorld(
        MobileAdaptationScreen::ConvertByCanvasRatio(at + GetOffset(), true, false)));
}

void CharacterView::Flip(bool on) {
    if (sprite) sprite->SetFlip(on, false);
}

void CharacterView::SetTransparency(float alpha) {
    if (renderer) renderer->SetAlpha(alpha);
}

Engine::Rect CharacterView::GetBounds() const {
    if (!renderer) return {};
    const float alpha = renderer->GetAlpha();
    renderer->SetAlpha(1);  // what is transparent has no bounds
    const Engine::Rect bounds = renderer->GetBounds();
    renderer->SetAlpha(alpha);
    return bounds;
}

// It grows from a point near its head and shrinks back into it.
static Vec2 ScalePoint(const Engine::Rect& bounds) {
    return bounds.Center() + Vec2(-bounds.width, bounds.height) * (CharacterView::EndScaleFactor / 2);
}

void CharacterView::FadeIn(float duration) {
    if (!object) return;
    Engine::Transform& place = object->GetTransform();
    const Vec2 at = place.GetPosition().XY(), from = ScalePoint(GetBounds());
    const float scale = place.GetLocalScale().x;
    tween.Reset();
    tween->Scale(object.Get(), 0, scale, duration).SetEase(EaseType::BackOut);
    tween->MoveGlobal(object.Get(), from, at, duration).SetEase(EaseType::BackOut);
}

void CharacterView::FadeOut(float duration) {
    if (!object) return;
    const Vec2 to = ScalePoint(GetBounds());
    tween.Reset();
    tween->Scale(object.Get(), EndScaleFactor, duration).SetEase(EaseType::BackIn);
    tween->MoveGlobal(object.Get(), to, duration).SetEase(EaseType::BackIn);
}

// ---- Clips

SwfCharacterView::SwfCharacterView(Engine::SceneObject* parent)
    : CharacterView("CharacterSwf", parent), swf(object->Find("Clip")) {}

void SwfCharacterView::LoadSprite(std::string_view name) {
    swf.SetMc(name);
    swf.PlayLoop();
}

void SwfCharacterView::Flip(bool on) { renderer->GetTransform().SetLocalScale({on ? -1.f : 1.f, 1, 1}); }

// ---- Heads

void AnimHeadCharacterView::LoadSprite(std::string_view name) {
    anims = Game::Tutorial->Settings.Heads.GetAnimationIds(name);
    if (anims.empty()) Engine::Log::Error("There is no head animation {0}", name);
    else PlayAnim();
}

void AnimHeadCharacterView::PlayAnim() {
    swf.SetMc(anims[next++ % anims.size()]);
    swf.Play(Engine::Call<void()>(this, &AnimHeadCharacterView::PlayAnim));
}

void EmotionCharacterView::LoadSprite(std::string_view name) {
    set = name;
    SetEmotion(TutorialHeads::DefaultEmotion);
}

void EmotionCharacterView::SetEmotion(std::string_view name) {
    const TutorialEmotionsSetSettings* faces = Game::Tutorial->Settings.Heads.FindEmotions(set);
    const TutorialEmotionSettings* face = faces ? faces->Find(name) : nullptr;
    if (!face) return Engine::Log::Error("There is no emotion {0} of {1}", name, set);
    offset = {face->OffsetX, face->OffsetY};
    CharacterView::LoadSprite(face->SpriteName);
}

}  // namespace Games
