#pragma once
#include "core/MouseLocker.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// Moves that the player got leave the popup that offered them and land on the level's counter.
class MovesFlight {
public:
    MovesFlight() = default;
    MovesFlight(const MovesFlight&) = delete;
    ~MovesFlight();
    /// The badge stays where it is; one like it flies. Without a counter to fly to they are there at once.
    void Start(Engine::SceneObject& badge, Engine::Call<void()> onLanded);

private:
    void Land();
    Engine::Ref<Engine::SceneObject> view, target;
    Engine::Vec2 from;
    Engine::Call<void()> onLanded;
    OwnTween tween;
    MouseLocker mouseLocker{"MovesFlight"};
};

}  // namespace Games
