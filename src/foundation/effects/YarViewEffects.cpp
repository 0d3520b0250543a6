#include "foundation/effects/YarViewEffects.h"
#include "engine/Fields.h"

namespace Games {

void YarViewEffect::Describe(Engine::Fields& f) { f("Event", Event)("Delay", Delay); }

void YarViewEffect::KillTween() { tween.Kill(); }

void YarAnimControllerEffect::Describe(Engine::Fields& f) {
    YarViewEffect::Describe(f);
    f("Animator", Animator)("StateName", StateName);
}
void YarAnimationEffect::Describe(Engine::Fields& f) {
    YarViewEffect::Describe(f);
    f("Animation", Animator)("ClipName", StateName);
}

void YarAnimControllerEffect::Created() {
    if (!Animator) Animator = GetObject().GetOrAdd<Engine::Animator>();
}

void YarAnimControllerEffect::Execute() {
    tween.Reset();
    tween->DoAfter({this, &YarAnimControllerEffect::Play}, Delay);
}

void YarAnimControllerEffect::Play() {
    if (!Animator) return;
    Animator->SetEnabled(true);
    if (Animator->Play(StateName)) Animator->SetRunning(true);
}

void YarAnimEffect::Describe(Engine::Fields& f) {
    YarViewEffect::Describe(f);
    f("InfinRepeat", InfinRepeat)("AnimationClip", AnimationClip);
}

void YarAnimEffect::Created() {
    animation = GetObject().GetOrAdd<Engine::Animator>();
    animation->AddState(AnimationClip, AnimationClip);
    animation->SetRunning(false);
}

void YarAnimEffect::Execute() {
    tween.Reset();
    tween->DoAfter({this, &YarAnimEffect::Play}, Delay);
}

void YarAnimEffect::Play() {
    if (!animation || !animation->Play(AnimationClip)) return;
    animation->SetRunning(true);
    tween->DoAfter({this, &YarAnimEffect::OnExecuteComplete}, animation->GetLength(AnimationClip));
}

void YarAnimEffect::OnExecuteComplete() {
    if (InfinRepeat) Execute();
    else KillTween();
}

void YarJumpEffect::Describe(Engine::Fields& f) {
    YarViewEffect::Describe(f);
    f("InfinRepeat", InfinRepeat)("Offset", Offset)("Duration", Duration)("StartEaseType", StartEaseType)(
        "EndEaseType", EndEaseType);
}

void YarJumpEffect::Created() {
    setter = std::make_unique<YarEffectPositionSetter>(&GetObject());
    setter->Init({}, Offset);
}

void YarJumpEffect::Reset() {
    if (setter) setter->Reset();
}

void YarJumpEffect::Execute() {
    tween.Reset({this, &YarJumpEffect::Revert});
    tween->DoProgress({this, &YarJumpEffect::SoftAddValue}, Duration).SetDelay(Delay).SetEase(StartEaseType);
}

void YarJumpEffect::Revert() {
    tween.Reset({this, &YarJumpEffect::OnExecuteComplete});
    tween->DoProgress({this, &YarJumpEffect::SoftAddRevertValue}, Duration).SetEase(EndEaseType);
}

void YarJumpEffect::OnExecuteComplete() {
    if (InfinRepeat) Execute();
    else KillTween();
}

static Engine::Registered<YarAnimControllerEffect> registeredController("YarAnimControllerEffect");
static Engine::Registered<YarAnimationEffect> registeredAnimation("YarAnimationEffect");
static Engine::Registered<YarAnimEffect> registeredAnim("YarAnimEffect");
static Engine::Registered<YarJumpEffect> registeredJump("YarJumpEffect");

}  // namespace Games
