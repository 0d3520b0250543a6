/*
 * Sends one shine position to all its renderers, sweeping it from 0 to 1 after a pause, over and
 * over. Renderers are held by reference, and those that are gone are skipped.
 */
#include "interface/effects/ShineEffect.h"

namespace Games {

void ShineEffect::Add(Engine::Renderer* target) {
    // Also drops the target itself, so adding it twice keeps one entry.
    std::erase_if(targets, [target](auto& known) { return !known || known.Get() == target; });
    targets.emplace_back(target);
    if (started) target->SetShine(shineLocation);
}

void ShineEffect::Start() {
    started = true;
    SetShineLocation(ShineLocationFrom);
    Stop();
    Play();
}
void ShineEffect::Stop() { tween.Kill(); }
void ShineEffect::Play() {
    // Play is its own end callback, which makes the loop; Stop breaks it by killing the tween.
    tween.Reset({this, &ShineEffect::Play});
    tween->FromTo({this, &ShineEffect::SetShineLocation}, ShineLocationFrom, ShineLocationTo, Duration).SetDelay(Delay);
}
void ShineEffect::SetShineLocation(float value) {
    shineLocation = value;
    for (auto& target : targets)
        if (target) target->SetShine(value);
}

}  // namespace Games
