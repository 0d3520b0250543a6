#pragma once
#include "engine/Call.h"
#include "foundation/renders/RendersList.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// Fades everything under some objects, then returns to its pool.
class AlphaEffect {
public:
    static AlphaEffect* Create();
    void Add(Engine::SceneObject* object) { renders.FillByGameObject(object); }
    /// When the callback runs the objects are opaque again: hide or destroy them there.
    void PlayAndKill(float from, float to, float duration, Engine::Call<void()> callback = {});
    void Kill();

private:
    void OnComplete();
    RendersList renders;
    OwnTween tween;
    Engine::Call<void()> callback;
};

}  // namespace Games
