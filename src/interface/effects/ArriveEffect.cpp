#include "interface/effects/ArriveEffect.h"
#include "engine/Fields.h"
#include "foundation/tweens/YarTween.h"

namespace Games {

static Engine::Registered<ArriveEffect> registered("ArriveEffect");

void ArriveEffect::Describe(Engine::Fields& f) {
    YarViewEffect::Describe(f);
    f("From", From)("Duration", Duration);
}

void ArriveEffect::Reset() {
    KillTween();
    GetTransform().SetLocalScale({From, From, 1});
}
void ArriveEffect::Execute() {
    tween.Reset([this] { KillTween(); });
    tween->Scale(&GetObject(), From, 1, Duration).SetDelay(Delay).SetEase(EaseType::BackOut);
}

}  // namespace Games
