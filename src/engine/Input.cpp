#include "engine/Input.h"
#include "engine/Static.h"
#include <array>

namespace Engine {

namespace {

constexpr int Keys = 3;
struct KeyStep {
    Key key;
    bool down;
};
struct Hands {
    std::vector<Touch> touches;  // as this frame shows them
    std::vector<Touch> coming;   // what fingers did since, in order
    std::vector<KeyStep> comingKeys;
    std::array<bool, Keys> held{}, released{};

    Touch* Find(int finger) {
        for (Touch& t : touches)
            if (t.finger == finger) return &t;
        return nullptr;
    }
    /// False when that step must wait for the next frame.
    bool Take(const Touch& step, bool first) {
        Touch* now = Find(step.finger);
        if (!now) {
            if (step.phase == TouchPhase::Began) touches.push_back(step);
            return true;  // moves and ends of a finger that isn't down mean nothing
        }
        if (first || (now->phase == TouchPhase::Moved && step.phase == TouchPhase::Moved)) {
            // A second press without a release between: the window missed the end.
            if (step.phase == TouchPhase::Began) {
                now->phase = TouchPhase::Canceled;
                return false;
            }
            now->phase = step.phase;
            now->position = step.position;
            return true;
        }
        return false;
    }
};
Static<Hands> hands;

}  // namespace

std::span<const Touch> Input::GetTouches() { return hands->touches; }
const Touch* Input::FindTouch(int finger) { return hands->Find(finger); }
bool Input::IsReleased(Key key) { return hands->released[int(key)]; }
bool Input::IsHeld(Key key) { return hands->held[int(key)]; }

void Input::Push(Touch touch) {
    // A tap takes two frames: on a slow device, hammering would go on long after the finger has left.
    auto waits = [&touch](const Touch& t) { return t.finger == touch.finger && t.phase == TouchPhase::Began; };
    if (touch.phase == TouchPhase::Began && std::ranges::count_if(hands->coming, waits) >= 2) return;
    if (touch.phase != TouchPhase::Stationary) hands->coming.push_back(touch);
}
void Input::PushKey(Key key, bool down) {
    auto& steps = hands->comingKeys;
    auto first = std::ranges::find_if(steps, [key](KeyStep step) { return step.key == key && step.down; });
    if (!down || first == steps.end()) {
        steps.push_back({key, down});
        return;
    }
    // Pressed again and again while a slow device hangs, the back key would close one thing after another: it counts as
    // held since the first time.
    steps.erase(
        std::remove_if(first, steps.end(), [key](KeyStep step) { return step.key == key && !step.down; }), steps.end());
}

void Input::CancelTouches() {
    hands->coming.clear();
    for (const Touch& t : hands->touches) Push({t.finger, TouchPhase::Canceled, t.position});
}

void Input::BeginFrame() {
    auto& [touches, coming, comingKeys, held, released] = *hands;
    std::erase_if(
        touches, [](const Touch& t) { return t.phase == TouchPhase::Ended || t.phase == TouchPhase::Canceled; });
    for (Touch& t : touches) t.phase = TouchPhase::Stationary;

    std::size_t left = 0;
    for (std::size_t i = 0; i < coming.size(); i++) {
        Touch step = coming[i];
        bool waits = false;
        for (std::size_t j = 0; j < left; j++) waits |= coming[j].finger == step.finger;
        Touch* now = hands->Find(step.finger);
        if (waits || !hands->Take(step, now && now->phase == TouchPhase::Stationary)) coming[left++] = step;
    }
    coming.resize(left);

    released = {};
    left = 0;
    std::array<bool, Keys> stepped{}, last = held;  // as the steps before leave it
    for (KeyStep step : comingKeys) {
        auto key = std::size_t(step.key);
        if (std::exchange(last[key], step.down) == step.down) continue;  // the keyboard's own repetitions
        if (stepped[key]) {
            comingKeys[left++] = step;
            continue;
        }
        stepped[key] = true;
        held[key] = step.down;
        released[key] = !step.down;
    }
    comingKeys.resize(left);
}

}  // namespace Engine
