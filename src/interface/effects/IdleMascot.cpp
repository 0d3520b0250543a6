#include "interface/effects/IdleMascot.h"
#include "engine/Canvas.h"
#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "foundation/tweens/EaseFunctions.h"
#include <cmath>
#include <numbers>

namespace Games {

static Engine::Registered<IdleMascot> registered("IdleMascot");

static constexpr std::string_view Closed = "_blink";
static constexpr float RiseTime = .45f, Breath = 2.4f, BlinkTime = .12f, HopTime = .42f;

void IdleMascot::Describe(Engine::Fields& f) { f("Rise", Rise)("RiseDelay", RiseDelay)("Hops", Hops); }

void IdleMascot::Created() {
    image = GetObject().Get<Engine::Image>();
    place = GetObject().GetRect()->GetAnchoredPosition();
}
void IdleMascot::Enabled() {
    const Engine::Sprite* shown = image->GetSprite();
    open = shown ? shown->name : "";
    if (open.ends_with(Closed)) open.resize(open.size() - Closed.size());  // it was switched off with closed eyes
    Blink(false);
    time = 0;
    nextBlink = Engine::Random::Range(1.5f, 3.f);
    Update();
}
void IdleMascot::Disabled() { GetObject().GetRect()->SetAnchoredPosition(place); }

void IdleMascot::Blink(bool to) {
    if (std::exchange(closed, to) != to && !open.empty()) image->SetSprite(to ? open + std::string(Closed) : open);
}

void IdleMascot::Update() {
    float up = (time - RiseDelay) / RiseTime;
    float below = Rise * (1 - (up <= 0 ? 0 : up >= 1 ? 1 : EaseFunctions::Calculate(EaseType::BackOut, up)));
    // Three hops after it has come up; it squeezes before each and as it lands, and keeps its volume.
    float hop = (time - RiseDelay - RiseTime) / HopTime, height = 0, squeeze = 0;
    if (Hops > 0 && hop > -.25f && hop < 3.25f) {
        float phase = hop - std::floor(hop);
        if (hop > 0 && hop < 3) height = Hops * 4 * phase * (1 - phase);
        squeeze = -.05f * std::cos(2 * std::numbers::pi_v<float> * phase);
    }
    float breath = .01f * std::sin(2 * std::numbers::pi_v<float> * time / Breath);
    GetObject().GetRect()->SetAnchoredPosition(place + Engine::Vec2(0, height - below));
    GetTransform().SetLocalScale({1 - squeeze - breath / 2, 1 + squeeze + breath, 1});

    Blink(time > nextBlink);
    if (time > nextBlink + BlinkTime) nextBlink = time + Engine::Random::Range(3.f, 5.f);
    time += Engine::Time::Delta();
}

}  // namespace Games
