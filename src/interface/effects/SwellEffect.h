#pragma once
#include "engine/Component.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// A place swells for a moment as something lands on it. Landings in quick succession start it anew from its own size.
class SwellEffect : public Engine::Component {
public:
    static constexpr float Scale = 1.1f, DurationIn = .1f, DurationOut = .15f;
    static void Play(Engine::SceneObject* target);

    SwellEffect() = default;
    SwellEffect(const SwellEffect& o) : Component(o) {}

protected:
    void Disabled() override { Stop(); }

private:
    void Start();
    void Stop();
    OwnTween tween;
    Engine::Vec3 normal;  // its size while it swells
};

}  // namespace Games
