#pragma once
#include "engine/Component.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// A place swells for a moment as something lands on it. Landings in quick succession start it anew from its own size,
/// which may change meanwhile: a tab's picture jumps when it is tapped.
class SwellEffect : public Engine::Component {
public:
    static constexpr float Scale = 1.1f, DurationIn = .1f, DurationOut = .15f;
    static void Play(Engine::SceneObject* target);
    /// For who asks for its size: it has its own again.
    static void End(Engine::SceneObject* target);

    SwellEffect() = default;
    SwellEffect(const SwellEffect& o) : Component(o) {}

protected:
    void Disabled() override { Stop(); }

private:
    void Start();
    void Stop();
    void Grow(float by);
    OwnTween tween;
    Engine::Vec3 normal, swollen;  // its own size, and the one it was given last
};

}  // namespace Games
