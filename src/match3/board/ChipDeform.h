#pragma once
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldSettings.h"
#include <vector>

namespace Engine {
class Transform;
}

namespace Games {

enum class ChipDeformState { None, Landing, Held, ReturningScale, Blowing };

/// Moves and squashes the view of a chip in its cell: when it lands, when a finger holds it, and when a blast nearby
/// pushes it away.
class ChipDeform {
public:
    ChipDeform() { blowCenters.reserve(8); }
    ~ChipDeform();

    bool Active() const { return state != ChipDeformState::None; }
    /// The squash of a landing; without scale it only bounces.
    void PlayAfterMoving(
        const FieldSettings& settings, Engine::Transform* view, Engine::Vec3 position, float speed, bool scale);
    /// A finger lies on the resting chip: it swells at once, and settles when let go.
    void Hold(Engine::Transform* view, Engine::Vec3 position);
    void LetGo();
    /// Something else made the resting chip larger, and no longer does.
    void Settle(Engine::Transform* view, Engine::Vec3 position);
    /// For whoever takes the view over: it gets its size back quickly, and stands where it is.
    void ReturnScaleIfActive();
    /// Several blasts wait for one another.
    void TryPlayNearBlowEffect(
        Engine::Transform* view, Engine::Vec3 position, Engine::Vec2 center, const ChipDeformByBlowSettings& settings);
    /// Leaves the view as it is.
    void Stop();
    void StopIfActive() {
        if (Active()) Stop();
    }
    /// Puts the view to rest.
    void Complete();
    void CompleteIfActive() {
        if (Active()) Complete();
    }
    void StopBlowing();

private:
    void PlayNearBlowEffect();
    void UpdateBlowEffect(float progress);
    void OnBlowEffectComplete();
    void OnBlowQueueComplete();

    ChipDeformState state = ChipDeformState::None;
    Engine::Transform* sceneTransform = nullptr;
    Engine::Vec3 position;  // at rest
    OwnTween tween{YarTweenGroup::Match3};
    std::vector<Engine::Vec2> blowCenters;  // the oldest first
    OwnTween blowingTimer{YarTweenGroup::Match3};
    // Of the last blast; its curves stay with the board's settings.
    const ChipDeformByBlowSettings* blowSettings = nullptr;
    float radiusProgress = 0;
    Engine::Vec2 posStarted;
};

}  // namespace Games
