#include "foundation/effects/YarViewEffects.h"
#include "engine/Fields.h"

namespace Games {

void YarViewEffect::Describe(Engine::Fields& f) { f("Event", Event)("Delay", Delay); }

void YarViewEffect::KillTween() { Tween.Kill(); }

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
    Tween.Reset();
    Tween->DoAfter({this, &YarAnimControllerEffect::Play}, Delay);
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
    Animation = GetObject().GetOrAdd<Engine::Animator>();
    Animation->AddState(AnimationClip, AnimationClip);
}

void YarAnimEffect::Execute() {
    Tween.Reset();
    Tween->DoAfter({this, &YarAnimEffect::Play}, Delay);
}

void YarAnimEffect::Play() {
    if (!Animation || !Animation->Play(AnimationClip)) return;
    Animation->SetRunning(true);
    Tween->DoAfter({this, &YarAnimEffect::OnExecuteComplete}, Animation->GetLength(AnimationClip));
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
    Setter = std::make_unique<YarEffectPositionSetter>(&GetObject());
    Setter->Init({}, Offset);
}

void YarJumpEffect::Reset() {
    if (Setter) Setter->Reset();
}

void YarJumpEffect::Execute() {
    Tween.Reset({this, &YarJumpEffect::Revert});
    Tween->DoProgress({this, &YarJumpEffect::SoftAddValue}, Duration).SetDelay(Delay).SetEase(StartEaseType);
}

void YarJumpEffect::Revert() {
    Tween.Reset({this, &YarJumpEffect::OnExecuteComplete});
    Tween->DoProgress({this, &YarJumpEffect::SoftAddRevertValue}, Duration).SetEase(EndEaseType);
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
