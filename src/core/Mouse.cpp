#include "core/Mouse.h"
#include "core/Game.h"
#include "engine/Input.h"
#include "engine/Time.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

using Engine::TouchPhase;

Mouse::~Mouse() {
    MouseLocker::Init({}, {});
    Engine::PointerTarget::SetSystemEnabled(true);
}

void Mouse::Init() { MouseLocker::Init({this, &Mouse::Lock}, {this, &Mouse::Unlock}); }

void Mouse::Lock() {
    if (locksCount++ == 0) OnChangeListeners();
}

void Mouse::Unlock() {
    if (locksCount <= 0) throw std::logic_error("Unlocks mouse more then Locks");
    if (--locksCount > 0) return;
    lockedReally = false;
    Engine::PointerTarget::SetSystemEnabled(true);
    OnChangeListeners();
}

void Mouse::IgnoreSecondTap() {
    secondTap.Lock();
    deafFor = SecondTapDuration, hammeringFor = LongestHammering;
}
void Mouse::PassSecondTap() {
    if (!secondTap.Locked()) return;
    const float passed = std::min(Engine::Time::Delta(), .05f);  // while the game hung nobody saw what has come
    deafFor -= passed, hammeringFor -= passed;
    // One that hammers would be heard as soon as the time is over: it goes on with each tap, until the player has seen
    // what came and means it.
    auto begins = [](const Engine::Touch& touch) { return touch.phase == TouchPhase::Began; };
    if (hammeringFor > 0 && std::ranges::any_of(Engine::Input::GetTouches(), begins))
        deafFor = std::max(deafFor, HammeringDuration);
    if (deafFor <= 0) secondTap.Unlock();
}

/// A quick finger passes whole cells of the board between two frames, so the places on its way are told, too.
void Mouse::Move(Engine::Vec2 from) {
    const Engine::Vec2 to = position;
    const int parts = 1 + int((to - from).Length() * 60 / Engine::Screen::GetSize().y);
    for (int i = 1; i <= parts && !Locked(); i++) OnMouseMoveListeners(Engine::Lerp(from, to, float(i) / float(parts)));
}

void Mouse::Update() {
    if (Locked()) {
        if (!lockedReally) {
            lockedReally = true;
            Engine::PointerTarget::SetSystemEnabled(false);
        }
        return PassSecondTap();
    }
    const Engine::Touch* first = Engine::Input::FindTouch(0);
    if (!first) return;

    Engine::Touch touch = *first;
    bool alone = Engine::Input::GetTouches().size() == 1;
    overInteractiveObject = Engine::PointerTarget::IsOver(0);
    const Engine::Vec2 from = std::exchange(position, touch.position);
    canceled = touch.phase == TouchPhase::Canceled;
    switch (touch.phase) {
        case TouchPhase::Began:
            OnMouseDownListeners(touch.position);
            break;
        case TouchPhase::Moved:
        case TouchPhase::Stationary:
            if (alone) Move(from);
            else position = from;  // told once it is alone again or leaves: a palm at the edge would cost the swap
            break;
        case TouchPhase::Ended:
            if (from != position) Move(from);  // a phone tells the last piece of a flick only here
            [[fallthrough]];
        case TouchPhase::Canceled:
            OnMouseUpListeners(touch.position);
            break;
    }
}

}  // namespace Games
