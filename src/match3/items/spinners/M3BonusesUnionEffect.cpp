#include "match3/items/spinners/M3BonusesUnionEffect.h"
#include "match3/board/Cell.h"
#include "match3/board/FieldSettings.h"

namespace Games {

// ---- Shadows

void M3BonusesUnionEffectShadows::CreateSceneObject() {
    M3View::CreateSceneObject();
    for (int i = 0; i < 2; i++)
        if (Engine::SceneObject* object = SceneObject->Find(i ? "Shadow2" : "Shadow1"))
            shadows[i].sprite = object->Get<Engine::SpriteRenderer>();
}

void M3BonusesUnionEffectShadows::SetSprites(std::string_view first, std::string_view second) {
    if (shadows[0].sprite) shadows[0].sprite->SetSprite(first);
    if (shadows[1].sprite) shadows[1].sprite->SetSprite(second);
}

void M3BonusesUnionEffectShadows::Start(
    const FieldSettings& to, Engine::Transform* common, Engine::Transform* first, Engine::Transform* second) {
    settings = &to;
    target = common;
    shadows[0].target = first;
    shadows[1].target = second;
    Update();
    tween.Reset();
    tween->DoInfin({this, &M3BonusesUnionEffectShadows::Update});
}

void M3BonusesUnionEffectShadows::Update() {
    const FieldSettings& s = *settings;
    const Engine::Vec3 scale = target->GetLocalScale();
    const float height = Engine::Clamp01((scale.x - s.SpinnerScaleMin) / (s.SpinnerScaleMax - s.SpinnerScaleMin));
    SetPosition(target->GetLocalPosition() +
        Engine::Lerp(s.BUnionShadowOffsetMin, s.BUnionShadowOffsetMax, height) * Cell::Size);
    SceneTransform->SetLocalScale(scale);
    for (const Shadow& shadow : shadows) {
        if (!shadow.sprite) continue;
        shadow.sprite->SetAlpha(Engine::Lerp(s.BUnionShadowAlphaMin, s.BUnionShadowAlphaMax, height));
        shadow.sprite->GetTransform().SetLocalPosition(shadow.target->GetLocalPosition());
        shadow.sprite->GetTransform().SetLocalScale(shadow.target->GetLocalScale());
    }
}

void M3BonusesUnionEffectShadows::ApplyDepth(int to) {
    for (const Shadow& shadow : shadows)
        if (shadow.sprite) shadow.sprite->SetOrder(to);
}

void M3BonusesUnionEffectShadows::Clear() {
    tween.Kill();
    M3View::Clear();
}

// ---- The pair

void M3BonusesUnionEffect::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    M3View::Draw(parent, position);
    if (!shadows) shadows = M3View::Create<M3BonusesUnionEffectShadows>(ViewType::M3BonusesUnionEffectShadows);
    shadows->Draw(parent, position);
    for (int i = 0; i < shadows->SceneObject->GetChildCount(); i++)
        shadows->SceneObject->GetChild(i)->GetTransform().SetLocalScale(0);
}

void M3BonusesUnionEffect::SetViews(M3View* first, M3View* second) {
    left = first;
    right = second;
}

void M3BonusesUnionEffect::Prepare(const FieldSettings& to, float duration) {
    settings = &to;
    rotating = false;
    left->SetParent(SceneObject);
    right->SetParent(SceneObject);
    tween.Reset({this, &M3BonusesUnionEffect::Swap});
    MoveAside(duration);
    tween->Scale(left->SceneTransform, to.BUnionScaleNormal, duration).SetEase(to.BUnionEase);
    tween->Scale(right->SceneTransform, to.BUnionScaleNormal, duration).SetEase(to.BUnionEase);
    shadows->Start(to, SceneTransform, left->SceneTransform, right->SceneTransform);
}

void M3BonusesUnionEffect::MoveAside(float duration) {
    const float aside = settings->BUnionScaleNormal * Cell::SizeHalf;
    tween->Move(left->SceneTransform, aside, 0, duration).SetEase(settings->BUnionEase);
    tween->Move(right->SceneTransform, -aside, 0, duration).SetEase(settings->BUnionEase);
}

void M3BonusesUnionEffect::TryStartRotate(float total) {
    if (rotating) {
        const float timeLeft = tween->CalcTimeLeft() / 1000;
        if (timeLeft < total) UpdateRotatingDuration(total - timeLeft);
        return;
    }
    UpdateRotatingDuration(total);
    rotating = true;
    Rotate();
}

/// An odd number of half turns, so that they arrive the other way round.
void M3BonusesUnionEffect::UpdateRotatingDuration(float total) {
    const float wanted = total / settings->BUnionDuration;
    int turns = int(wanted);
    if (wanted - settings->BUnionDuration * float(turns) >= .5f) turns++;
    if (turns % 2 == 0) turns++;
    rotatingDuration = 2 * total / float(turns);
}

void M3BonusesUnionEffect::Rotate() {
    const FieldSettings& s = *settings;
    const float half = rotatingDuration / 2;
    ApplyDepth(depth);
    tween.Reset({this, &M3BonusesUnionEffect::Swap});
    MoveAside(rotatingDuration);
    for (M3View* view : {left, right}) {
        const float between = view == left ? s.BUnionScaleOver : s.BUnionScaleUnder;
        tween->Scale(view->SceneTransform, between, half).SetEase(EaseType::SineOut);
        tween->Scale(view->SceneTransform, between, s.BUnionScaleNormal, half).SetDelay(half).SetEase(EaseType::SineIn);
    }
}

void M3BonusesUnionEffect::Swap() {
    std::swap(left, right);
    Rotate();
}

void M3BonusesUnionEffect::ApplyDepth(int to) {
    if (left) left->SetDepth(to + 1);
    if (right) right->SetDepth(to);
    if (shadows) shadows->SetDepth(to - 1);
}

void M3BonusesUnionEffect::Clear() {
    tween.Kill();
    for (M3View* view : {std::exchange(left, nullptr), std::exchange(right, nullptr)})
        if (view && view != keptView) view->Kill();
    keptView = nullptr;
    rotating = false;
    if (auto* done = std::exchange(shadows, nullptr)) done->Kill();
    M3View::Clear();
}

}  // namespace Games
