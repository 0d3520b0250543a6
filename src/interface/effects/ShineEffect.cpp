#include "interface/effects/ShineEffect.h"

namespace Games {

void ShineEffect::Add(Engine::Renderer* target) {
    std::erase_if(Targets, [target](auto& known) { return !known || known.Get() == target; });
    Targets.emplace_back(target);
    if (started) target->SetShine(ShineLocation);
}

void ShineEffect::Start() {
    started = true;
    SetShineLocation(ShineLocationFrom);
    Stop();
    Play();
}
void ShineEffect::Stop() { Tween.Kill(); }
void ShineEffect::Play() {
    Tween.Reset({this, &ShineEffect::Play});
    Tween->FromTo({this, &ShineEffect::SetShineLocation}, ShineLocationFrom, ShineLocationTo, Duration).SetDelay(Delay);
}
void ShineEffect::SetShineLocation(float value) {
    ShineLocation = value;
    for (auto& target : Targets)
        if (target) target->SetShine(value);
}

}  // namespace Games
