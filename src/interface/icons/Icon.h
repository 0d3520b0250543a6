#pragma once
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/effects/ShineEffect.h"
#include "interface/timers/YarTimer.h"

namespace Games {

class IconController;
class YarButton;

/// The view of one offer in a column of icons. It slides in from the edge of the screen and out again.
class Icon {
public:
    static constexpr float SlideDuration = .15f;

    /// Hidden beside its row at first.
    Icon(IconController& controller, Engine::SceneObject* column, Engine::Vec2 hidden);
    Icon(const Icon&) = delete;
    ~Icon();

    IconController* Controller() const { return controller; }
    /// It takes clicks once it stands there.
    void Show(Engine::Vec2 at);
    /// Asks nothing more of its controller, which may be gone.
    void Leave(float hiddenX);
    /// It has left, nobody sees it any more.
    bool Gone() const { return phase == Phase::Gone; }
    void SetMouseListening(bool on);

private:
    void OnClick();
    void OnStands() { phase = Phase::Stands; }
    void OnLeft() { phase = Phase::Gone; }

    IconController* controller;
    Engine::Ref<Engine::SceneObject> view;
    Engine::Ref<YarButton> button;
    YarTimer timer;
    ShineEffect shineEffect;
    OwnTween tween;
    enum class Phase : char { Slides, Stands, Gone } phase = Phase::Slides;
};

}  // namespace Games
